/*
 * Loads a template on the first request for a type and answers later ones from the handle it
 * holds, until ReleaseTemplate gives that back. The work is done before LoadTemplate returns, so
 * its task is already completed.
 */
using Engine;

namespace Foundation.Ui;

/// <summary>Loads window templates from the asset catalog and holds one handle per type.</summary>
public sealed class UIAssetCatalogTemplateLoader : IUITemplateLoader
{
    private readonly Dictionary<Type, AssetHandle<Template>> handles = [];

    public Task<UIComponent?> LoadTemplate(Type uiType, string? templateGuid)
    {
        // The type alone is the key: while its handle is held, another templateGuid has no effect.
        if (!handles.TryGetValue(uiType, out var handle))
        {
            handle = GameLoop.Current.Assets.Load<Template>(templateGuid ?? uiType.Name);
            if (handle.Status != AssetStatus.Succeeded)
            {
                // Whoever tries again reads the file anew.
                GameLoop.Current.Assets.Release(handle);
                return Task.FromResult<UIComponent?>(null);
            }
            handles.Add(uiType, handle);
            // The handle stays held even so: later calls return null without logging again.
            if (RootComponent(handle) is null) Log.Error($"Window \"{templateGuid}\": its root lacks <{uiType.Name} />.");
        }
        return Task.FromResult(RootComponent(handle));
    }

    public void ReleaseTemplate(UIComponent template)
    {
        if (handles.Remove(template.GetType(), out var handle)) GameLoop.Current.Assets.Release(handle);
    }

    private static UIComponent? RootComponent(AssetHandle<Template> handle) => handle.Result!.Root.GetComponent<UIComponent>();
}
