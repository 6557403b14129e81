using System.Collections;

namespace Engine;

/// <summary>
/// Fills the serialized members of objects from a content file. What is wrong is noted with its line and left out; the rest is read.
/// </summary>
internal sealed class ContentReader(ContentProblems problems)
{
    /// <summary>In JSON: the class of a record where the member's type leaves it open.</summary>
    public const string TypeName = "$type";

    private readonly List<Action> references = [];

    /// <summary>Finds "#id" for a member of the given type. Objects have ids only in templates and scenes.</summary>
    public Func<string, Type, object>? FindInTemplate { get; set; }

    public ContentProblems Problems => problems;

    /// <param name="except">Attributes that are none of the members.</param>
    public void Fill(object target, IEnumerable<ContentNode> nodes, params ReadOnlySpan<string> except)
    {
        var members = SerializedMembers.Of(target.GetType());
        var given = new List<(int Place, SerializedMember Member, ContentNode Node)>();
        foreach (var node in nodes)
        {
            if (except.Contains(node.Name)) continue;
            var place = IndexOf(members, node.Name);
            if (place >= 0) given.Add((place, members[place], node));
            else problems.Add(node.Line, $"{target.GetType().Name} has no member \"{node.Name}\".{Spelling.Nearest(node.Name, members.Select(m => m.Name))}");
        }
        // In the order of the class, whatever the file's: a value may depend on its limits.
        foreach (var (_, member, node) in given.OrderBy(g => g.Place))
        {
            // An image without any picture would be a white block.
            if (!Guard(node, target, () => Fill(target, member, node)) && member.Type == typeof(Picture)) member.Set(target, StandIn.For(member.Type));
        }
        (target as ISerializationHooks)?.OnAfterDeserialize();
    }

    /// <summary>Call at the end: only then does every id exist.</summary>
    public void ResolveReferences()
    {
        foreach (var resolve in references) resolve();
        references.Clear();
    }

    private void Fill(object target, SerializedMember member, ContentNode node)
    {
        if (IsReferenceTo(member.Type, node))
            Refer(node, target, member.Type, part => member.Set(target, part));
        else if (node.Text is null && SerializedMembers.IsRecord(member.Type) && member.Get(target) is { } record && node.Find(TypeName) is null)
            Fill(record, node.Children);
        else
            member.Set(target, Read(NamesItsClass(member.Type, node) ? node.Children[0] : node, member.Type));
    }

    /// <summary>XML has no attribute for the class of a record: there the record stands in its member as an element with the name of its class.</summary>
    private static bool NamesItsClass(Type type, ContentNode node) =>
        type.IsAbstract && SerializedMembers.IsRecord(type) && node.Find(TypeName) is null && node.Children is [{ Text: null }];

    private object? Read(ContentNode node, Type type)
    {
        // Of any kind: a text, a list, or a record that names its class. Who uses it knows what it needs.
        if (type == typeof(object) && node.Text is { } any) return any;
        if (type == typeof(object) && node.IsList) return ReadList(typeof(List<object>), type, node.Children);
        if (node.Text is { } text)
        {
            if (ContentValues.CanParse(type)) return ContentValues.Parse(text, type);
            if (ElementType(type) is { } each) return ReadList(type, each, [.. SplitList(text).Select(part => new ContentNode("", node.Line) { Text = part })]);
            return text == "" ? null : ContentReferences.Load(text, type);
        }
        if (IsMap(type)) return ReadMap(node, type);
        if (ElementType(type) is { } element) return ReadList(type, element, node.Children);
        return ReadRecord(node, type);
    }

    private object ReadRecord(ContentNode node, Type type)
    {
        var name = node.Find(TypeName)?.Text ?? (type.IsAbstract || type.IsInterface ? node.Name : null);
        var concrete = name is null ? type : ContentTypes.Find(name, type);
        if (!SerializedMembers.IsRecord(concrete) && !concrete.IsSubclassOf(typeof(DataAsset))) throw new FormatException($"{concrete.Name} cannot be written here.");
        var record = Activator.CreateInstance(concrete)!;
        Fill(record, node.Children, TypeName);
        (record as DataAsset)?.OnCreated();
        return record;
    }

    private object ReadList(Type type, Type element, List<ContentNode> nodes)
    {
        var list = (IList)Activator.CreateInstance(typeof(List<>).MakeGenericType(element))!;
        foreach (var node in nodes)
        {
            if (IsReferenceTo(element, node))
            {
                var place = list.Add(null);
                Refer(node, list, element, part => list[place] = part);
                continue;
            }
            Guard(node, list, () => list.Add(Read(node, element)));
        }
        if (!type.IsArray) return list;
        var array = Array.CreateInstance(element, list.Count);
        list.CopyTo(array, 0);
        // The ids of an array are found later: they must reach the array, not the list behind it.
        if (references.Count > 0) references.Add(() => list.CopyTo(array, 0));
        return array;
    }

    private object ReadMap(ContentNode node, Type type)
    {
        var (key, value) = (type.GenericTypeArguments[0], type.GenericTypeArguments[1]);
        var map = (IDictionary)Activator.CreateInstance(typeof(Dictionary<,>).MakeGenericType(key, value))!;
        foreach (var entry in node.Children)
        {
            if (IsReferenceTo(value, entry)) Refer(entry, map, value, part => map[ContentValues.Parse(entry.Name, key)!] = part);
            else Guard(entry, map, () => map[ContentValues.Parse(entry.Name, key)!] = Read(entry, value));
        }
        return map;
    }

    /// <summary>Sets a part of the file once all are known.</summary>
    private void Refer(ContentNode node, object target, Type type, Action<object?> set) => references.Add(() =>
    {
        object? part = null;
        if (!Guard(node, target, () => part = FindInTemplate!(node.Text!, type))) part = StandIn.For(type);
        Guard(node, target, () => set(part));
    });

    /// <summary>False when it failed, which is noted.</summary>
    private bool Guard(ContentNode node, object target, Action read)
    {
        try
        {
            read();
            return true;
        }
        catch (Exception e)
        {
            var cause = e is System.Reflection.TargetInvocationException { InnerException: { } inner } ? inner : e;
            var field = node.Name == "" ? "" : target is IList or IDictionary ? $"{node.Name}: " : $"{target.GetType().Name}.{node.Name}: ";
            problems.Add(node.Line, field + cause.Message);
            return false;
        }
    }

    /// <summary>"#id" stands for something inside the file, which may come later in it.</summary>
    private bool IsReferenceTo(Type type, ContentNode node) =>
        FindInTemplate is not null && node.Text?.StartsWith('#') == true && (type.IsInterface || type == typeof(SceneObject) || type.IsAssignableTo(typeof(Component)));

    private static bool IsMap(Type type) => type.IsGenericType && type.GetGenericTypeDefinition() == typeof(Dictionary<,>);

    private static Type? ElementType(Type type) =>
        type.IsArray ? type.GetElementType()
        : type.IsGenericType && type.GetGenericTypeDefinition() is var generic && (generic == typeof(List<>) || generic == typeof(IReadOnlyList<>)) ? type.GenericTypeArguments[0]
        : null;

    private static IEnumerable<string> SplitList(string text) => text.Split(';', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);

    private static int IndexOf(IReadOnlyList<SerializedMember> members, string name)
    {
        for (var i = 0; i < members.Count; i++)
            if (members[i].Name == name) return i;
        return -1;
    }
}
