using Dravik.UserProto;
using Engine;
using Foundation.Core;

namespace Game.Session;

/// <summary>Collects changes of the player's settings on the server and sends them together.</summary>
public sealed class ProfileUserSettings(GameNetworkManager gameNetworkManager)
{
    private readonly OrderedDictionary<string, string> userSettingsChanges = [];

    /// <summary>Of several requests the last one's values: they fail in the order in which they were sent.</summary>
    private readonly PerPlayer<OrderedDictionary<string, string>> unanswered = new(static () => []);

    public ProfileUserSettings SetUserSetting(string settingId, string value)
    {
        userSettingsChanges[settingId] = value;
        return this;
    }

    /// <summary>Returns at once. What the server did not answer goes again with the next store.</summary>
    public void StoreSettingsOnServer() => SendAsync().Forget();

    private async Task SendAsync()
    {
        var own = unanswered.Value;
        foreach (var (id, value) in own) userSettingsChanges.TryAdd(id, value);
        own.Clear();
        var sent = userSettingsChanges.ToArray();
        userSettingsChanges.Clear();
        var updates = sent.Select(change => new KV { Ns = "settings", Key = change.Key, String = change.Value });
        if (await gameNetworkManager.SendUpdateUserSettingsRequest([.. updates])) return;
        foreach (var (id, value) in sent) own[id] = value;
    }
}
