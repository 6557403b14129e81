/*
 * Shows each stage of an account deletion in one popup type, AccountDeletionPopup, with a
 * different preset and different callbacks. Every stage goes through ShowPopup, which closes the
 * popup that is open before it enters the next. The deletion itself is not requested here: the
 * callbacks handed in carry the player's decision back to the caller.
 */
using Engine;
using Foundation.Config;
using Foundation.Ui;
using Rules.Tables;

namespace Game.Accounts;

/// <summary>The popups that lead through the deletion of an account.</summary>
public sealed class UserAccountDeletionImplementation(SocialServicesManager socialServicesManager) : IUserAccountDeletionImplementation
{
    private const int UsualGracePeriodDays = 30;

    private static GenericPopupDataLoader Presets => GenericPopupDataLoader.Instance;

    /// <summary>
    /// Takes the settings entry with key 0; if the table or the entry is missing, 30 days apply.
    /// </summary>
    public int GracePeriodDays => ConfigurationService.Find<AccountDeletionSettings>()?.GetValueOrDefault(0)?.GracePeriodDays ?? UsualGracePeriodDays;

    /// <summary>
    /// Confirming only calls deletionCallback and leaves the popup open, so the caller has to close
    /// it or show the next one. Declining calls the optional cancel callback and then closes.
    /// </summary>
    public Task ShowDeletionPopupAsync(Action deletionCallback, Action? cancelDeletionCallback, CancellationToken cancellation = default) => ShowPopup(
        Presets.AccountDeletionRequestPopupData.WithNumber(GracePeriodDays),
        new GenericPopupCallbacks(deletionCallback, () =>
        {
            cancelDeletionCallback?.Invoke();
            Close().Forget();
        }, () => Close().Forget()), cancellation);

    public Task CloseDeletionPopupAsync(CancellationToken cancellation = default) => Close();

    /// <summary>
    /// The number shown is rounded up: with 2 days and 1 hour left it is 3. Without a known time
    /// the whole grace period is shown.
    /// </summary>
    public Task ShowCancellationPopupAsync(DateTime? forgetTime, Action cancelDeletionCallback, CancellationToken cancellation = default) => ShowPopup(
        Presets.AccountDeletionOngoingWarningPopupData.WithNumber(CalculateRemainingDurationInDays(forgetTime)),
        new GenericPopupCallbacks(null, cancelDeletionCallback, () => Close().Forget()), cancellation);

    /// <summary>Above the popup in which he has asked: silence would look like a yes.</summary>
    public void ShowFailedRequest() => GenericPopupUtils.EnterGenericErrorPopup(addToQueue: false).Forget();

    /// <summary>
    /// Despite its name this starts nothing on the server; it shows the confirmation with the grace
    /// period. There is no confirm callback, only one for taking the deletion back.
    /// </summary>
    public Task StartAccountDeletionAsync(Action cancelDeletionCallback, CancellationToken cancellation = default) => ShowPopup(
        Presets.AccountDeletionConfirmationPopupData.WithNumber(GracePeriodDays),
        new GenericPopupCallbacks(null, cancelDeletionCallback, () => Close().Forget()), cancellation);

    /// <summary>
    /// Only tells the player that the deletion has been cancelled. Nothing is left to decide, so
    /// both callbacks just close the popup.
    /// </summary>
    public Task CancelAccountDeletionAsync(CancellationToken cancellation = default) => ShowPopup(
        Presets.AccountDeletionCancelledPopupData, new GenericPopupCallbacks(null, () => Close().Forget(), () => Close().Forget()), cancellation,
        enableReadMore: false);

    /// <summary>This device's clock says so, and may be wrong. If the account is really gone, the server gives a new one for the guest's key.</summary>
    public void OnAccountDeletionDeadlineSurpassed() => socialServicesManager.DeleteUserData(keepsGuest: true);

    /// <summary>
    /// No loading visuals are shown here, so callers that await this go on at once.
    /// </summary>
    public Task ShowLoadingVisuals(CancellationToken cancellation = default) => Task.CompletedTask;

    public Task HideLoadingVisuals(CancellationToken cancellation = default) => Task.CompletedTask;

    /// <summary>A day that has begun counts.</summary>
    internal int CalculateRemainingDurationInDays(DateTime? forgetTime) =>
        forgetTime is { } time ? (int)Math.Ceiling((time - Time.UtcNow).TotalDays) : GracePeriodDays;

    private static async Task ShowPopup(
        GenericPopupData preset, GenericPopupCallbacks callbacks, CancellationToken cancellation, bool enableReadMore = true)
    {
        // Closing comes first because every stage shares one popup type. The token is checked
        // after that wait, so a stage cancelled meanwhile does not open, though the old popup is
        // already gone. Once opening has begun, the token has no more effect.
        await Close();
        if (cancellation.IsCancellationRequested) return;
        await GameUIManager.Instance.EnterAsyncWithParameters<AccountDeletionPopup>(
            popup => popup.SetupAsync(new AccountDeletionPopupData(OnReadMore, preset, enableReadMore), callbacks));
    }

    /// <summary>
    /// Checks that the popup is open, so closing with none open is a completed task.
    /// </summary>
    private static Task Close() =>
        GameUIManager.Instance.IsUIOpen(typeof(AccountDeletionPopup)) ? GameUIManager.Instance.ExitAsync<AccountDeletionPopup>() : Task.CompletedTask;

    private static void OnReadMore() => CompanyInfoManager.Instance.DisplayAccountDeletionInfo();
}
