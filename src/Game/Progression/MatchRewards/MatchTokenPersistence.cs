using System.Text.Encodings.Web;
using System.Text.Json;
using Engine;
using Foundation.Core;

namespace Game.Progression;

/// <summary>Keeps a player's unclaimed rewards across restarts.</summary>
public static class MatchTokenPersistence
{
    private const string Key = "MTK";

    // Tokens are Base64: their plus signs stay as they are.
    private static readonly JsonSerializerOptions Options = new() { RespectNullableAnnotations = true, Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    /// <summary>Text that cannot be read counts as none: it would keep the menu from opening.</summary>
    public static List<TokenInfo> Load(string? userId)
    {
        var stored = PersistenceService.Get(Key, null, PersistenceScope.User, userId, "");
        if (string.IsNullOrEmpty(stored)) return [];
        try
        {
            return JsonSerializer.Deserialize<List<TokenInfo?>>(stored, Options)?.OfType<TokenInfo>().ToList() ?? [];
        }
        catch (JsonException e)
        {
            Log.Exception(e, "the stored match rewards");
            return [];
        }
    }

    public static void Save(string? userId, IReadOnlyList<TokenInfo> tokens) =>
        PersistenceService.Set(Key, JsonSerializer.Serialize(tokens, Options), null, PersistenceScope.User, userId);
}
