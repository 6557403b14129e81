/*
 * Turns the schema descriptors into lines of text and compares them with the embedded schemas.txt.
 * The overloads of Describe work downwards from file to message and enum, and messages call
 * themselves for their nested types. TypeOf and NameOf supply the wording of a field's type and of
 * a name. The comparison includes the order of the lines, so a change to the wording or the order
 * in these helpers calls for a new schemas.txt as well.
 */
using System.Text;
using Google.Protobuf.Reflection;

/// <summary>Holds every number and type of the schemas against schemas.txt. Servers and stored data rely on them: a line there
/// changes only together with both ends.</summary>
public class SchemaTests
{
    /// <summary>
    /// The order counts: the block of lines of each file must stand at the same place in
    /// schemas.txt.
    /// </summary>
    private static readonly FileDescriptor[] Files =
    [
        Dravik.CommonProto.DravikCommonReflection.Descriptor,
        Dravik.UserProto.DravikUserReflection.Descriptor,
        Zelmora.Dravik.UserProto.ZelmoraDravikUserReflection.Descriptor,
        Zelmora.Gameplay.UserProto.ZelmoraGameplayUserReflection.Descriptor,
        Zelmora.Brevane.UserProto.ZelmoraBrevaneUserReflection.Descriptor,
        Brevane.UserProto.BrevaneUserReflection.Descriptor,
        Brevane.PublisherProto.BrevanePublisherReflection.Descriptor,
        Wyx.Proto.WyxReflection.Descriptor,
        VyGacha.Proto.VyGachaReflection.Descriptor,
        VyPrizeRoad.Proto.VyPrizeRoadReflection.Descriptor,
        VyTrophyRoad.Proto.VyTrophyRoadReflection.Descriptor,
        Orvane.Client.VsnControlProto.OrvaneClientVsnControlReflection.Descriptor,
        Orvane.PackerProto.OrvaneProtobufPackerReflection.Descriptor,
        Orvane.CommProto.OrvaneProtobufCommReflection.Descriptor,
        Orvane.RttProto.OrvaneRttReflection.Descriptor,
        Orvane.User.AuthProto.OrvaneUserAuthReflection.Descriptor,
        Orvane.User.KvProto.OrvaneUserKvReflection.Descriptor,
        Orvane.OberranProto.OrvaneOberranReflection.Descriptor,
        Orvane.ConfigurationProto.OrvaneConfigurationReflection.Descriptor,
        Orvane.VorrelProto.OrvaneVorrelReflection.Descriptor,
    ];

    [Fact]
    public void EveryMessageFieldAndEnumKeepsItsPlaceNumberAndType()
    {
        using var stream = typeof(SchemaTests).Assembly.GetManifestResourceStream("schemas.txt")!;
        // Splits at line feeds only and drops empty lines, so schemas.txt must have no carriage
        // returns.
        var expected = new StreamReader(stream).ReadToEnd().Split('\n', StringSplitOptions.RemoveEmptyEntries);

        var actual = Files.SelectMany(Describe).ToArray();

        // SequenceEqual also sees moved lines, but the two lists in the message hold only lines
        // missing on the other side. If both are empty, the order or a repeated line differs.
        Assert.True(expected.SequenceEqual(actual), $"""
            The schemas say

            {string.Join('\n', actual.Except(expected))}

            where schemas.txt, in the same order, says

            {string.Join('\n', expected.Except(actual))}

            What is new belongs into schemas.txt. What stood there already must stay as it is, or both ends change together.
            """);
    }

    private static IEnumerable<string> Describe(FileDescriptor file) =>
        file.MessageTypes.SelectMany(Describe)
            .Concat(file.EnumTypes.Select(Describe))
            .Prepend($"# {file.Name} {file.Package}");

    /// <summary>
    /// A message M with two fields gives, for example, "M: a 1 uint32, b 2 *string"; without fields
    /// "M:" is left. Its own line comes first, then nested messages with all that is in them, then
    /// its enums.
    /// </summary>
    private static IEnumerable<string> Describe(MessageDescriptor message)
    {
        var line = new StringBuilder(NameOf(message)).Append(':');
        foreach (var field in message.Fields.InDeclarationOrder())
            line.Append($" {field.Name} {field.FieldNumber} {TypeOf(field)},");
        return message.NestedTypes.SelectMany(Describe)
            .Concat(message.EnumTypes.Select(Describe))
            .Prepend(line.ToString().TrimEnd(','));
    }

    /// <summary>
    /// An enum has an equals sign where a message has a colon: "E= A 0, B 1".
    /// </summary>
    private static string Describe(EnumDescriptor type) =>
        $"{NameOf(type)}= {string.Join(", ", type.Values.Select(value => $"{value.Name} {value.Number}"))}";

    private static string TypeOf(FieldDescriptor field)
    {
        var type = field.FieldType switch
        {
            FieldType.Message => NameOf(field.MessageType),
            FieldType.Enum => NameOf(field.EnumType),
            var scalar => scalar.ToString().ToLowerInvariant(),
        };
        // A star marks a repeated field, and a bar with a name the oneof it belongs to, so moving
        // a field into or out of a oneof shows as a change.
        return (field.IsRepeated ? "*" : "") + type + (field.ContainingOneof is { } oneof ? $"|{oneof.Name}" : "");
    }

    /// <summary>
    /// Cuts off the package and the dot after it: C.D is left of a.b.C.D in package a.b. It takes
    /// the package of the type's own file, which may differ from that of the field, and presupposes
    /// that there is one.
    /// </summary>
    private static string NameOf(IDescriptor type) => type.FullName[(type.File.Package.Length + 1)..];
}
