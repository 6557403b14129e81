/*
 * Sends measurements of server answers, start-up states and sessions to the Datadog reporter for
 * as long as the component lives. Construct hands over the services and has to run before
 * OnCreated, which reads them. OnCreated subscribes to server requests itself and leaves states
 * and sessions to two listeners, which subscribe in their constructors; OnDestroyed detaches all
 * three.
 */
using Foundation.Analytics;
using Foundation.Core;
using Foundation.Net;
using Game.Accounts;
using Game.Session;

namespace Game.App;

/// <summary>The game's own metrics: answers of the server, times to the start-up's states, sessions.</summary>
public sealed class ClientDatadogManager : DatadogManager
{
    private ZelmoraRequestService requestService = null!;
    private ProfileManager profileManager = null!;
    private ZoStatesManager statesManager = null!;
    private GameNetworkManager networkManager = null!;
    private DatadogStatesListener? datadogStatesListener;
    private DatadogSessionListener? datadogSessionListener;

    public void Construct(
        ZelmoraRequestService requestService, ProfileManager profileManager, ZoStatesManager statesManager, GameNetworkManager networkManager)
    {
        this.requestService = requestService;
        this.profileManager = profileManager;
        this.statesManager = statesManager;
        this.networkManager = networkManager;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        // Without a reporter nothing is subscribed and both listeners stay null. OnDestroyed
        // therefore calls them with ?. and may remove a handler that was never added, which does
        // nothing.
        if (Datadog is not { } datadog) return;
        requestService.OnServerRequest += OnServerRequest;
        datadogStatesListener = new DatadogStatesListener(datadog, statesManager);
        datadogSessionListener = new DatadogSessionListener(datadog, networkManager);
    }

    protected override void OnDestroyed()
    {
        requestService.OnServerRequest -= OnServerRequest;
        datadogStatesListener?.StopListening();
        datadogSessionListener?.StopListening();
        base.OnDestroyed();
    }

    private void OnServerRequest(ServerRequestEvent request)
    {
        // The tag is filled in any case: a profile without the field and one with an empty code
        // both give "unknown".
        var country = profileManager.LocalUserProfileManager.TryGetField<CountryCodeField>(out var field) && field!.Value is { Length: > 0 } known ? known : "unknown";
        Measure("server_response_time", request.Time,
            [Tag("type", request.Name), Tag("result", request.Result), Tag("country", country)]);
    }
}
