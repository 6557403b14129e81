using MessagePack;
using MessagePack.Resolvers;

namespace Foundation.Core;

/// <summary>Makes the serializer know the records that are stored in a form of their own.</summary>
internal static class GeneratedMessagePackSetup
{
    private static bool registered;

    public static void OnRuntimeMethodLoad()
    {
        if (registered) return;
        registered = true;
        MessagePackSerializer.DefaultOptions = MessagePackSerializerOptions.Standard.WithResolver(
            CompositeResolver.Create([new UserDataFormatter(), new CredentialDataFormatter()], [StandardResolver.Instance]));
    }
}
