using Engine;
using Engine.Container;

namespace Foundation.Ui;

/// <summary>Copies templates and gives the copies the services that they ask for, before their OnCreated.</summary>
public sealed class UIContainerInstantiator(DiContainer container) : IUIInstantiator
{
    public T? Instantiate<T>(T? template, SceneObject parent) where T : Component
    {
        if (!template.Exists())
        {
            Core.Debug.LogError($"UI Component of type {typeof(T)} that you are trying to instantiate is null");
            return null;
        }
        return new Template(template.Owner).Copy<T>(parent, copy =>
        {
            foreach (var component in copy.GetComponentsInChildren<Component>(includeInactive: true)) container.Inject(component);
        });
    }
}
