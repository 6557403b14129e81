using System.Runtime.InteropServices;
using Engine;
using MessagePack;
using MessagePack.Formatters;
using MessagePack.Resolvers;

namespace Foundation.Core;

/// <summary>Makes the serializer know what is stored in a form of its own: records, and small values of the engine.</summary>
internal static class GeneratedMessagePackSetup
{
    private static readonly IMessagePackFormatter[] Formatters =
    [
        new UserDataFormatter(), new CredentialDataFormatter(),
        new NumbersFormatter<Color, float>(), new NumbersFormatter<Rect, float>(), new NumbersFormatter<Bounds, float>(), new NumbersFormatter<Padding, int>(),
    ];

    private static bool registered;

    public static void OnRuntimeMethodLoad()
    {
        if (registered) return;
        registered = true;
        MessagePackSerializer.DefaultOptions = MessagePackSerializerOptions.Standard.WithResolver(CompositeResolver.Create(Formatters, [StandardResolver.Instance]));
    }
}

/// <summary>Writes a value that consists of equal numbers as their list.</summary>
internal sealed class NumbersFormatter<T, TNumber> : IMessagePackFormatter<T> where T : struct where TNumber : struct
{
    public void Serialize(ref MessagePackWriter writer, T value, MessagePackSerializerOptions options) =>
        MessagePackSerializer.Serialize(ref writer, MemoryMarshal.Cast<T, TNumber>([value]).ToArray(), options);

    public T Deserialize(ref MessagePackReader reader, MessagePackSerializerOptions options) =>
        MemoryMarshal.Cast<TNumber, T>(MessagePackSerializer.Deserialize<TNumber[]>(ref reader, options))[0];
}
