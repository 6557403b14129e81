namespace Game.Accounts;

/// <summary>What the game shows and does while an account is being deleted.</summary>
public interface IUserAccountDeletionImplementation
{
    int GracePeriodDays { get; }
    Task ShowDeletionPopupAsync(Action deletionCallback, Action? cancelDeletionCallback);
    Task CloseDeletionPopupAsync();
    Task ShowCancellationPopupAsync(DateTime? forgetTime, Action cancelDeletionCallback);
    void ShowFailedRequest();
    Task StartAccountDeletionAsync(Action cancelDeletionCallback);
    Task CancelAccountDeletionAsync();
    void OnAccountDeletionDeadlineSurpassed();
    Task ShowLoadingVisuals();
    Task HideLoadingVisuals();
}
