namespace Engine;

/// <summary>
/// Builds inert objects out of a template's or scene's elements: "Object" is an object, any other element a component by its class name.
/// An object with Template="key" begins as a copy of that template; the elements in it then change the copy's components, and
/// Path="Face/Caption", on an object or a component, reaches those further down.
/// </summary>
internal sealed class ObjectBuilder
{
    public const string ObjectElement = "Object";

    private static readonly string[] OwnAttributes = ["Name", "id", "Active", "Layer", "Tag", "Template", "Path", .. RectAttributes.Names];

    private readonly ContentReader reader;
    private readonly ContentProblems problems;
    private readonly Dictionary<string, EngineObject> ids = [];

    public ObjectBuilder(ContentProblems problems)
    {
        this.problems = problems;
        reader = new ContentReader(problems) { FindInTemplate = Find };
    }

    public static IReadOnlyList<string> Attributes => OwnAttributes;

    /// <summary>Null for an element that is no object.</summary>
    public SceneObject? Build(ContentNode element)
    {
        if (element.Name != ObjectElement)
        {
            problems.Add(element.Line, $"<{element.Name}> cannot stand here: an <{ObjectElement}> can.");
            return null;
        }
        var thing = FromTemplate(element) ?? new SceneObject(ObjectElement, inert: true);
        Fill(thing, element);
        return thing;
    }

    /// <summary>Call once, after the last object: references may point anywhere in the file.</summary>
    public void Finish() => reader.ResolveReferences();

    private SceneObject? FromTemplate(ContentNode element)
    {
        if (element.Find("Template") is not { Text: { } key } node) return null;
        try
        {
            return new TreeCopier().Copy(((Template)ContentReferences.Load(key, typeof(Template))).Root);
        }
        catch (Exception e) when (e is FormatException or InvalidOperationException)
        {
            problems.Add(node.Line, $"Template {e.Message}");
            return null;
        }
    }

    private void Fill(SceneObject thing, ContentNode element)
    {
        FillOwn(thing, element);
        var met = new Dictionary<(SceneObject, Type), int>();
        foreach (var child in element.Children)
        {
            if (child.Text is not null) continue;
            if (child.Name != ObjectElement)
            {
                FillComponent(thing, child, met);
            }
            else if (child.Find("Path") is { Text: { } path } node)
            {
                if (thing.Find(path) is { } part) Fill(part, child);
                else problems.Add(node.Line, NothingAt(thing, path));
            }
            else if (Build(child) is { } below)
            {
                below.SetParentInert(thing);
            }
        }
        if (thing.Transform is RectTransform) PlaceChildren(thing);
    }

    /// <summary>What stands below a UI object and says nothing of its place covers that object.</summary>
    private static void PlaceChildren(SceneObject thing)
    {
        foreach (var child in thing.Children)
        {
            if (child.Transform is RectTransform) continue;
            child.AddComponent<RectTransform>().Stretch();
            PlaceChildren(child);
        }
    }

    /// <summary>Says what there is where the path ends: the template's author may have given a part another name.</summary>
    private static string NothingAt(SceneObject thing, string path)
    {
        var last = thing;
        foreach (var name in path.Split('/'))
        {
            if (last.Find(name) is not { } below) break;
            last = below;
        }
        return $"\"{thing.Name}\" has nothing at \"{path}\". In \"{last.Name}\" there is: {string.Join(", ", last.Children.Select(child => child.Name))}.";
    }

    private void FillOwn(SceneObject thing, ContentNode element)
    {
        foreach (var attribute in element.Children)
        {
            if (attribute.Text is not { } text) continue;
            if (!OwnAttributes.Contains(attribute.Name)) problems.Add(attribute.Line, $"an object has no \"{attribute.Name}\".{Spelling.Nearest(attribute.Name, OwnAttributes)}");
            if (attribute.Name == "id")
            {
                Remember(attribute, thing);
                if (element.Find("Name") is null) thing.Name = text;
            }
            if (attribute.Name == "Name") thing.Name = text;
        }
        Set(element, "Active", typeof(bool), value => thing.SetActive((bool)value));
        Set(element, "Layer", typeof(int), value => thing.Layer = (int)value);
        Set(element, "Tag", typeof(string), value => thing.Tag = (string)value);
        RectAttributes.Apply(thing, element, problems);
    }

    private void FillComponent(SceneObject thing, ContentNode element, Dictionary<(SceneObject, Type), int> met)
    {
        try
        {
            if (element.Find("Path") is { Text: { } path }) thing = thing.Find(path) ?? throw new FormatException(NothingAt(thing, path));
            var type = ContentTypes.Find(element.Name, typeof(Component));
            var place = met[(thing, type)] = met.GetValueOrDefault((thing, type)) + 1;
            // What a template brought, or another component required, is filled; what is missing is added.
            var component = thing.Components.Where(c => c.GetType() == type).ElementAtOrDefault(place - 1) ?? thing.AddComponent(type);
            if (element.Find("id") is { } id) Remember(id, component);
            Set(element, "Enabled", typeof(bool), value => component.Enabled = (bool)value);
            reader.Fill(component, element.Children, "id", "Enabled", "Path");
        }
        catch (Exception e)
        {
            problems.Add(element.Line, $"<{element.Name}>: {(e.InnerException ?? e).Message}");
        }
    }

    private void Set(ContentNode element, string attribute, Type type, Action<object> set)
    {
        if (element.Find(attribute) is not { Text: { } text } node) return;
        try
        {
            set(ContentValues.Parse(text, type)!);
        }
        catch (FormatException e)
        {
            problems.Add(node.Line, $"{attribute}: {e.Message}");
        }
    }

    private void Remember(ContentNode id, EngineObject thing)
    {
        if (!ids.TryAdd(id.Text!, thing)) problems.Add(id.Line, $"the id \"{id.Text}\" is taken.");
    }

    /// <summary>"#id" or "#id/Child/Name", as what the member wants of it: the object or one of its components.</summary>
    private object Find(string reference, Type type)
    {
        var slash = reference.IndexOf('/');
        var id = slash < 0 ? reference[1..] : reference[1..slash];
        if (!ids.TryGetValue(id, out var found)) throw new FormatException($"nothing here has the id \"{id}\".{Spelling.Nearest(id, ids.Keys)}");
        if (type.IsInstanceOfType(found) && slash < 0) return found;

        var thing = found as SceneObject ?? ((Component)found).Owner;
        if (slash >= 0) thing = thing.Find(reference[(slash + 1)..]) ?? throw new FormatException($"\"{reference}\" leads nowhere.");
        if (type == typeof(SceneObject)) return thing;
        return thing.GetComponent(type) ?? throw new FormatException($"\"{reference}\" has no {type.Name}.");
    }
}
