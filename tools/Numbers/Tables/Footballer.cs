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
    private static readonly JsonSerializerOptions Options = new(JsonSerializerOptions.Web) { UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow };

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
}
