/*
 * Two steps explain energy during the preparation, each with a highlight followed by a speech
 * bubble. The first points at a card and clears the highlight itself; the second points at the
 * energy display and puts the round's amount into the coach's text.
 */
using System.Globalization;
using Engine;
using Foundation.Config;
using Game.Match.Board;
using Game.Match.Phases;
using Rules.Tables;

namespace Game.Tutorial;

/// <summary>What a card costs.</summary>
public sealed class EnergyCardStep : TutorialStep
{
    private const int TargetCardViewIndex = 0;

    [Serialized] private ZelmoraSpeechBubble speechBubble = new();
    [Serialized] private ZelmoraHighlight cardHighlight = new();

    protected override async Task CustomExecuteTask(CancellationToken cancellation)
    {
        // Without a preparation window the step ends quietly and the tutorial goes on.
        if (Foundation.Ui.GameUIManager.Instance.GetInstanceFromType<PreparationPhaseWindow>() is not { } window) return;
        var card = window.GetCardView(TargetCardViewIndex).DraggableCardView!;
        await cardHighlight.ShowHighlight(cancellation, card);
        card.DoPulseEffect();
        await speechBubble.ShowOverlayAsync(cancellation);
        // Comes after the bubble has closed only if the bubble is set to wait for that; otherwise
        // as soon as it has opened.
        HighlightManager.Clear();
    }
}

/// <summary>What a player begins with. The highlight stays until the next one comes.</summary>
public sealed class EnergyRoundStep : TutorialStep
{
    [Serialized] private float stepDelay;

    /// <summary>Its text has a place for the number.</summary>
    [Serialized] private ZelmoraSpeechBubble speechBubble = new();

    [Serialized] private ZelmoraHighlight energyIconHighlight = new();

    protected override async Task CustomExecuteTask(CancellationToken cancellation)
    {
        var window = OpenWindow.Preparation;
        // Both buttons are switched off and stay so when this step ends.
        window.ToggleReRollButton(false);
        window.SetReadyButtonInteractable(false);
        await Wait.Seconds(stepDelay, cancellation);
        await energyIconHighlight.ShowHighlight(cancellation, window.EnergyAnimator);
        // Translated before it is formatted, because the text may be a key and only its
        // translation holds the place for the number: "{0} energy" with 3 gives "3 energy".
        var text = string.Format(CultureInfo.CurrentCulture, Captions.Translate(speechBubble.SpeechBubbleText), ConfigurationService.Get<RoundSettings>()[0].DeltaEnergy);
        await speechBubble.ShowOverlayAsync(cancellation, text);
    }
}
