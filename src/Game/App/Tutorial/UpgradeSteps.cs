/*
 * Leads the player through an upgrade: open the deck, open a card's menu, open the footballer's
 * window, upgrade, close. The steps on UpgradeWayStep share one search for the next button, worked
 * out from the windows that are open at that moment; each adds its own end and what counts as
 * astray. Scrolling of the deck is switched off when the card is looked for and on again in the
 * closing step, so these two belong together.
 */
using Engine;
using Dravik.UserProto;
using Foundation.Net;
using Foundation.Ui;
using Game.Footballers;
using Game.Tutorial;

namespace Game.App;

/// <summary>The way to the first upgrade. Whoever strays from it is led back to where he is.</summary>
public abstract class UpgradeWayStep : ButtonStep
{
    protected static DeckWindow? Deck => GameUIManager.Instance.GetInstanceFromType<DeckWindow>();

    protected static FootballerInfoWindow? Info => GameUIManager.Instance.GetInstanceFromType<FootballerInfoWindow>();

    /// <summary>The menu of a card that can be made better.</summary>
    protected static Button? UpgradeAction
    {
        get
        {
            var button = Card?.DeckItemDropDown.GetButtonForAction(DeckDropDownActions.Upgrade)?.GetComponent<Button>();
            return button is { IsActiveAndEnabled: true } ? button : null;
        }
    }

    protected static Button? CardButton => Card?.Owner.GetComponentInChildren<Button>();

    /// <summary>
    /// Searched anew at each call: the first equipped holder whose footballer can be upgraded now.
    /// After an upgrade or a change of deck it may be another card, or null.
    /// </summary>
    private static DropDownDeckItemHolder? Card =>
        Deck?.EquippedCardsHolders.OfType<DropDownDeckItemHolder>().FirstOrDefault(holder => holder.CardView.FootballerData.Footballer.IsUpgradeAvailable());

    /// <summary>The way ends where nobody is left to upgrade: he has spent the coins, or taken the footballer out of his deck.</summary>
    protected override bool IsDone() => Info is null && !new IsUpgradeAvailable().IsValid();

    /// <summary>
    /// The open window decides. In the footballer's window it is the upgrade button, or the close
    /// button when upgrading cannot be pressed. In the deck the exit of a choice comes first, then
    /// the open menu, then the card. With neither window open, the footer leads to the deck.
    /// </summary>
    protected override Button? FindButton()
    {
        if (Info is { } info) return info.GetUpgradeButton() is { Interactable: true } upgrade ? upgrade : info.GetCloseButton();
        return Deck is { } deck ? deck.ChoiceExitButton ?? UpgradeAction ?? CardButton : GameUIManager.Instance.GetInstanceFromType<MainMenuFooterWindow>()?.GetDeckButton;
    }
}

public sealed class OpenDeckStep : UpgradeWayStep
{
    [Serialized] private ZelmoraHighlight DeckButtonHighlight = new();

    /// <summary>
    /// Replaces the common end, so the step waits for the deck even when nothing can be upgraded.
    /// </summary>
    protected override bool IsDone() => Deck is not null;

    protected override Task CustomExecuteTask(CancellationToken cancellation) => LeadAsync(DeckButtonHighlight, cancellation);
}

/// <summary>The card keeps its place until its menu is open.</summary>
public sealed class OpenDropdownButtonsStep : UpgradeWayStep
{
    [Serialized] private ZelmoraHighlight footballerHighlight = new();

    protected override bool IsDone() => UpgradeAction is not null || Info is not null || base.IsDone();

    protected override bool IsAstray(Button next) => next != CardButton;

    protected override async Task CustomExecuteTask(CancellationToken cancellation)
    {
        // Whoever is quick has scrolled it away.
        Deck?.ResetScroll();
        Deck?.ActiveScroll(false);
        await LeadAsync(footballerHighlight, cancellation);
    }
}

public sealed class OpenFootballerInfoStep : UpgradeWayStep
{
    [Serialized] private ZelmoraSpeechBubble speechBubble = new();
    [Serialized] private ZelmoraHighlight buttonHighlight = new();

    protected override bool IsDone() => Info is not null || base.IsDone();

    protected override bool IsAstray(Button next) => next != UpgradeAction;

    protected override Task CustomExecuteTask(CancellationToken cancellation) => LeadAsync(buttonHighlight, cancellation, speechBubble);
}

/// <summary>The lesson counts as learned as soon as the server has answered.</summary>
public sealed class UpgradeFootballerStep : UpgradeWayStep
{
    [Serialized] private ZelmoraHighlight upgradeButtonHighlight = new();

    private FootballerInfoWindow? window;
    private bool isAnswered, isAnimationEnd;

    /// <summary>
    /// Normally the end of the animation; if the window is closed before that, the server's answer
    /// is enough. Without an answer, a closed window ends the step only when no upgrade is left.
    /// </summary>
    protected override bool IsDone() => isAnimationEnd || (Info is null && isAnswered) || base.IsDone();

    /// <summary>
    /// With the window closed the right side is null, so each button on the way back counts as
    /// astray.
    /// </summary>
    protected override bool IsAstray(Button next) => next != Info?.GetUpgradeButton();

    protected override Button? FindButton()
    {
        // Runs each frame, so the handler is added only when the window differs from the one
        // remembered.
        if (Info != window && (window = Info) is not null) window.OnUpgradeAnimationEnded += OnUpgradeAnimationEnded;
        // Whoever has pressed it watches the footballer grow: nothing leads him away before the end.
        return Info?.GetUpgradeButton() is { Interactable: false } upgrade && upgrade == PressedButton ? null : base.FindButton();
    }

    protected override async Task CustomExecuteTask(CancellationToken cancellation)
    {
        var comm = Resolve<DravikComm>();
        (isAnswered, isAnimationEnd, window) = (false, false, null);
        // Listens before the player is led, so that the answer to a quick press is not missed.
        comm.AddMessageListener<UpgradeProductResponse>(OnUpgraded);
        try
        {
            await LeadAsync(upgradeButtonHighlight, cancellation);
        }
        finally
        {
            comm.RemoveListener<UpgradeProductResponse>(OnUpgraded);
            if (window.Exists()) window.OnUpgradeAnimationEnded -= OnUpgradeAnimationEnded;
        }
    }

    private void OnUpgraded(UpgradeProductResponse answer)
    {
        isAnswered = true;
        ZoFTUEPersistence.Save(TutorialConstants.GetId(TutorialConstants.TutorialId.DeckCardsUpgrade));
    }

    private void OnUpgradeAnimationEnded() => isAnimationEnd = true;
}

public sealed class CloseFootballerInfoStep : ButtonStep
{
    [Serialized] private ZelmoraHighlight closeButtonHighlight = new();

    protected override Button? FindButton() => GameUIManager.Instance.GetInstanceFromType<FootballerInfoWindow>()?.GetCloseButton();

    /// <summary>
    /// No close button means no window, so closing it in whatever way ends the step.
    /// </summary>
    protected override bool IsDone() => FindButton() is null;

    protected override Task CustomExecuteTask(CancellationToken cancellation)
    {
        GameUIManager.Instance.GetInstanceFromType<DeckWindow>()?.ActiveScroll(true);
        return LeadAsync(closeButtonHighlight, cancellation);
    }
}
