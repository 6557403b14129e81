using Engine;
using Game.Footballers;
using Game.Match.Board;
using Game.Match.Show;
using Rigward;

namespace Game.Match.Pitch;

/// <summary>A footballer on the pitch, or on his way there: his body, his numbers, and what is seen of what may happen to him.</summary>
public sealed class FootballerAvatar : Component
{
    /// <summary>When his feet touch the ground again in the motion of a merge.</summary>
    public const float MergeLanding = 0.82f;

    [Serialized] private Puppet puppet = null!;
    [Serialized] private FootballerBody body = null!;
    [Serialized] private FootballerLooks looks = null!;
    [Serialized] private Template plateTemplate = null!;

    /// <summary>Under whoever has the ball.</summary>
    [Serialized] private NodeMarker blueCircle = null!;

    /// <summary>Outside of rounds it stands in for the match's ball.</summary>
    [Serialized] private SceneObject ball = null!;

    /// <summary>The heights between which the ball falls to his feet.</summary>
    [Serialized] private float ballSpawnPosition, ballEndPosition;

    private readonly FootballerMergeVisualiser mergeVisualiser;
    private readonly FootballerSwapVisualiser swapVisualiser;
    private Tween? ballTween;
    private bool isCarrier;

    public FootballerAvatar() => (mergeVisualiser, swapVisualiser) = (new FootballerMergeVisualiser(this), new FootballerSwapVisualiser(this));

    [Serialized] public FootballerMovementController MovementController { get; private set; } = null!;
    [Serialized] public FootballerBehaviourController BehaviourController { get; private set; } = null!;
    [Serialized] public FootballerSilhouetteApplier SilhouetteApplier { get; private set; } = null!;
    [Serialized] public FootballerKitApplier KitApplier { get; private set; } = null!;
    [Serialized] public FootballerMergeVFX MergeVFX { get; private set; } = null!;
    [Serialized] public HeldFootballer Held { get; private set; } = null!;
    [Serialized] public FootballerRendererToggler RendererToggler { get; private set; } = null!;

    /// <summary>Where the ball lies that is handed to him.</summary>
    [Serialized] public Collider PassReceiveCollider { get; private set; } = null!;

    /// <summary>Behind him when the camera comes close.</summary>
    [Serialized] public SceneObject ZoomInParticleVFX { get; private set; } = null!;

    /// <summary>Hangs on the screen, where he stands.</summary>
    public StatPlate Plate { get; private set; } = null!;

    public FootballerStatsViewHandler StatsViewHandler { get; private set; } = null!;
    public FootballerData FootballerData { get; private set; } = null!;
    public Footballer Footballer => FootballerData.Footballer;
    public FootballerStatsHandler StatsHandler => FootballerData.StatsHandler;
    public bool IsOpponent { get; private set; }
    public bool HasBall { get; private set; }

    public void InitialiseFootballer(FootballerData footballerData, bool isOpponent, TeamMaterials teamMaterials)
    {
        (FootballerData, IsOpponent) = (footballerData, isOpponent);
        StatsViewHandler.Initialize(StatsHandler, isOpponent);
        ResetStatViews();
        VisualiseFootballerStats();
        SilhouetteApplier.Initialize(isOpponent);
        blueCircle.Color = NodeMarker.ColorOf(isOpponent);
        body.Look = looks.Of(Footballer.ProductName);
        KitApplier.UpdateMeshColor(Footballer, teamMaterials);
    }

    /// <summary>Shows his numbers as they are.</summary>
    public void VisualiseFootballerStats()
    {
        StatsViewHandler.UpdateStats();
        puppet.AnimatorController.IsExhausted = FootballerData.IsExhausted();
        UpdateStars();
    }

