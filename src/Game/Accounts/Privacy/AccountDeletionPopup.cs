using Engine;
using Foundation.Ui;

namespace Game.Accounts;

public sealed record AccountDeletionPopupData(Action? OnReadMoreCallback, GenericPopupData GenericPopupData, bool EnableReadMore);

/// <summary>A question or message about the deletion of the account, with a way to read more.</summary>
public sealed class AccountDeletionPopup : GenericPopup
{
    [Serialized] private Button readMoreButton = null!;

    public Task SetupAsync(AccountDeletionPopupData popupData, GenericPopupCallbacks callbacks)
    {
        readMoreButton.RemoveAllListeners();
        readMoreButton.Clicked += () => popupData.OnReadMoreCallback?.Invoke();
        readMoreButton.Owner.SetActive(popupData.EnableReadMore);
        return SetupAsync(popupData.GenericPopupData, callbacks);
    }
}
