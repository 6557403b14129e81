using Engine;

namespace Foundation.Ui;

/// <summary>Makes flights that remove themselves when they are over.</summary>
public class FlyingRewardsController : Component
{
    [Serialized] private Template flyingRewardBehaviourTemplate = null!;

    /// <param name="animationStartCallback">Called once all icons are there.</param>
    /// <param name="animationEndCallback">Called for each icon, before it appears.</param>
    public virtual void Animate(
        FlyingRewardCollectionItem flyingReward, Transform parentTransform, Transform startTransform, Transform endTransform,
        Action? animationStartCallback = null, Action? animationEndCallback = null)
    {
        var flight = flyingRewardBehaviourTemplate.Copy<FlyingRewardBehaviour>(parentTransform.Owner);
        flight.Setup(flyingReward, startTransform, endTransform);
        flight.StartAnimation(animationEndCallback);
        animationStartCallback.RaiseGuarded(this);
        flight.OnAnimationEndEvent += flight.Owner.Destroy;
    }
}
