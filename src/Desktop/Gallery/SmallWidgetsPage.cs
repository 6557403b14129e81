using Engine;
using Foundation.Ui;

namespace Desktop;

/// <summary>Badges, a countdown, a switch, a card that turns grey, and coins that fly.</summary>
public sealed class SmallWidgetsPage : Component
{
    [Serialized] private StandardTimer timer = null!;
    [Serialized] private OnOffSwitch upgradeSwitch = null!;
    [Serialized] private OnOffSwitch colorSwitch = null!;
    [Serialized] private GraphicColorTweakerController card = null!;
    [Serialized] private Button collect = null!;
    [Serialized] private Transform counter = null!;
    [Serialized] private FlyingRewardBehaviour flight = null!;
    [Serialized] private FlyingRewardCollectionItem coins = null!;

    protected override void OnStarted()
    {
        timer.ChangeFormatter(new StringTimeSpecialFormatter("Next gift in {0}"));
        timer.StartTimer(129.0, () => timer.SetTimerText("A gift is here!"));

        upgradeSwitch.IsOn = false;
        upgradeSwitch.OnValueChangedEvent += on => InGameNotificationManager.Instance.SetNotify(InGameNotificationType.FootballerUpgradeNotification, on, on ? "3" : null);

        card.Initialise();
        colorSwitch.IsOn = false;
        colorSwitch.OnValueChangedEvent += on =>
        {
            if (on) card.Enable();
            else card.Disable();
        };

        flight.Setup(coins, collect.Transform, counter);
        collect.Clicked += () => flight.StartAnimation();
    }
}

/// <summary>Reports only what its page tells it to.</summary>
public sealed class GalleryNotificationManager : InGameNotificationManager
{
    protected override bool KeepAcrossSceneLoads => false;

    protected override bool UpdateNotificationOnStart => true;

    public override void Initialize() { }

    public override void ValidateNotifications() => UpdateNotifications();
}
