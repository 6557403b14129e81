/*
 * Sends both line-ups, the designers' config, the side that kicks off and the tier's formation to
 * the request service. SendRequestForRound gathers the arguments and returns without waiting;
 * SendRequestForRoundAsync then only checks that the request was accepted. The config must have
 * been downloaded before, since it is null until then.
 */
using System.Globalization;
using System.Text.Json;
using Engine;
using Foundation.Core;
using Foundation.Net;
using Foundation.Ui;
using Game.Match.Board;
using Game.Match.Modes;
using Game.Match.Server;

namespace Game.Match.LevelEditor;

/// <summary>Has a round played by the request service. Its result comes over the game's connection.</summary>
public sealed class LevelEditorRoundEvaluationRequestHandler(IKickoffHandler kickoff, LevelEditorGameplayConfigManager levelEditorGameplayConfigManager) : IReadyRequestHandler
{
    public void SendRequestForRound(Dictionary<int, FieldData> localPlayerFieldData, Dictionary<int, FieldData> opponentPlayerFieldData)
    {
        // The stadium was loaded last.
        var scene = ZoSceneManager.Instance.GetActiveSceneInfo()?.Name ?? "";
        // A scene without a tier throws here, in the caller, before anything is sent; failures of
        // the sending itself end in the popup instead.
        var tier = StadiumManager.Instance.GetTierInfoEntityFromStadiumSceneName(scene) ?? throw new InvalidOperationException($"No tier is played in \"{scene}\".");
        SendRequestForRoundAsync(WebRequestServiceGenerated.GetWebRequestForRequestRoundEvaluation(
            BuildEnvironmentRouter.Instance?.Settings.TamsorelService ?? "", GetJsonForFieldData(localPlayerFieldData), GetJsonForFieldData(opponentPlayerFieldData),
            levelEditorGameplayConfigManager.LevelEditorGameplayConfig!.ToJson(), UserService.UserData?.UserId ?? "",
            kickoff.GetKickoffPlayer().ToString(CultureInfo.InvariantCulture), tier.FormationId)).Forget();
    }

    /// <summary>
    /// The incoming keys are dropped in favour of NodeIndex: an entry stored under 7 whose
    /// NodeIndex is 3 is written under "3". Two entries with the same NodeIndex make ToDictionary
    /// throw.
    /// </summary>
    public static string GetJsonForFieldData(Dictionary<int, FieldData> fieldData) => JsonSerializer.Serialize(fieldData.Values.ToDictionary(data => data.NodeIndex));

    /// <summary>Without an answer the designer can only leave: he is told.</summary>
    private static async Task SendRequestForRoundAsync(HttpRequestMessage request)
    {
        try
        {
            using var response = await ZoWebRequestServiceHelpers.Client.SendAsync(request);
            // Success ends here without reading the body, because the round's result does not come
            // with this answer.
            if (response.IsSuccessStatusCode) return;
            Log.Error($"The round was refused ({(int)response.StatusCode}): {await response.Content.ReadAsStringAsync()}");
        }
        catch (Exception e) when (e is HttpRequestException or OperationCanceledException or InvalidOperationException)
        {
            Log.Exception(e, "sending a round of the level editor");
        }
        // Reached both after a refusal and after a caught exception, so the designer sees the same
        // popup either way and the log tells them apart.
        GenericPopupUtils.EnterGenericErrorPopup().Forget();
    }
}
