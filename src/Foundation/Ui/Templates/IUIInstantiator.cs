using Engine;

namespace Foundation.Ui;

public interface IUIInstantiator
{
    /// <summary>A copy of the template's object under <paramref name="parent"/>; null without a template.</summary>
    T? Instantiate<T>(T? template, SceneObject parent) where T : Component;
}
