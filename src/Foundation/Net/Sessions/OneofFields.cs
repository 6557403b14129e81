using System.Collections.Concurrent;
using Google.Protobuf;
using Google.Protobuf.Reflection;

namespace Foundation.Net;

/// <summary>Puts messages into a oneof that has one case for each type of message.</summary>
public sealed class OneofFields(OneofDescriptor oneof)
{
    private readonly ConcurrentDictionary<Type, FieldDescriptor?> typeToFieldDescriptorsCache = new();

    /// <summary>The first oneof of a message.</summary>
    public static OneofDescriptor FirstOneof(MessageDescriptor message) =>
        message.Fields.InDeclarationOrder().First(field => field.ContainingOneof is not null).ContainingOneof;

    /// <summary>The message that the first oneof of another one holds.</summary>
    public static object? GetContent(IMessage message) =>
        FirstOneof(message.Descriptor).Accessor.GetCaseFieldDescriptor(message)?.Accessor.GetValue(message);

    /// <summary>False when no case has the message's type.</summary>
    public bool TrySet(IMessage target, IMessage message)
    {
        var field = typeToFieldDescriptorsCache.GetOrAdd(message.GetType(), FindField);
        field?.Accessor.SetValue(target, message);
        return field is not null;
    }

    private FieldDescriptor? FindField(Type type) =>
        oneof.Fields.SingleOrDefault(field => field.FieldType == FieldType.Message && field.MessageType.ClrType == type);
}
