using Foundation.Core;
using Google.Protobuf;

namespace Foundation.Net;

public static class ObjectExtention
{
    /// <summary>The name that the message has in its protocol, package included.</summary>
    public static string GetFullyQualified(this IMessage message) =>
        $"{StringUtils.ConvertNamespaceToSnakeCase(message.GetType().Namespace)}.{message.GetType().Name}";
}