    /// <summary>Shows his powers on a node by colours: on a foreign line what it costs him, on his own what he has won back.</summary>
    /// <param name="node">Where he stands, or would stand.</param>
    /// <param name="ownLine">Null when the formation has none for him.</param>
    public void ShowPowersOn(Node node, Node? ownLine)
    {
        // Whoever stands there already has won nothing.
        if (ownLine is not null && (ownLine.NodeType != node.NodeType || node.AvatarInNode == this)) StatsHandler.ApplyDebuff(FootballerData, ownLine);
        StatsViewHandler.RememberStats();
        StatsHandler.ApplyDebuff(FootballerData, node);
        VisualiseFootballerStats();
        if (!node.IsOpponent && node is not GoalKeeperNode) StatsViewHandler.PlayPenaltyAnimation();
    }

    public void ResetStatViews()
    {
        StatsViewHandler.ResetStatViews();
        SetActiveStars(true);
    }

    public void UpdateStars() => Plate.ShowStars(StatsHandler.Stars);

    public void SetActiveStars(bool active) => Plate.SetActiveStars(active);

    /// <param name="hasBall">True: the match's ball is his.</param>
    /// <param name="resetLocalPosition">Puts the ball over the middle of the place where he holds it.</param>
    public void SetHasBall(bool hasBall, bool resetLocalPosition)
    {
        HasBall = hasBall;
        if (hasBall) BallManager.Instance?.Ball.MovementController.SetBallParent(PassReceiveCollider.Transform, resetLocalPosition);
        SetBallActive(hasBall);
    }

    public void SetBallActive(bool active)
    {
        ball.SetActive(active);
        blueCircle.Owner.SetActive(active);
        ballTween?.Kill();
        if (!active) return;
        var place = ball.Transform;
        place.LocalPosition = place.LocalPosition with { Y = ballSpawnPosition };
        ballTween = place.MoveLocalTo(place.LocalPosition with { Y = ballEndPosition }, 0.5f).SetEase(Ease.OutBounce);
    }

    public void ShowAsMergeable() => mergeVisualiser.ShowAsMergeable();

    public void ResetShowingAsMergeable() => mergeVisualiser.ResetShowingAsMergeable();

    /// <summary>The next card may hang over him already, and show one star more than he has.</summary>
    /// <returns>False when he had them before.</returns>
    public bool SetStars(int stars)
    {
        ResetShowingAsMergeable();
        return StatsHandler.SetStars(stars);
    }

    public void ShowAsSwappable(FootballerAvatar otherAvatar) => swapVisualiser.ShowAsSwappable(otherAvatar);

    public void ResetShowingAsSwappable() => swapVisualiser.ResetShowingAsSwappable();

    /// <summary>He has won a star.</summary>
    public void PlayMergeAnimation()
    {
        MergeVFX.PlayMergeVFX();
        VisualiseFootballerStats();
        StatsViewHandler.PlayMergeAnimation();
        Plate.PopStar(StatsHandler.Stars - 1, MergeLanding - StatPlate.StarFall);
        body.Flash = Color.White;
        Tween.To(() => body.Flash, color => body.Flash = color, Color.White.WithAlpha(0), 0.28f).SetTarget(body).SetEase(Ease.InQuad);
    }

    protected override void OnCreated()
    {
        Plate = StatPlates.Instance!.Add(plateTemplate, Transform);
        StatsViewHandler = Plate.GetComponent<FootballerStatsViewHandler>()!;
        ball.SetActive(false);
        blueCircle.Owner.SetActive(false);
    }

    /// <summary>In a round it is the match's own ball that rolls at his feet.</summary>
    protected override void OnLateFrame()
    {
        var carries = RendererToggler.IsRendered && puppet.AnimatorController is { HasBall: true, IsPreparing: false, IsGoalKeeper: false };
        if (carries == isCarrier) return;
        isCarrier = carries;
        blueCircle.Owner.SetActive(carries || HasBall);
        Plate.HasBall = carries;
    }

    protected override void OnDestroyed()
    {
        if (Plate.Exists()) StatPlates.Instance?.Remove(Plate);
    }
}
