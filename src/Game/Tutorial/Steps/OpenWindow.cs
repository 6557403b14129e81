/*
 * Asks the UI manager anew at each call and keeps no window: Preparation throws when there is
 * none, Find returns null.
 */
using Foundation.Ui;
using Game.Match.Phases;

namespace Game.Tutorial;

/// <summary>The windows that a step works with.</summary>
internal static class OpenWindow
{
    public static PreparationPhaseWindow Preparation =>
        GameUIManager.Instance.GetInstanceFromType<PreparationPhaseWindow>() ?? throw new InvalidOperationException("The window of the preparation is not open.");

    /// <param name="typeName">As content names it.</param>
    public static UIComponent? Find(string typeName)
    {
        // The name must match exactly, without its namespace. An inactive window counts as not
        // open.
        foreach (var layer in Enum.GetValues<GameUILayers>())
            if (GameUIManager.Instance.GetInstancesOnLayer(layer).Find(window => window.GetType().Name == typeName) is { IsActiveAndEnabled: true } open) return open;
        return null;
    }
}
