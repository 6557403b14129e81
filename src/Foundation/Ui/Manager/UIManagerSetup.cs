namespace Foundation.Ui;

/// <summary>Which windows a manager may open, and how. Serves one manager.</summary>
public sealed class UIManagerSetup<TLayerEnum, TUIGroupEnum>
    where TLayerEnum : struct, Enum
    where TUIGroupEnum : struct, Enum
{
    private readonly Dictionary<TUIGroupEnum, List<Type>> uisPerGroup = Enum.GetValues<TUIGroupEnum>().ToDictionary(group => group, _ => new List<Type>());
    private readonly Dictionary<Type, UIEntry> registry = [];

    /// <param name="Priority">Orders queued enters of a layer, higher first.</param>
    /// <param name="TemplateGuid">The template's key in the asset catalog; null: the type's short name.</param>
    public sealed record UIEntry(TLayerEnum Layer, int Priority, UICachingMode CachingMode, string? TemplateGuid, TUIGroupEnum[] Groups);

    public void RegisterUI(Type type, TLayerEnum layer, int priority, UICachingMode mode, string? templateGuid, params TUIGroupEnum[] groups)
    {
        if (!type.IsSubclassOf(typeof(UIComponent))) throw new ArgumentException($"{type.FullName} Must be a derived class of UIComponent.");
        if (registry.ContainsKey(type)) throw new ArgumentException($"{type.FullName} was already registered for this or other UIManager.");
        if (!Enum.IsDefined(layer)) throw new ArgumentException($"{type.FullName}: there is no layer {layer}.");
        foreach (var group in groups)
            if (!uisPerGroup.ContainsKey(group)) throw new ArgumentException($"{type.FullName}: there is no group {group}.");

        registry.Add(type, new UIEntry(layer, priority, mode, templateGuid, groups));
        foreach (var group in groups) uisPerGroup[group].Add(type);
    }

    public UIEntry? GetUIEntry(Type type) => registry.GetValueOrDefault(type);

    internal bool HasUIEntry(Type uiType) => registry.ContainsKey(uiType);

    /// <summary>The group's own list: later registrations appear in it.</summary>
    public List<Type> GetTypes(TUIGroupEnum group) => uisPerGroup.GetValueOrDefault(group) ?? [];
}
