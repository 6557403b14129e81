using Engine;

namespace Game.Match.Pitch;

/// <summary>Lets a footballer run forwards, sideways or backwards, as his way lies to where he looks.</summary>
public sealed class FootballerRunDirectionAdapter : Component
{
    private const string blendTriggerID = "RunBlend", blendValueID = "RunBlendValue";

    private Transform? movePoint;

    [Serialized] public Transform ModelTransform { get; private set; } = null!;
    [Serialized] public FootballerAnimationController AnimationController { get; private set; } = null!;

    public void EnableDynamicRun(Transform movePoint) => this.movePoint = movePoint;

    /// <summary>He keeps his motion until he is given another one.</summary>
    public void DisableDynamicRun() => movePoint = null;

    protected override void OnFrame()
    {
        if (!movePoint.Exists()) return;
        var angle = FootballerRotateController.AngleTo(ModelTransform.Forward, (movePoint.Position - Transform.Position).Direction());
        AnimationController.PlayBlendTree(blendTriggerID, blendValueID, MathF.Abs(angle) / 180);
    }
}
