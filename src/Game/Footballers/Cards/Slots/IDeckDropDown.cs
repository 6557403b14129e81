namespace Game.Footballers;

/// <summary>What the menu of a card offers.</summary>
public enum DeckDropDownActions
{
    Swap,
    Equip,
    Info,
    Upgrade,
}

/// <summary>A slot whose card has a menu.</summary>
public interface IDeckDropDown
{
    void Initialize(Action<DeckDropDownActions>? onSelect);

    void SetDropDownActive(bool active);

    /// <summary>After the footballer or his chance of an upgrade has changed.</summary>
    void RefreshDropDown();
}
