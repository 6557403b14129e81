using Engine;
using Foundation.Ui.Audio;

namespace Foundation.Ui;

/// <summary>Lets what the player has won fly to the counter that adds it up.</summary>
public sealed class GainFlight : Component
{
    [Serialized] private FlyingRewardsController flyingRewardsController = null!;
    [Serialized] private FlyingRewardCollectionItem kind = null!;
    [Serialized] private RectTransform start = null!, end = null!;

    public void Launch()
    {
        flyingRewardsController.Animate(kind, flyingRewardsController.Transform, start, end);
        AudioEvents.uicollectpointsflyingupsideevent.Trigger(1, 0);
    }
}
