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

    /// <exception cref="FormatException">Tells the line that cannot be read, or who has the id or key of another one.</exception>
    public static IReadOnlyList<Footballer> LoadAll()
    {
        try
        {
            var squad = JsonSerializer.Deserialize<Footballer[]>(File.ReadAllText(Project.Footballers), Options)!;
            RefuseTwins(squad, footballer => footballer.Id);
            RefuseTwins(squad, footballer => footballer.Key);
            return squad;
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

    private static void RefuseTwins<T>(Footballer[] squad, Func<Footballer, T> mark)
    {
        if (squad.GroupBy(mark).FirstOrDefault(twins => twins.Count() > 1) is { } twins)
            throw new FormatException($"footballers.json: \"{twins.Key}\" stands for {string.Join(" and ", twins.Select(footballer => footballer.Name))}.");
    }
}
