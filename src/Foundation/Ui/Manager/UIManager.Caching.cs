namespace Foundation.Ui;

public partial class UIManager<TLayerEnum, TUIGroupEnum>
{
    /// <summary>Makes one hidden-away instance of each type of the group, so that its first enter need not load.</summary>
    public Task PreloadAndInstantiate(TUIGroupEnum group) => Task.WhenAll(setup.GetTypes(group).Select(type =>
        componentFactory.GetInstance(type, Owner, cacheInstance: true, cacheTemplate: false, templateGuid: null)).ToArray());

    public void ReleaseCachedTemplates(TUIGroupEnum group)
    {
        foreach (var type in setup.GetTypes(group)) componentFactory.RemoveTemplate(type);
    }

    public void ReleaseAllCachedTemplates() => componentFactory.ClearTemplateCache();

    /// <summary>Destroys kept instances of all groups but those whose type is open.</summary>
    public void DestroyCachedUIInstances(TUIGroupEnum group) => DestroyOtherCachedInstances([.. GetActiveTypes().Union(GetTypesFromOtherGroups(group))]);

    public void DestroyAllCachedUIInstances() => DestroyOtherCachedInstances(GetActiveTypes());

    private void DestroyOtherCachedInstances(List<Type> typesToKeep) =>
        UnloadComponents(componentFactory.RemoveOtherCachedInstances(typesToKeep), forceDestroy: true);
}
