using Game.Tabs;

namespace Game.Footballers;

/// <summary>What the deck screen shows, and whom it tells what the player does.</summary>
public sealed class DeckWindowData(
    DeckInformation deckInformation, EventDispatch<IDeckItemHolder> deckItemHolderCallback, Action<DeckDropDownActions> onDropDownSelect, Action onExitSwapCallback)
{
    public DeckInformation DeckInformation { get; } = deckInformation;

    public EventDispatch<IDeckItemHolder> DeckItemHolderCallback { get; } = deckItemHolderCallback;

    public Action<DeckDropDownActions> OnDropDownSelect { get; } = onDropDownSelect;

    public Action OnExitSwapCallback { get; } = onExitSwapCallback;

    /// <summary>One of the ids of <see cref="SlidingWindow"/>, or another number: then the window is simply there.</summary>
    public int EnterAnimationHash { get; init; }

    /// <summary>Only the level editor has a way back.</summary>
    public Action? BackButtonCallback { get; set; }

    public string TitleKey { get; set; } = "deck_title";
}
