using Engine;
using Foundation.Core;
using Game.Accounts;

namespace Game.App;

/// <summary>Reminds each player once in a run that his account is to be deleted, and lets this device forget him when it is.</summary>
public sealed class AccountDeletionStatesListener
{
    private readonly AccountDeletion accountDeletion;
    private readonly HashSet<string?> warned = [];

    public AccountDeletionStatesListener(GdprManager gdprManager, ZoStatesManager statesManager)
    {
        accountDeletion = gdprManager.AccountDeletion;
        statesManager.AddEnterEventListener<BootstrapState>((_, _) => accountDeletion.CleanLocalUserIfAccountDeletionDeadlineSurpassed());
        statesManager.AddEnterEventListener<MainMenuState>((_, _) => Warn().Forget());
    }

    private async Task Warn()
    {
        var player = UserService.UserData?.UserId;
        if (!warned.Contains(player) && await accountDeletion.ShowAccountDeletionWarningPopupIfScheduled()) warned.Add(player);
    }
}
