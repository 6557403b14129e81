namespace Game.Footballers;

/// <summary>A slot whose card opens a menu.</summary>
public sealed class DropDownDeckItemHolder : BaseDeckItemHolder, IDeckDropDown
{
    public void Initialize(Action<DeckDropDownActions>? onSelect) => RefreshDropDown();

    public void SetDropDownActive(bool active) { }

    public void RefreshDropDown() { }

    protected override void InternalSwap() => RefreshDropDown();
}
