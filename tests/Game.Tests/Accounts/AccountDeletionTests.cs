/*
 * Tests how a player's account deletion is requested, taken back, remembered on the device and
 * compared with the server's answer. The three native functions are replaced by delegates that
 * answer from the fields status, forget and cancel, where null means silence. Screen stands in for
 * the game's popups and notes which was shown last. The deadline lives in stored settings that
 * outlast a test, so it is deleted before and after each one.
 */
using Engine;
using Game.Accounts;

namespace Game.Tests.Accounts;

public sealed class AccountDeletionTests : IDisposable
{
    /// <summary>
    /// Lets a test store raw text under the deadline's key, including text that is no date.
    /// </summary>
    private const string StoredDeadline = "accountDeletionDeadlineKey";

    private readonly GameLoop loop = new();
    private readonly Screen screen = new();
    private readonly AccountDeletion deletion;

    // What the library answers; nothing when it stays silent.
    private FetchForgetStatusResult? status = FetchForgetStatusResult.ForgetNotScheduled;
    private ForgetUserResult? forget = ForgetUserResult.ForgetUserResultSuccess;
    private CancelForgetUserResult? cancel = CancelForgetUserResult.CancelForgetUserResultSuccess;
    /// <summary>
    /// The UTC time the server reports along with its status, three days ahead. It travels as whole
    /// Unix seconds.
    /// </summary>
    private DateTime scheduled;
    private int cancels;

    public AccountDeletionTests()
    {
        deletion = new AccountDeletion(screen);
        AccountDeletionPersistence.DeleteDeadline();
        Register("vy_vorrel_fetchForgetStatus", (Action<int, long> callback) =>
        {
            if (status is { } result) callback((int)result, new DateTimeOffset(scheduled, TimeSpan.Zero).ToUnixTimeSeconds());
        });
        Register("vy_vorrel_forgetUser", (Action<int> callback) =>
        {
            if (forget is { } result) callback((int)result);
        });
        Register("vy_vorrel_cancelForgetUser", (Action<int> callback) =>
        {
            // Counted before the answer, so a cancel that gets none counts too.
            cancels++;
            if (cancel is { } result) callback((int)result);
        });
        scheduled = Time.UtcNow.AddDays(3);
    }

    public void Dispose()
    {
        AccountDeletionPersistence.DeleteDeadline();
        loop.Dispose();
    }

    private static void Register(string function, Delegate implementation) => NativeLibraries.Register("vyservices", function, implementation);

    private string Open(bool mayDelete = true)
    {
        // Emptied first, so a popup left from an earlier step cannot pass for this one.
        screen.Shown = "";
        loop.Run(deletion.ShowAccountDeletionOrCancellationPopup(mayDelete, true));
        return screen.Shown;
    }

    /// <summary>
    /// After three seconds a request without an answer has been given up and counts as failed.
    /// </summary>
    private void WaitLongerThanARequest() => loop.Run(Wait.Seconds(3));

    [Fact]
    public void AnAccountIsDeletedAfterItsGracePeriodUnlessItsOwnerKeepsIt()
    {
        Assert.Equal("request", Open());
        deletion.StartAccountDeletion();
        loop.Step();
        Assert.Equal("started", screen.Shown);
        Assert.True(AccountDeletionPersistence.TryGetDeadline(out var deadline));
        // The deadline comes from the 30 days of grace that Screen gives, not from the server's
        // three. The tolerance of 0.01 days is about a quarter of an hour.
        Assert.Equal(30, (deadline!.Value - Time.UtcNow).TotalDays, 0.01);

        // The server is slow to tell: what was asked for in this run counts.
        Assert.Equal("ongoing", Open());
        status = null;
        Assert.Equal("ongoing", Open());
        Assert.True(AccountDeletionPersistence.HasDeadline());

        deletion.CancelAccountDeletion();
        loop.Step();
        Assert.Equal("cancelled", screen.Shown);
        Assert.False(AccountDeletionPersistence.HasDeadline());
        // The server is still silent here. With the request taken back and no deadline stored, the
        // player is offered a new deletion.
        Assert.Equal("request", Open());
    }

    [Theory]
    [InlineData(null, 1)]
    [InlineData(ForgetUserResult.ForgetUserResultUnknownError, 1)]
    // It would take back what the player has asked for before.
    [InlineData(ForgetUserResult.ForgetUserResultAlreadyScheduledError, 0)]
    public void AFailedRequestIsTakenBackUnlessAnEarlierOneStands(ForgetUserResult? result, int expected)
    {
        forget = result;
        deletion.StartAccountDeletion();
        WaitLongerThanARequest();
        // Silence or an unknown error is followed by one cancel, while an answer that a deletion
        // is already scheduled is followed by none. In each case the player sees the failure and
        // no deadline is stored.
        Assert.Equal((expected, "failed"), (cancels, screen.Shown));
        Assert.False(AccountDeletionPersistence.HasDeadline());
    }

