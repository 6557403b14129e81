using Engine;

namespace Game.Accounts;

/// <summary>Lets the player have his account deleted, and change his mind until the deadline.</summary>
public sealed class AccountDeletion(IUserAccountDeletionImplementation userAccountDeletionImplementation)
{
    public static readonly TimeSpan VorrelRequestTimeout = TimeSpan.FromSeconds(2);

    /// <summary>Of a deletion that was asked for in this run: the server may not report it yet.</summary>
    private DateTime? temporaryCachedDeadline;

    private string? userOfSession;

    private Task lastCancellation = Task.CompletedTask;

    public double GracePeriodDays => userAccountDeletionImplementation.GracePeriodDays;

    /// <summary>A deadline is that of one account. Who logs in after its owner is neither warned nor forgotten for it.</summary>
    public void BeginSession(string userId)
    {
        if (userOfSession == userId) return;
        if (userOfSession is not null)
        {
            temporaryCachedDeadline = null;
            AccountDeletionPersistence.DeleteDeadline();
        }
        userOfSession = userId;
        // He may have one that this device does not know of: a request that seemed to have failed can still reach the server.
        FetchForgetUserStatusAsync().Forget();
    }

    /// <summary>Asks whether to delete the account or, when that is under way, whether to keep it.</summary>
    /// <returns>True when a deletion is under way.</returns>
    public async Task<bool> ShowAccountDeletionOrCancellationPopup(bool allowDeletionRequestPopup, bool allowCancellationRequestPopup)
    {
        await userAccountDeletionImplementation.ShowLoadingVisuals();
        var deadline = await FetchForgetUserStatusAsync() ?? temporaryCachedDeadline;
        await userAccountDeletionImplementation.HideLoadingVisuals();
        if (deadline is not null)
        {
            if (allowCancellationRequestPopup) userAccountDeletionImplementation.ShowCancellationPopupAsync(deadline, CancelAccountDeletion).Forget();
        }
        else if (allowDeletionRequestPopup)
        {
            userAccountDeletionImplementation.ShowDeletionPopupAsync(StartAccountDeletion, CancelAccountDeletion).Forget();
        }
        return deadline is not null;
    }

    /// <summary>Does nothing when this device knows of no deletion.</summary>
    public async Task<bool> ShowAccountDeletionWarningPopupIfScheduled()
    {
        if (!AccountDeletionPersistence.HasDeadline()) return false;
        await ShowAccountDeletionOrCancellationPopup(false, true);
        return true;
    }

    public void StartAccountDeletion() => StartAccountDeletionAsync().Forget();

    public void CancelAccountDeletion()
    {
        // A second press asks for nothing new.
        if (!lastCancellation.IsCompleted) return;
        lastCancellation = CancelAccountDeletionAsync();
        lastCancellation.Forget();
    }

    /// <summary>When the server will delete the account; null when it will not, or has not answered in time.</summary>
    public async Task<DateTime?> FetchForgetUserStatusAsync()
    {
        var answer = TaskUtils.Timeout(new TaskCompletionSource<DateTime?>(), VorrelRequestTimeout, default);
        GDPR.ForgetStatusResponseListeners += OnAnswer;
        GDPR.FetchForgetStatus();
        var timedOut = await answer.Task.QuietCancel();
        GDPR.ForgetStatusResponseListeners -= OnAnswer;
        return timedOut ? null : await answer.Task;

        void OnAnswer(FetchForgetStatusResult result, DateTime deadline)
        {
            var isScheduled = result == FetchForgetStatusResult.ForgetScheduled;
            if (isScheduled) AccountDeletionPersistence.SaveDeadline(deadline);
            else if (temporaryCachedDeadline is null) AccountDeletionPersistence.DeleteDeadline();
            answer.TrySetResult(isScheduled ? deadline : null);
        }
    }

    public void CleanLocalUserIfAccountDeletionDeadlineSurpassed()
    {
        if (!AccountDeletionPersistence.HasSurpassedDeadline()) return;
        AccountDeletionPersistence.DeleteDeadline();
        userAccountDeletionImplementation.OnAccountDeletionDeadlineSurpassed();
    }

    private async Task StartAccountDeletionAsync()
    {
        await userAccountDeletionImplementation.CloseDeletionPopupAsync();
        var result = await Request<ForgetUserResult>(
            GDPR.ForgetUser, listener => GDPR.ForgetUserResponseListeners += listener, listener => GDPR.ForgetUserResponseListeners -= listener);
        if (result != ForgetUserResult.ForgetUserResultSuccess)
        {
            // An earlier request stands, and is still what the player wants.
            if (result != ForgetUserResult.ForgetUserResultAlreadyScheduledError) GDPR.CancelForgetUser();
            userAccountDeletionImplementation.ShowFailedRequest();
            return;
        }
        var deadline = Time.UtcNow.AddDays(GracePeriodDays);
        temporaryCachedDeadline = deadline;
        AccountDeletionPersistence.SaveDeadline(deadline);
        userAccountDeletionImplementation.StartAccountDeletionAsync(CancelAccountDeletion).Forget();
    }

    private async Task CancelAccountDeletionAsync()
    {
        var result = await Request<CancelForgetUserResult>(
            GDPR.CancelForgetUser, listener => GDPR.CancelForgetUserResponseListeners += listener, listener => GDPR.CancelForgetUserResponseListeners -= listener);
        var isUnderWay = AccountDeletionPersistence.HasDeadline();
        // Perhaps he has taken it back on another device.
        var isKept = result == CancelForgetUserResult.CancelForgetUserResultSuccess
            || (isUnderWay && result == CancelForgetUserResult.CancelForgetUserResultUserNotFoundError);
        if (!isKept)
        {
            // Who decides against a deletion before it has begun keeps his account in any case.
            if (isUnderWay) userAccountDeletionImplementation.ShowFailedRequest();
            return;
        }
        temporaryCachedDeadline = null;
        AccountDeletionPersistence.DeleteDeadline();
        userAccountDeletionImplementation.CancelAccountDeletionAsync().Forget();
    }

    /// <summary>Null when no answer came in time. A later one finds nobody.</summary>
    private static async Task<T?> Request<T>(Action request, Action<Action<T>> subscribe, Action<Action<T>> unsubscribe) where T : struct
    {
        var answer = TaskUtils.Timeout(new TaskCompletionSource<T>(), VorrelRequestTimeout, default);
        Action<T> listener = result => answer.TrySetResult(result);
        subscribe(listener);
        request();
        var timedOut = await answer.Task.QuietCancel();
        unsubscribe(listener);
        return timedOut ? null : await answer.Task;
    }
}
