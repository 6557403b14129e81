namespace Engine;

/// <summary>A switch with two positions. In a group, at most one is on.</summary>
public class Toggle : Selectable, IPointerClickHandler
{
    private bool isOn;
    private ToggleGroup? group;

    /// <summary>Raised with the new value, by the player and by code alike.</summary>
    public event Action<bool>? Changed;

    [Serialized]
    public bool IsOn
    {
        get => isOn;
        set => Set(value, notify: true);
    }

    /// <summary>Shown while the toggle is on.</summary>
    [Serialized] public SceneObject? OnObject { get; set; }

    /// <summary>Shown while the toggle is off.</summary>
    [Serialized] public SceneObject? OffObject { get; set; }

    /// <summary>Belongs to the toggle that is on: a press on anything else switches it off.</summary>
    [Serialized] public SceneObject? Panel { get; set; }

    [Serialized]
    public ToggleGroup? Group
    {
        get => group;
        set
        {
            if (group == value) return;
            if (IsActiveAndEnabled) group?.Remove(this);
            group = value;
            if (IsActiveAndEnabled) group?.Add(this);
        }
    }

    public void SetIsOnWithoutNotify(bool value) => Set(value, notify: false);

    public override void OnPointerDown(PointerEvent e)
    {
        base.OnPointerDown(e);
        (isOn ? OffObject : OnObject)?.PreparePictures();
    }

    void IPointerClickHandler.OnPointerClick(PointerEvent e)
    {
        if (IsInteractable) IsOn = !IsOn;
    }

    protected internal override void OnActivated()
    {
        base.OnActivated();
        EventSystem.Current?.SelectionChanged += LeavePanel;
        group?.Add(this);
        Show();
    }

    protected internal override void OnDeactivated()
    {
        base.OnDeactivated();
        EventSystem.Current?.SelectionChanged -= LeavePanel;
        group?.Remove(this);
    }

    private void LeavePanel()
    {
        if (Panel is not null && IsPlayerOutside(Panel)) IsOn = false;
    }

    private void Set(bool value, bool notify)
    {
        if (isOn == value) return;
        if (!value && IsActiveAndEnabled && group is { AllowsNone: false } && !group.HasOther(this)) return;
        isOn = value;
        if (Owner is null or { IsInert: true }) return;
        Show();
        if (value && IsActiveAndEnabled) group?.SwitchOthersOff(this, notify);
        if (notify) Changed.RaiseGuarded(this, value);
    }

    private void Show()
    {
        OnObject?.SetActive(isOn);
        OffObject?.SetActive(!isOn);
    }
}
