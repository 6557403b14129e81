using Engine;

namespace Foundation.Ui;

/// <summary>Makes windows out of their templates and keeps the templates and instances that are to be kept, one per type.</summary>
internal sealed class UIComponentFactory(IUITemplateLoader templateLoader, IUIInstantiator instantiator)
{
    private readonly Dictionary<Type, UIComponent?> cachedTemplates = [];
    private Dictionary<Type, UIComponent> cachedInstances = [];

    public bool HasTemplate(Type type) => cachedTemplates.ContainsKey(type);

    public async Task<UIComponent?> GetTemplate(Type type, bool cache, string? templateGuid)
    {
        if (cachedTemplates.TryGetValue(type, out var cached)) return cached;
        var template = await templateLoader.LoadTemplate(type, templateGuid);
        if (cache) cachedTemplates[type] = template;
        return template;
    }

    /// <summary>Null when the template cannot be loaded.</summary>
    public async Task<UIComponent?> GetInstance(Type type, SceneObject parent, bool cacheInstance, bool cacheTemplate, string? templateGuid)
    {
        if (cachedInstances.TryGetValue(type, out var kept) && kept.Exists()) return kept;
        var template = await GetTemplate(type, cacheTemplate && !cacheInstance, templateGuid);
        var copy = instantiator.Instantiate(template, parent);
        if (cacheInstance && copy is not null) cachedInstances[type] = copy;
        return copy;
    }

    /// <summary>Forgets the kept instances of all other types and hands them back.</summary>
    public List<UIComponent> RemoveOtherCachedInstances(List<Type> typesToKeep)
    {
        List<UIComponent> removed = [.. cachedInstances.Where(kept => !typesToKeep.Contains(kept.Key)).Select(kept => kept.Value)];
        cachedInstances = cachedInstances.Where(kept => typesToKeep.Contains(kept.Key)).ToDictionary();
        return removed;
    }

    public void ClearTemplateCache()
    {
        foreach (var template in cachedTemplates.Values) ReleaseTemplate(template);
        cachedTemplates.Clear();
    }

    public void RemoveTemplate(Type type)
    {
        if (cachedTemplates.Remove(type, out var template)) ReleaseTemplate(template);
    }

    public void ReleaseTemplate(UIComponent? component)
    {
        // A template that could not be loaded is remembered as null and has nothing to release.
        if (component is not null) templateLoader.ReleaseTemplate(component);
    }
}
