using System.Numerics;
using Engine;
using Game.Tutorial;

namespace Game.App;

/// <summary>Leads the player to a button, which does its own work when he presses it.</summary>
public abstract class ButtonStep : TutorialStep
{
    /// <summary>Seconds in which a pressed button may open its window before the player is led to another one.</summary>
    private const double Patience = 1;

    /// <summary>From above, so that it is seen on the lowest buttons, too.</summary>
    private static readonly ZelmoraHighlight WayBack = new() { HighlightHandInfo = new HighlightHandInfo { UseHighlightHand = true, HandEulerAngles = new Vector3(0, 0, 150) } };

    private readonly List<SceneObject> hits = [];
    private Button? button;
    private double patientUntil;
    private bool isOutOfSight;

    /// <summary>Not where he has gone elsewhere: a popup or a match of his own.</summary>
    public override bool HoldsPlayer => !isOutOfSight;

    /// <summary>The last one that the player was led to and has pressed.</summary>
    protected Button? PressedButton { get; private set; }

    /// <summary>The next one on the way; asked each frame, because windows come and go. Null: there is none right now.</summary>
    protected abstract Button? FindButton();

    /// <summary>Pressing the button is enough, unless a step says otherwise.</summary>
    protected virtual bool IsDone() => PressedButton is not null;

    /// <summary>The step's own highlight is made for another one.</summary>
    protected virtual bool IsAstray(Button next) => false;

    /// <param name="words">What the coach says meanwhile. He is silent while the button is out of sight or the player astray: he would cover another screen.</param>
    protected async Task LeadAsync(ZelmoraHighlight highlight, CancellationToken cancellation, ZelmoraSpeechBubble? words = null)
    {
        (PressedButton, patientUntil) = (null, 0);
        try
        {
            while (!IsDone())
            {
                var next = FindButton() is { } found && IsInFront(found) && (found == button || Time.Now > patientUntil) ? found : null;
                if (next != button) Show(next, highlight, words, cancellation);
                isOutOfSight = next is null;
                await Wait.NextFrame(cancellation);
            }
        }
        finally
        {
            Show(null, highlight, words, cancellation);
            isOutOfSight = false;
        }
    }

    /// <summary>Not while a popup or the choice of a card lies over it.</summary>
    private bool IsInFront(Button found)
    {
        var center = found.RectTransform.WorldCenter;
        EventSystem.Current!.Raycast(Screen.ToWindow(new Vector2(center.X, center.Y)), hits);
        return hits.Count > 0 && hits[0].GetComponentInParent<Button>() == found;
    }

    private void Show(Button? next, ZelmoraHighlight highlight, ZelmoraSpeechBubble? words, CancellationToken cancellation)
    {
        if (button.Exists()) button.Clicked -= OnPressed;
        button = next;
        if (next is null)
        {
            HighlightManager.Clear();
            // A lesson that was cut off has done so itself, and the next one may be speaking.
            if (!cancellation.IsCancellationRequested) ZelmoraSpeechBubble.CloseSpeechBubbleAsync().Forget();
            return;
        }
        LockedButtons.Unlock(next);
        next.Clicked += OnPressed;
        var isAstray = IsAstray(next);
        (isAstray ? WayBack : highlight).ShowHighlight(cancellation, next).Forget();
        if (words is not null) (isAstray ? ZelmoraSpeechBubble.CloseSpeechBubbleAsync() : words.ShowOverlayAsync(cancellation)).Forget();
    }

    private void OnPressed() => (PressedButton, patientUntil) = (button, Time.Now + Patience);
}
