/*
 * Keeps a map from lesson tag to completion for the current player, and writes it to his settings
 * as JSON. Save and IsFTUEComplete first call FollowPlayer, which empties the map when the user id
 * has changed and fills an empty one from the profile.
 */
using System.Text.Json;
using Engine;
using Foundation.Core;
using Game.Accounts;
using Game.Session;

namespace Game.Tutorial;

/// <summary>What the player has learned. The server keeps it, as a setting of his.</summary>
public static class ZoFTUEPersistence
{
    private const string Setting = "ftue", NothingYet = "empty";

    private static readonly OrderedDictionary<string, bool> TutorialIdToCompleteStatus = [];

    /// <summary>Whose tutorials the map tells of.</summary>
    private static string? player;

    public static void Save(string tag)
    {
        FollowPlayer();
        TutorialIdToCompleteStatus[tag] = true;
        // Sends the whole map, not just the new tag, since the setting is one value.
        TutorialManager.Instance.Resolve<ProfileUserSettings>().SetUserSetting(Setting, JsonSerializer.Serialize(TutorialIdToCompleteStatus)).StoreSettingsOnServer();
    }

    public static bool IsFTUEComplete(string tag)
    {
        FollowPlayer();
        return IsLocalFTUEComplete(tag);
    }

    /// <summary>
    /// Reads the map as it stands, without checking the player or loading the profile; an unknown
    /// tag gives false.
    /// </summary>
    public static bool IsLocalFTUEComplete(string tag) => TutorialIdToCompleteStatus.GetValueOrDefault(tag);

    public static void InitialiseFTUEFromProfile()
    {
        if (!TutorialManager.Instance.Resolve<ProfileManager>().LocalUserProfileManager.TryGetField<FTUEField>(out var field)) return;
        if (string.IsNullOrEmpty(field!.Value) || field.Value == NothingYet) return;
        try
        {
            // Parsed before the map is cleared, so unreadable text leaves the entries as they
            // were.
            if (JsonSerializer.Deserialize<OrderedDictionary<string, bool>>(field.Value) is not { } stored) return;
            TutorialIdToCompleteStatus.Clear();
            foreach (var (tag, complete) in stored) TutorialIdToCompleteStatus[tag] = complete;
        }
        catch (JsonException e)
        {
            Log.Warning($"What the player has learned cannot be read, so he begins anew: setting \"{Setting}\": {e.Message}");
        }
    }

    private static void FollowPlayer()
    {
        var current = UserService.UserData?.UserId;
        if (current != player) TutorialIdToCompleteStatus.Clear();
        player = current;
        // An empty map asks again on each call, so a profile field that comes late is still picked
        // up.
        if (TutorialIdToCompleteStatus.Count == 0) InitialiseFTUEFromProfile();
    }
}
