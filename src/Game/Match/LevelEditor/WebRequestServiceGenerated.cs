/*
 * Builds the HTTP request for playing a round: labels name the service and the action, args hold
 * the values. The address comes from the web request settings, if they implement
 * IWebRequestTamsorelSettings.
 */
using Engine;
using Foundation.Net;

namespace Game.Match.LevelEditor;

/// <summary>The requests that the request service knows.</summary>
public static class WebRequestServiceGenerated
{
    /// <summary>
    /// The parameters' names are sent as the keys of args through nameof, so renaming a parameter
    /// changes what the service receives.
    /// </summary>
    public static HttpRequestMessage GetWebRequestForRequestRoundEvaluation(
        string service, string player_1_team, string player_2_team, string config, string user_id, string kickoff_preference, int formation_id) =>
        ZoWebRequestServiceHelpers.CreateEngineWebRequest(GetTamsorelUrl(), ZoWebRequestServiceHelpers.GenerateRequestBody(new()
        {
            ["labels"] = new() { ["service"] = service, ["action"] = "round_evaluation" },
            ["args"] = new()
            {
                [nameof(player_1_team)] = player_1_team, [nameof(player_2_team)] = player_2_team, [nameof(config)] = config, [nameof(user_id)] = user_id,
                [nameof(kickoff_preference)] = kickoff_preference, [nameof(formation_id)] = formation_id,
            },
        }));

    public static string GetTamsorelUrl()
    {
        if (ZoWebRequestServiceHelpers.WebRequestSettings is IWebRequestTamsorelSettings settings) return settings.TamsorelUrl;
        Log.Error($"{ZoWebRequestServiceHelpers.WebRequestSettings.GetType().Name} should implement IWebRequestTamsorelSettings to be able to make Tamsorel Requests!");
        // Missing settings are logged and not thrown here; the caller gets an empty address.
        return "";
    }
}
