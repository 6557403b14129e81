/*
 * Brings up content, configuration and language in that order, then fills the static service
 * holders and goes on to TNextState. States that use those holders must come after this one,
 * because they are set only at its end. With a remote wallet backend it also ties the wallet to
 * the server connection in both directions: incoming messages go to the receiver, outgoing bytes
 * are wrapped and sent.
 */
using Dravik.UserProto;
using Engine;
using Foundation.Config;
using Foundation.Core;
using Foundation.Economy;
using Foundation.Net;
using Foundation.StartUp;
using Game.Session;
using Google.Protobuf;

namespace Game.App;

/// <summary>The first state: prepares everything that must exist before a screen: content, tables, language, and the wallet's way to the server.</summary>
public sealed class FoundationInitializingState<TNextState>(
    ZoStatesManager statesManager, ZoAssetCatalogManager zoAssetCatalogManager, DravikComm dravikComm, GameNetworkManager networkManager, IUserService userService,
    IWyxDataModelEntityProvider wyxDataModelEntityProvider, IWallet wallet, IWyxService wyxService, IWyxServiceBackend wyxServiceBackend, IInAppPurchasesService inAppPurchasesService,
    WyxMessageReceiver wyxMessageReceiver, IFoundationCustomizer customizer, IFoundationLocalization localization) : ZoState(statesManager)
    where TNextState : ZoState
{
    public override async Task OnStateEnter()
    {
        // The default customizer's loader reads from a catalog, so the catalogs come first.
        await zoAssetCatalogManager.InitializeAsync();
        ConfigurationService.Setup(customizer.CreateConfigLoader());
        ABTestService.RegisterConfigurationABTestPlugin();
        await PreloadConfiguration();
        await localization.InitializeAsync(null);

        UserService.Implementation = userService;
        WyxDataModelEntityProvider.Implementation = wyxDataModelEntityProvider;
        Wallet.Implementation = wallet;
        InAppPurchasesService.Implementation = inAppPurchasesService;
        WyxService.Implementation = wyxService;
        // A backend that is not remote gets no wiring to the connection, and the state simply goes
        // on.
        if (wyxServiceBackend is IWyxServiceRemoteBackend backend) ConnectWallet(backend);
        GoOnTo<TNextState>();
    }

    /// <summary>
    /// A failed preload does not stop the start by itself: it is logged, the last configuration
    /// that worked is restored, and the language follows as usual. Only a failure while restoring
    /// leaves this method.
    /// </summary>
    private async Task PreloadConfiguration()
    {
        try
        {
            await ConfigurationService.PreloadAllAsync();
        }
        catch (Exception e)
        {
            Log.Error($"Failed to load configuration with catalog content version {ZoAssetCatalog.CurrentContentVersion}! \n Exception : {e}");
            await ZoAssetCatalogManager.RestoreLastConfigurationAppliedSuccessfully(e);
        }
    }

    private void ConnectWallet(IWyxServiceRemoteBackend backend)
    {
        dravikComm.AddMessageListener<WYX>((message, id) => wyxMessageReceiver.TryReceiveMessage(message.WyxOpaqueData, message, out _, id));
        dravikComm.AddMessageListener<CreateSessionResponse>((message, id) => wyxMessageReceiver.TryReceiveMessage(message.WyxOpaqueData, message, out _, id));
        // 0 for what did not go out: nobody would answer it.
        backend.SendMessageCallback = (bytes, context) =>
        {
            // A message sent with id 7 returns 7; a null result or FailedToSend returns 0.
            var sent = dravikComm.SendMessage(new WYX { WyxOpaqueData = ByteString.CopyFrom(bytes) }, context);
            return sent is { SendStatus: not SendOperation.Status.FailedToSend } ? sent.AssignedId : 0;
        };
        // Not at once: answers that came before the end still stand in the queue.
        networkManager.OnCommClosed += _ => EngineThreadDispatcher.Invoke(backend.AbandonRequests, false);
    }
}
