/*
 * Builds an XML schema out of the game's own types, so that the names it allows follow the code.
 * Build describes each component, and Describe goes on into the records that their members hold;
 * both fill one shared dictionary of type definitions. Only when it is full does Build write it
 * out beside the definitions of Object and Scene. Elements refer to their types by simple name, so
 * whatever is referred to needs an entry under that name.
 */
using System.Xml.Linq;
using Engine;

namespace ContentTool;

/// <summary>Describes templates and scenes: every component with its members, and what may stand where.</summary>
internal sealed class Schema
{
    private static readonly XNamespace Xs = "http://www.w3.org/2001/XMLSchema";

    /// <summary>
    /// Keyed by simple type name, so of two types with one name only the first is described.
    /// Ordinal order sorts the definitions in whatever order they are found.
    /// </summary>
    private readonly SortedDictionary<string, XElement> types = new(StringComparer.Ordinal);

    public XDocument Build()
    {
        var components = ContentTypes.All.Where(type => type.IsAssignableTo(typeof(Component))).DistinctBy(type => type.Name).ToArray();
        foreach (var component in components) Describe(component, ["id", "Path"], ["Enabled"]);

        // A choice that repeats from zero to unbounded lets children stand in any order and
        // number; a sequence would fix their order.
        var inside = new XElement(Xs + "choice", new XAttribute("minOccurs", 0), new XAttribute("maxOccurs", "unbounded"),
            Element("Object", "Object"), components.Select(component => Element(component.Name, component.Name)));
        var thing = new XElement(Xs + "complexType", new XAttribute("name", "Object"), inside,
            ObjectBuilder.Attributes.Select(name => Attribute(name, name == "Active" ? typeof(bool) : typeof(string))));
        var scene = new XElement(Xs + "element", new XAttribute("name", "Scene"),
            new XElement(Xs + "complexType", new XElement(Xs + "sequence", Element("Object", "Object", "unbounded"))));

        return new XDocument(
            new XComment(" Written by tools/Content. "),
            new XElement(Xs + "schema", new XAttribute(XNamespace.Xmlns + "xs", Xs), new XElement(Xs + "element", new XAttribute("name", "Object"), new XAttribute("type", "Object")), scene, thing, types.Values));
    }

    private void Describe(Type type, string[] texts, string[] switches)
    {
        // The entry is made before the members are visited, so a record that holds its own type
        // finds itself here and the recursion ends.
        if (!types.TryAdd(type.Name, new XElement(Xs + "complexType", new XAttribute("name", type.Name)))) return;
        var records = new XElement(Xs + "choice", new XAttribute("minOccurs", 0), new XAttribute("maxOccurs", "unbounded"));
        var attributes = new List<XElement>();
        foreach (var member in SerializedMembers.Of(type).DistinctBy(member => member.Name))
        {
            if (SerializedMembers.IsRecord(member.Type) && !member.Type.IsAbstract)
            {
                Describe(member.Type, [], []);
                records.Add(Element(member.Name, member.Type.Name));
                continue;
            }
            // Records of abstract type land here too, as text. A list is offered twice, as an
            // attribute and as a child element.
            attributes.Add(Attribute(member.Name, member.Type));
            // A list's entries may be of any kind that fits.
            if (member.Type.IsArray || member.Type.IsGenericType) records.Add(AnyContent(member.Name));
        }
        foreach (var name in texts) attributes.Add(Attribute(name, typeof(string)));
        foreach (var name in switches) attributes.Add(Attribute(name, typeof(bool)));
        // XML Schema wants the content of a complexType before its attributes, so these two lines
        // can't change places.
        if (records.HasElements) types[type.Name].Add(records);
        // A schema may not declare an attribute twice. The first of equal names stays, and members
        // were added first: a member "Enabled" keeps its own type.
        types[type.Name].Add(attributes.DistinctBy(attribute => (string?)attribute.Attribute("name")));
    }

    private static XElement AnyContent(string name) =>
        new(Xs + "element", new XAttribute("name", name), new XElement(Xs + "complexType", new XElement(Xs + "sequence",
            new XElement(Xs + "any", new XAttribute("processContents", "skip"), new XAttribute("minOccurs", 0), new XAttribute("maxOccurs", "unbounded"))),
            new XElement(Xs + "anyAttribute", new XAttribute("processContents", "skip"))));

    /// <summary>
    /// Without a maximum the schema's default of one applies, which is enough inside a choice that
    /// itself repeats. Scene's sequence does not repeat, so it passes "unbounded".
    /// </summary>
    private static XElement Element(string name, string type, string? most = null)
    {
        var element = new XElement(Xs + "element", new XAttribute("name", name), new XAttribute("type", type));
        if (most is not null) element.Add(new XAttribute("maxOccurs", most));
        return element;
    }

    private static XElement Attribute(string name, Type type)
    {
        var attribute = new XElement(Xs + "attribute", new XAttribute("name", name));
        // A flags enum stays a free string, because a combination such as "A, B" equals none of
        // the single names. Numbers and other types are free strings as well.
        var choices = type == typeof(bool) ? ["true", "false"] : type.IsEnum && !type.IsDefined(typeof(FlagsAttribute), false) ? Enum.GetNames(type) : [];
        if (choices.Length == 0) attribute.Add(new XAttribute("type", "xs:string"));
        else attribute.Add(new XElement(Xs + "simpleType", new XElement(Xs + "restriction", new XAttribute("base", "xs:string"),
            choices.Select(choice => new XElement(Xs + "enumeration", new XAttribute("value", choice))))));
        return attribute;
    }
}
