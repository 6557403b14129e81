using Engine;

namespace Foundation.Ui;

/// <summary>A component with a canvas of its own. Nothing of it is drawn before it has its place on a layer.</summary>
public abstract class UICanvasBasedUIComponent : UIComponent
{
    /// <summary>A window that takes longer than this to paint comes in bit by bit.</summary>
    private const double LongestPreparation = 0.5;

    protected Canvas Canvas { get; private set; } = null!;

    protected CanvasGroup CanvasGroup { get; private set; } = null!;

    protected override void OnCreated()
    {
        StopTransitions();
        Canvas = GetComponent<Canvas>() ?? throw new InvalidOperationException("canvas component not found.");
        CanvasGroup = GetComponent<CanvasGroup>() ?? throw new InvalidOperationException("canvasGroup component not found.");
        Canvas.Enabled = false;
    }

    /// <summary>What moves at its beginning waits meanwhile: the player shall see it from there. What follows the clock has none.</summary>
    protected internal override async Task PrepareToShowAsync()
    {
        var moving = Owner.GetComponentsInChildren<AnimationSequencer>().Where(static motion => motion is { IsPlaying: true, FollowsClock: false }).ToList();
        foreach (var motion in moving) motion.Pause();
        await Owner.PreparePicturesAsync(LongestPreparation);
        foreach (var motion in moving) motion.Continue();
    }

    public override void SetDrawOrder(int position)
    {
        if (!Canvas.Exists()) return;
        Canvas.SortingOrder = position;
        Canvas.Enabled = true;
    }
}
