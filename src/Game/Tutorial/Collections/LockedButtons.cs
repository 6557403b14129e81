using Engine;
using Foundation.Ui;

namespace Game.Tutorial;

/// <summary>Buttons that rest while the player is led to another one.</summary>
internal static class LockedButtons
{
    private static readonly List<Button> Locked = [];

    public static void Lock(SceneObject window)
    {
        foreach (var button in window.GetComponentsInChildren<Button>(includeInactive: true).Where(button => button.Interactable).ToArray())
        {
            button.Interactable = false;
            Locked.Add(button);
        }
        SetTouchInput(false);
    }

    /// <summary>The player needs this one now. What can never be pressed stays as it is.</summary>
    public static void Unlock(Button button)
    {
        if (Locked.Remove(button)) button.Interactable = true;
    }

    public static void Unlock()
    {
        foreach (var button in Locked)
            if (button.Exists()) button.Interactable = true;
        Locked.Clear();
        SetTouchInput(true);
    }

    private static void SetTouchInput(bool enabled)
    {
        if (InputManager.Instance is { } input) input.InputEnabled = enabled;
    }
}
