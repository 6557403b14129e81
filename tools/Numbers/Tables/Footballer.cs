using System.Text.Json;
using System.Text.Json.Serialization;

namespace Numbers.Tables;

/// <summary>A footballer as footballers.json describes him.</summary>
/// <param name="Key">The name of his product, his portrait and his transactions: lower-case letters only.</param>
/// <param name="Stadium">From which on packs hold him, counted from 1.</param>
/// <param name="Style">Which powers he leans on; see <see cref="FootballerTables"/>.</param>
/// <param name="Tuning">Multiplies all his powers, to make up for what simulated matches show.</param>
/// <param name="Block">Of goalkeepers: the block power at level 1.</param>
/// <param name="Growth">Of goalkeepers: what each level adds to it, as a part.</param>
public sealed record Footballer(
    int Id,
    string Key,
    string Name,
    string Country,
    string Position,
    string Rarity,
    int Cost,
    int MaxStars,
    int Stadium,
    string Style = "even",
    double Tuning = 1,
    double Block = 0,
    double Growth = 0)
{
    private static readonly JsonSerializerOptions Options = new(JsonSerializerOptions.Web)
    {
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
        RespectNullableAnnotations = true,
        RespectRequiredConstructorParameters = true,
    };

    /// <exception cref="FormatException">Tells the line that cannot be read.</exception>
    public static IReadOnlyList<Footballer> LoadAll()
    {
        try
        {
            return JsonSerializer.Deserialize<Footballer[]>(File.ReadAllText(Project.Footballers), Options)!;
        }
        catch (JsonException e)
        {
            throw new FormatException($"footballers.json({e.LineNumber + 1}): {e.Message}", e);
        }
    }

    /// <exception cref="FormatException">Nobody has the key.</exception>
    public static Footballer Find(IReadOnlyList<Footballer> squad, string key) =>
        squad.FirstOrDefault(footballer => footballer.Key == key)
        ?? throw new FormatException($"footballers.json: nobody has the key \"{key}\". The first deck or the trophy road has such a footballer.");

    /// <summary>What one of his fields stands for.</summary>
    /// <exception cref="FormatException">It is none of those that are known.</exception>
    public T Choose<TKey, T>(IReadOnlyDictionary<TKey, T> known, TKey field) where TKey : notnull =>
        known.TryGetValue(field, out var value)
            ? value
            : throw new FormatException($"footballers.json: {Name} has \"{field}\" where these are known: {string.Join(", ", known.Keys)}.");
}
