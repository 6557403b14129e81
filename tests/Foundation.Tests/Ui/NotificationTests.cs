/*
 * Checks how a notification on one type lights the badges of the types that contain it. The
 * constructor gives a small manager a chain in which home contains deck and deck contains the
 * footballer upgrade. Badge makes an icon whose active state tells whether its type is lit. The
 * tests then report, disable, enable and clear types on the manager and read the icons.
 */
using Engine;
using Foundation.Ui;
using static Foundation.Ui.InGameNotificationType;

namespace Foundation.Tests.Ui;

public sealed class NotificationTests : IDisposable
{
    private readonly GameLoop loop = new();
    private readonly Manager manager;

    /// <summary>
    /// The second argument of each entry is a type inside the first, so a report on the innermost
    /// one travels up to the root, home.
    /// </summary>
    public NotificationTests() => manager = new SceneObject("notifications").AddComponent<Manager>()
        .With("rootNotificationTypes", new[] { HomeNotification })
        .With("inGameNotifications", new List<InGameNotificationInfo>
        {
            new(HomeNotification, DeckNotification), new(DeckNotification, FootballerUpgradeNotification), new(FootballerUpgradeNotification),
        });

    public void Dispose() => loop.Dispose();

    /// <summary>
    /// Fills in the abstract parts with as little as possible. Validating only works out the state
    /// again from what has been reported.
    /// </summary>
    private sealed class Manager : InGameNotificationManager
    {
        protected override bool UpdateNotificationOnStart => true;
        public override void Initialize() { }
        public override void ValidateNotifications() => UpdateNotifications();
    }

    /// <summary>
    /// The button stays inactive until its type and icon are set, since the component looks for
    /// them when it becomes active. The icon is an object of its own, so its ActiveSelf shows only
    /// what the component did.
    /// </summary>
    private SceneObject Badge(InGameNotificationType type)
    {
        var icon = new SceneObject("icon");
        new SceneObject("button", active: false).AddComponent<InGameNotificationSingleComponent>()
            .With("notificationType", type).With("notificationIcon", icon).Owner.SetActive(true);
        return icon;
    }

    [Fact]
    public void ABadgeInsideLightsTheOnesAroundIt()
    {
        var (home, deck, upgrade) = (Badge(HomeNotification), Badge(DeckNotification), Badge(FootballerUpgradeNotification));
        Assert.Equal((false, false, false), Lit());
        manager.SetNotify(FootballerUpgradeNotification, true, "2");
        Assert.Equal((true, true, true), Lit());
        // The text travels up the chain with the state: home shows the "2" that was reported for
        // the upgrade.
        Assert.Equal("2", manager.GetNotification(HomeNotification)!.Text);

        // Disabling the middle type cuts the chain. The upgrade stays lit, but neither deck nor
        // home learns of it, and home's text is empty again.
        manager.DisableNotification(DeckNotification);
        Assert.Equal((false, false, true), Lit());
        Assert.Equal("", manager.GetNotification(HomeNotification)!.Text);

        // Nothing is reported anew here, so the manager must have kept the upgrade's state.
        manager.EnableNotification(DeckNotification);
        Assert.Equal((true, true, true), Lit());
        // Clearing forgets the reports, and the badges go dark once the state is worked out again.
        manager.ClearCachedInfo();
        manager.ValidateNotifications();
        Assert.Equal((false, false, false), Lit());

        (bool, bool, bool) Lit() => (home.ActiveSelf, deck.ActiveSelf, upgrade.ActiveSelf);
    }

    [Fact]
    public void ADisabledTypeRemembersThatItReported()
    {
        manager.SetNotify(FootballerUpgradeNotification, true, null);
        manager.DisableNotification(FootballerUpgradeNotification);
        // While the type is disabled this report has no effect, so enabling it brings back the
        // earlier true.
        manager.SetNotify(FootballerUpgradeNotification, false, null);
        manager.EnableNotification(FootballerUpgradeNotification);
        // The badge is made only now, so it has to fetch the current state itself when it becomes
        // active.
        Assert.True(Badge(FootballerUpgradeNotification).ActiveSelf);
    }

    [Fact]
    public void ABadgeGoesWhenItsButtonIsClicked()
    {
        var icon = Badge(FootballerUpgradeNotification);
        manager.SetNotify(FootballerUpgradeNotification, true, null);
        var button = new SceneObject("button", active: false).AddComponent<ClickAction>().Owner;
        button.AddComponent<InGameNotificationAdapter>().With("notificationType", FootballerUpgradeNotification);
        button.SetActive(true);
        Assert.True(icon.ActiveSelf);
        // The adapter clears the notification of its type on the click, and the manager then turns
        // off the icon, which belongs to a different button.
        button.GetComponent<Button>()!.Click();
        Assert.False(icon.ActiveSelf);
    }
}