    [Theory]
    [InlineData(false, CancelForgetUserResult.CancelForgetUserResultUserNotFoundError, "request")]
    [InlineData(false, null, "request")]
    [InlineData(true, null, "failed")]
    // Begun, or taken back, on another device.
    [InlineData(false, CancelForgetUserResult.CancelForgetUserResultSuccess, "cancelled")]
    [InlineData(true, CancelForgetUserResult.CancelForgetUserResultUserNotFoundError, "cancelled")]
    public void WhoKeepsHisAccountHearsOfAFailureOnlyWhenItIsBeingDeleted(bool isUnderWay, CancelForgetUserResult? answer, string expected)
    {
        // Leaves "request" on the screen. Where that is still expected at the end, the failed
        // cancel has shown nothing.
        Open();
        if (isUnderWay) deletion.StartAccountDeletion();
        cancel = answer;
        // If no deletion is known here, a failed cancel stays quiet, but a successful one is
        // shown. If one is under way, an unknown user means that nothing is left to cancel, and
        // silence is a failure.
        deletion.CancelAccountDeletion();
        WaitLongerThanARequest();
        Assert.Equal(expected, screen.Shown);
    }

    [Fact]
    public void TheServerKnowsBestWhetherADeletionIsUnderWay()
    {
        status = FetchForgetStatusResult.ForgetScheduled;
        // Nothing was started or stored on this device; the server's word alone shows the popup
        // and stores a deadline.
        Assert.Equal("ongoing", Open());
        Assert.True(AccountDeletionPersistence.HasDeadline());
        status = FetchForgetStatusResult.ForgetNotScheduled;
        // This deletion was not asked for in this run, so the server's answer overrules the stored
        // deadline and removes it. The first call still returns true; the second finds nothing
        // left and returns false.
        Assert.True(loop.Run(deletion.ShowAccountDeletionWarningPopupIfScheduled()));
        Assert.False(AccountDeletionPersistence.HasDeadline());
        Assert.False(loop.Run(deletion.ShowAccountDeletionWarningPopupIfScheduled()));
    }

    [Fact]
    public void WhoLogsInAfterTheOwnerKeepsHisAccount()
    {
        deletion.BeginSession("owner");
        deletion.StartAccountDeletion();
        loop.Step();
        // The same player logging in again keeps the deadline, and the request made in this run
        // still counts although the server reports none.
        deletion.BeginSession("owner");
        Assert.Equal("ongoing", Open());
        // For another player the stored deadline goes, and so does the memory of the request, or
        // the popup would be "ongoing".
        deletion.BeginSession("another");
        Assert.False(AccountDeletionPersistence.HasDeadline());
        Assert.Equal("request", Open());

        // The owner comes back, and is reminded.
        status = FetchForgetStatusResult.ForgetScheduled;
        deletion.BeginSession("owner");
        Assert.True(loop.Run(deletion.ShowAccountDeletionWarningPopupIfScheduled()));
        Assert.Equal("ongoing", screen.Shown);

        // So he is at the next start, whatever this device has kept.
        AccountDeletionPersistence.DeleteDeadline();
        // A new object stands for the next start of the game. The deadline has just been deleted,
        // so the reminder must rest on something that outlives both.
        var nextRun = new AccountDeletion(screen);
        nextRun.BeginSession("owner");
        Assert.True(loop.Run(nextRun.ShowAccountDeletionWarningPopupIfScheduled()));
    }

    [Theory]
    [InlineData("no date", false)]
    [InlineData("\"0001-01-01T00:00:00\"", false)]
    [InlineData("\"2999-01-31T10:00:00Z\"", false)]
    [InlineData("\"2025-01-31T10:00:00.5\"", true)]
    public void OnlyAPassedDeadlineForgetsThePlayer(string stored, bool isForgotten)
    {
        // Unreadable text, the default date and a date to come leave the player alone, though the
        // default date lies in the past as well. A passed date counts even without a time zone and
        // with a fraction of a second.
        StoredSettings.SetText(StoredDeadline, stored);
        deletion.CleanLocalUserIfAccountDeletionDeadlineSurpassed();
        Assert.Equal(isForgotten, screen.IsForgotten);
        // The deadline goes with the player, so it cannot strike again at the next check.
        if (isForgotten) Assert.False(AccountDeletionPersistence.HasDeadline());
    }

    /// <summary>
    /// Keeps just the last popup as a word and finishes each call at once. It does not invoke the
    /// callbacks it is given; the tests call AccountDeletion themselves, as a button would.
    /// </summary>
    private sealed class Screen : IUserAccountDeletionImplementation
    {
        public string Shown = "";
        public bool IsForgotten;

        public int GracePeriodDays => 30;

        public Task ShowDeletionPopupAsync(Action deletionCallback, Action? cancelDeletionCallback, CancellationToken cancellation = default) => Show("request");
        public Task CloseDeletionPopupAsync(CancellationToken cancellation = default) => Task.CompletedTask;
        public Task ShowCancellationPopupAsync(DateTime? forgetTime, Action cancelDeletionCallback, CancellationToken cancellation = default) => Show("ongoing");
        public void ShowFailedRequest() => Shown = "failed";
        public Task StartAccountDeletionAsync(Action cancelDeletionCallback, CancellationToken cancellation = default) => Show("started");
        public Task CancelAccountDeletionAsync(CancellationToken cancellation = default) => Show("cancelled");
        public void OnAccountDeletionDeadlineSurpassed() => IsForgotten = true;
        public Task ShowLoadingVisuals(CancellationToken cancellation = default) => Task.CompletedTask;
        public Task HideLoadingVisuals(CancellationToken cancellation = default) => Task.CompletedTask;

        private Task Show(string popup)
        {
            Shown = popup;
            return Task.CompletedTask;
        }
    }
}
