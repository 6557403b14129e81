using Engine;

namespace Foundation.Ui;

public partial class UIManager<TLayerEnum, TUIGroupEnum>
{
    // Layers are walked in ascending order, their instances oldest first.

    /// <summary>Also an instance of a derived type.</summary>
    public UIComponent? GetInstanceFromTypeOnLayer(TLayerEnum layerEnum, Type uiType) => instancesPerLayer[layerEnum].Find(uiType.IsInstanceOfType);

    public T? GetInstanceFromTypeOnLayer<T>(TLayerEnum layerEnum) where T : UIComponent => GetInstanceFromTypeOnLayer(layerEnum, typeof(T)) as T;

    public List<UIComponent> GetInstancesOnLayer(TLayerEnum layerEnum) => [.. instancesPerLayer[layerEnum]];

    public UIComponent? GetInstanceFromType(Type uiType)
    {
        foreach (var layer in AllLayers)
            if (GetInstanceFromTypeOnLayer(layer, uiType) is { } component && component.Exists()) return component;
        return null;
    }

    public T? GetInstanceFromType<T>() where T : UIComponent => GetInstanceFromType(typeof(T)) as T;

    /// <summary>The newest instance of the highest layer that has one.</summary>
    public UIComponent? GetTopMostInstance(params IReadOnlyList<TLayerEnum> ignoredLayers)
    {
        for (var i = AllLayers.Length - 1; i >= 0; i--)
            if (instancesPerLayer[AllLayers[i]] is [.., var top] && !ignoredLayers.Contains(AllLayers[i])) return top;
        return null;
    }

    public bool IsUIOpenOnLayer(TLayerEnum layerEnum, Type uiType) => GetInstanceFromTypeOnLayer(layerEnum, uiType) is { IsActiveAndEnabled: true };

    public bool IsUIOpen(Type uiType) => Array.Exists(AllLayers, layer => IsUIOpenOnLayer(layer, uiType));

    /// <summary>Where the type is registered, open or not.</summary>
    public TLayerEnum GetLayerOfUI(Type uiType)
    {
        CheckInitialized();
        return setup.GetUIEntry(uiType)?.Layer ?? throw new NotRegisteredException($"Type {uiType.Name} not registered in UIManager {Name}.");
    }

    public TLayerEnum GetLayerOfUI<T>() where T : UIComponent => GetLayerOfUI(typeof(T));

    public TLayerEnum[] GetLayersOfUIs(IReadOnlyList<Type> uiTypes) => [.. uiTypes.Select(GetLayerOfUI)];

    public List<Type> GetActiveTypesOnLayer(TLayerEnum layerEnum) => [.. instancesPerLayer[layerEnum].Select(component => component.GetType())];

    /// <summary>A layer that is named twice counts twice.</summary>
    public int GetTotalInstancesOfLayers(IReadOnlyList<TLayerEnum> layers) => layers.Sum(layer => instancesPerLayer[layer].Count);

    /// <summary>Types of open instances that belong to a group beside the given one.</summary>
    public List<Type> GetTypesFromOtherGroups(TUIGroupEnum groupEnum) => [.. GetActiveTypes().Where(type =>
        Array.Exists(setup.GetUIEntry(type)!.Groups, group => !EqualityComparer<TUIGroupEnum>.Default.Equals(group, groupEnum)))];

    internal List<UIComponent> GetInstancesPerLayer(TLayerEnum layer) => instancesPerLayer[layer];

    internal List<Type> GetActiveTypes() => [.. AllLayers.SelectMany(GetActiveTypesOnLayer)];

    /// <summary>Exactly that type.</summary>
    private bool IsTypeActive(Type type) => GetActiveTypes().Contains(type);
}
