using Game.Accounts;

namespace Game.Session;

/// <summary>Each session brings a new token for the consent library.</summary>
public sealed class GdprSessionListener
{
    public GdprSessionListener(GameNetworkManager gameNetworkManager, GdprManager gdprManager) =>
        gameNetworkManager.OnSessionCreated += response =>
        {
            gdprManager.SetupGdpr(response.UserId, response.GdprToken);
            gdprManager.AccountDeletion.BeginSession(response.UserId);
        };
}
