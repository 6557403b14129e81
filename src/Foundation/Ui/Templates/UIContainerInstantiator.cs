using Engine;
using Engine.Container;

namespace Foundation.Ui;

/// <summary>Copies templates and gives the copies the services that they ask for.</summary>
public sealed class UIContainerInstantiator(DiContainer container) : IUIInstantiator
{
    public T? Instantiate<T>(T? template, SceneObject parent) where T : Component
    {
        if (!template.Exists())
        {
            Core.Debug.LogError($"UI Component of type {typeof(T)} that you are trying to instantiate is null");
            return null;
        }
        var copy = new Template(template.Owner).Copy<T>(parent);
        foreach (var component in copy.Owner.GetComponentsInChildren<Component>(includeInactive: true)) container.Inject(component);
        return copy;
    }
}
