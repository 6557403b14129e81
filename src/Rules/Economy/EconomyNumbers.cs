using System.Text.Json;
using System.Text.Json.Serialization;

namespace Rules.Economy;

/// <summary>Numbers that only the server needs. docs/economy.md explains them.</summary>
/// <param name="Match">What matches pay.</param>
/// <param name="BankRefillMinutes">Minutes until the points bank gets its next points.</param>
/// <param name="ExperiencePerUpgradeLevel">Experience for an upgrade, for each level reached.</param>
/// <param name="Packs">How packs are filled.</param>
/// <param name="DuplicateCoins">Coins for a card that no upgrade needs any more, by rarity.</param>
/// <param name="OpponentLevels">Level of the opponents' footballers where each stadium begins, and at the end of the trophy road.</param>
public sealed record EconomyNumbers(
    EconomyNumbers.MatchNumbers Match,
    int BankRefillMinutes,
    int ExperiencePerUpgradeLevel,
    EconomyNumbers.PackNumbers Packs,
    IReadOnlyDictionary<string, int> DuplicateCoins,
    IReadOnlyList<double> OpponentLevels)
{
    /// <exception cref="InvalidDataException">The file is broken.</exception>
    public static EconomyNumbers Load(string file) => Json.Read(file, content => JsonSerializer.Deserialize(content, EconomyJson.Default.EconomyNumbers));

    /// <param name="Points">What the points bank can pay of them.</param>
    /// <param name="LeastPoints">Paid even when it is empty.</param>
    public sealed record Pay(int Coins, int Trophies, int Points, int LeastPoints, int Experience);

    /// <param name="Win">For a match won.</param>
    /// <param name="Draw">For a draw.</param>
    /// <param name="Loss">For a match lost, before trophies are taken.</param>
    /// <param name="CoinsPerStadiumPercent">More coins with each stadium after the first.</param>
    /// <param name="TrophiesLostPerStadium">Taken for a defeat, for each stadium after the first.</param>
    /// <param name="TrophiesLostAtMost">The limit of that.</param>
    /// <param name="EmptyBankCoinsPercent">The part that is paid when the points bank is empty.</param>
    /// <param name="EmptyBankTrophiesPercent">The same for trophies, won or lost.</param>
    public sealed record MatchNumbers(
        Pay Win,
        Pay Draw,
        Pay Loss,
        int CoinsPerStadiumPercent,
        int TrophiesLostPerStadium,
        int TrophiesLostAtMost,
        int EmptyBankCoinsPercent,
        int EmptyBankTrophiesPercent);

    /// <param name="PerThousandCards">Cards of the rarer kinds in a thousand; the rest is common.</param>
    /// <param name="CardsTogether">So many cards bring another footballer into the pack, by rarity.</param>
    /// <param name="MostFootballers">The most different footballers of a rarity in a pack.</param>
    public sealed record PackNumbers(
        IReadOnlyDictionary<string, int> PerThousandCards,
        IReadOnlyDictionary<string, int> CardsTogether,
        IReadOnlyDictionary<string, int> MostFootballers);
}

[JsonSourceGenerationOptions(JsonSerializerDefaults.Web)]
[JsonSerializable(typeof(EconomyNumbers))]
internal sealed partial class EconomyJson : JsonSerializerContext;
