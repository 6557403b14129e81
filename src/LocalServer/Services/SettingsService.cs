using System.Globalization;
using System.Text;
using Dravik.UserProto;
using LocalServer.Connections;

namespace LocalServer.Services;

/// <summary>Keeps the client's own settings, within limits.</summary>
internal sealed class SettingsService(World world)
{
    public const string Namespace = "settings", Picture = "profilePicture";

    private const string DisplayName = "displayName";
    private const int MostSettings = 20, LongestKey = 64, LongestValue = 1024, LongestName = 24;

    /// <summary>On one letter. Some languages need three.</summary>
    private const int MostMarks = 4;

    /// <summary>Fillers of Korean and the empty pattern of Braille count as letters and signs, and show nothing.</summary>
    private static readonly int[] EmptyLetters = [0x115F, 0x1160, 0x3164, 0xFFA0, 0x2800];

    public FromServer Update(Session session, FromClient message)
    {
        var record = session.Record;
        var answer = new UpdateUserSettingsResponse();
        foreach (var update in message.UpdateUserSettingsRequest.SettingsUpdates)
        {
            if (update.Ns != Namespace || update.ValueCase != KV.ValueOneofCase.String || update.Key.Length is 0 or > LongestKey) continue;
            if (update.Key == DisplayName)
            {
                if (update.String.Trim() is var name && IsReadable(name)) record.DisplayName = name;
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

    /// <summary>Others see the name, in one line: it shows something, and no letter towers over the lines around it.</summary>
    private static bool IsReadable(string name)
    {
        if (name.Length > LongestName || name.Any(char.IsControl)) return false;
        var (shows, marks) = (false, 0);
        foreach (var rune in name.EnumerateRunes())
        {
            var kind = Rune.GetUnicodeCategory(rune);
            if (kind == UnicodeCategory.Format) continue;
            marks = kind is UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark ? marks + 1 : 0;
            if (marks > MostMarks) return false;
            shows |= (Rune.IsLetterOrDigit(rune) || Rune.IsPunctuation(rune) || Rune.IsSymbol(rune)) && !EmptyLetters.Contains(rune.Value);
        }
        return shows;
    }
}
