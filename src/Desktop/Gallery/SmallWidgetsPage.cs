/*
 * Wires up small widgets so that each can be tried by hand: a timer, a notification badge, a
 * colour switch, flying coins and buttons that play an animation. All of it happens once in
 * OnStarted, and the handlers attached there do the rest. The notification manager below adds no
 * checks of its own, so the badge changes when the upgrade button calls SetNotify.
 */
using Engine;
using Foundation.Ui;

namespace Desktop;

/// <summary>Badges, a countdown, a switch, a card that turns grey, coins that fly, and what answers a press.</summary>
public sealed class SmallWidgetsPage : Component
{
    [Serialized] private StandardTimer timer = null!;
    [Serialized] private Button upgrade = null!;
    [Serialized] private OnOffSwitch colorSwitch = null!;
    [Serialized] private GraphicColorTweakerController card = null!;
    [Serialized] private Button collect = null!;
    [Serialized] private Transform counter = null!;
    [Serialized] private FlyingRewardBehaviour flight = null!;
    [Serialized] private FlyingRewardCollectionItem coins = null!;
    [Serialized] private SingleAnimationSequencerAdapter[] dancers = [];
    [Serialized] private CopyRectTransform spot = null!;

    protected override void OnStarted()
    {
        timer.ChangeFormatter(new StringTimeSpecialFormatter("Next gift in {0}"));
        // The callback replaces the formatted countdown with a fixed text when the time is up.
        timer.StartTimer(129.0, () => timer.SetTimerText("A gift is here!"));

        upgrade.Clicked += () => InGameNotificationManager.Instance.SetNotify(InGameNotificationType.FootballerUpgradeNotification, true, "3");

        card.Initialise();
        // Set before the handler is attached, so the card is not disabled by this line.
        colorSwitch.IsOn = false;
        colorSwitch.OnValueChangedEvent += on =>
        {
            if (on) card.Enable();
            else card.Disable();
        };

        // Setup fixes start and goal of the flight once; each click then only starts it.
        flight.Setup(coins, collect.Transform, counter);
        collect.Clicked += () => flight.StartAnimation();

        foreach (var dancer in dancers)
        {
            var button = dancer.GetComponent<Button>()!;
            button.Clicked += dancer.Play;
            // Each pass of the loop has its own dancer, so each button moves the spot to its own
            // dancer and not to the last one.
            button.Clicked += () => spot.AdjustRectTo(dancer.RectTransform);
        }
    }
}

/// <summary>Reports only what its page tells it to.</summary>
public sealed class GalleryNotificationManager : InGameNotificationManager
{
    protected override bool KeepAcrossSceneLoads => false;

    protected override bool UpdateNotificationOnStart => true;

    public override void Initialize() { }

    /// <summary>
    /// Only passes on what SetNotify has stored, without working out any state from the game.
    /// </summary>
    public override void ValidateNotifications() => UpdateNotifications();
}
