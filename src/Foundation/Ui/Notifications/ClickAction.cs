using Engine;

namespace Foundation.Ui;

/// <summary>Tells what stands beside the button that the player has clicked it.</summary>
[Requires(typeof(Button))]
public sealed class ClickAction : Component, ICustomAction
{
    public event Action? CustomAction;

    protected override void OnCreated() => GetComponent<Button>()!.Clicked += () => CustomAction.RaiseGuarded(this);
}
