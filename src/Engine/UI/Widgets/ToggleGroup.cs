namespace Engine;

/// <summary>Lets at most one of its toggles be on.</summary>
public sealed class ToggleGroup : Component
{
    private readonly List<Toggle> toggles = [];

    /// <summary>False: the player cannot switch the last one off.</summary>
    [Serialized] public bool AllowsNone { get; set; }

    public IReadOnlyList<Toggle> Toggles => toggles;

    /// <summary>The one that is on; null for none.</summary>
    public Toggle? Active => toggles.Find(t => t.IsOn);

    internal void Add(Toggle toggle)
    {
        if (toggles.Contains(toggle)) return;
        toggles.Add(toggle);
        if (toggle.IsOn) SwitchOthersOff(toggle, notify: true);
    }

    /// <summary>Is another toggle on?</summary>
    internal bool HasOther(Toggle toggle) => toggles.Exists(t => t.IsOn && t != toggle);

    internal void Remove(Toggle toggle) => toggles.Remove(toggle);

    internal void SwitchOthersOff(Toggle chosen, bool notify)
    {
        foreach (var toggle in toggles.ToArray())
        {
            if (toggle == chosen) continue;
            if (notify) toggle.IsOn = false;
            else toggle.SetIsOnWithoutNotify(false);
        }
    }
}
