using Engine;

namespace Foundation.Ui;

/// <summary>Loads window templates from the asset catalog and holds one handle per type.</summary>
public sealed class UIAssetCatalogTemplateLoader : IUITemplateLoader
{
    private readonly Dictionary<Type, AssetHandle<Template>> handles = [];

    public async Task<UIComponent?> LoadTemplate(Type uiType, string? templateGuid)
    {
        if (handles.TryGetValue(uiType, out var held)) return RootComponent(held);

        var handle = GameLoop.Current.Assets.Load<Template>(templateGuid ?? uiType.Name);
        if (!handle.IsDone) await Wait.Until(() => handle.IsDone);
        if (handle.Status != AssetStatus.Succeeded || !handles.TryAdd(uiType, handle)) return null;
        return RootComponent(handle);
    }

    public void ReleaseTemplate(UIComponent template)
    {
        if (handles.Remove(template.GetType(), out var handle)) GameLoop.Current.Assets.Release(handle);
    }

    private static UIComponent? RootComponent(AssetHandle<Template> handle) => handle.Result!.Root.GetComponent<UIComponent>();
}
