using Dravik.UserProto;
using LocalServer.Connections;

namespace LocalServer.Services;

/// <summary>Keeps the client's own settings, within limits.</summary>
internal sealed class SettingsService(World world)
{
    public const string Namespace = "settings", Picture = "profilePicture";

    private const string DisplayName = "displayName";
    private const int MostSettings = 20, LongestKey = 64, LongestValue = 1024, LongestName = 24;

    public FromServer Update(Session session, FromClient message)
    {
        var record = session.Record;
        var answer = new UpdateUserSettingsResponse();
        foreach (var update in message.UpdateUserSettingsRequest.SettingsUpdates)
        {
            if (update.Ns != Namespace || update.ValueCase != KV.ValueOneofCase.String || update.Key.Length is 0 or > LongestKey) continue;
            if (update.Key == DisplayName)
            {
                // Others see it, in one line.
                if (update.String.Trim() is { Length: > 0 and <= LongestName } name && !name.Any(char.IsControl)) record.DisplayName = name;
                answer.UpdatedSettings.Add(new KV { Ns = Namespace, Key = DisplayName, String = record.DisplayName });
                continue;
            }
            if (update.String.Length > LongestValue || (record.Settings.Count >= MostSettings && !record.Settings.ContainsKey(update.Key))) continue;
            record.Settings[update.Key] = update.String;
            answer.UpdatedSettings.Add(update);
        }
        world.Store.Save(record);
        return new FromServer { UpdateUserSettingsResponse = answer };
    }
}
