namespace Game.Accounts;

/// <summary>What the game shows and does while an account is being deleted. A popup that is cancelled before its turn does not open.</summary>
public interface IUserAccountDeletionImplementation
{
    int GracePeriodDays { get; }
    Task ShowDeletionPopupAsync(Action deletionCallback, Action? cancelDeletionCallback, CancellationToken cancellation = default);
    Task CloseDeletionPopupAsync(CancellationToken cancellation = default);
    Task ShowCancellationPopupAsync(DateTime? forgetTime, Action cancelDeletionCallback, CancellationToken cancellation = default);
    void ShowFailedRequest();
    Task StartAccountDeletionAsync(Action cancelDeletionCallback, CancellationToken cancellation = default);
    Task CancelAccountDeletionAsync(CancellationToken cancellation = default);
    void OnAccountDeletionDeadlineSurpassed();
    Task ShowLoadingVisuals(CancellationToken cancellation = default);
    Task HideLoadingVisuals(CancellationToken cancellation = default);
}
