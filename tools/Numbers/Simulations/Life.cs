using Rules;
using Rules.Economy;
using Rules.Tables;

namespace Numbers.Simulations;

public sealed record Day(int Footballers, double DeckLevel, int Upgrades, long Coins, int Won, int Played);

/// <summary>The days of one player, who spends as a sensible one does.</summary>
public sealed class Life
{
    // Measured with the rules of the match: how many matches are drawn, and what one level more decides.
    private const double MinutesPerMatch = 3.5, Drawn = 0.22, PerLevel = 0.36;

    /// <summary>What the strength of a bot is worth, in levels.</summary>
    private const double BeginnerLevels = -3.4, ExpertLevels = 0.45;

    private static readonly DateTimeOffset Birth = new(2026, 1, 1, 0, 0, 0, TimeSpan.Zero);
    private static readonly Dictionary<string, double> RarityInLevels = new() { ["common"] = 0, ["rare"] = 0.8, ["epic"] = 1.6, ["legendary"] = 2.4 };

    private readonly EconomyData data;
    private readonly IReadOnlyDictionary<string, FootballerInfoEntity> footballers;
    private readonly Player player;
    private readonly Dice dice;
    private readonly Account account;
    private int upgrades;
    private int defeatsInARow;

    public Life(EconomyData data, IReadOnlyDictionary<string, FootballerInfoEntity> footballers, Player player, ulong seed, int days)
    {
        (this.data, this.footballers, this.player, dice) = (data, footballers, player, new Dice(seed));
        account = Account.Create(data, dice, Birth);
        Reached = [.. Enumerable.Repeat(days + 1, data.Stadiums.Count)];
        account.Perform("ftue_match02_reward");
        for (var day = 1; day <= days; day++) Live(day);
    }

    public List<Day> Days { get; } = [];

    /// <summary>The day on which each stadium was reached; one after the last for those that were not.</summary>
    public int[] Reached { get; }

    public int Upgrades => upgrades;

    private IEnumerable<string> Owned => footballers.Keys.Where(key => account[key, EconomyData.Level] > 0);

    private void Live(int day)
    {
        var (before, won, played) = (upgrades, 0, 0);
        if (player.Pays && day == 1) account.Perform("kickoff_bundle", isPaid: true);
        if (player.Pays && day % 30 == 10) account.Perform("bag_of_cash", isPaid: true);
        for (var session = 0; session < player.Sessions; session++)
        {
            var now = Birth.AddDays(day - 1 + (double)session / (player.Sessions + 1));
            account.SignIn(now);
            account.Perform("daily_gift");
            Spend();
            // What does not fill a match is played on other days.
            var matches = player.Minutes / MinutesPerMatch / player.Sessions;
            for (var left = (int)matches + (dice.Chance(matches % 1) ? 1 : 0); left > 0; left--)
            {
                now = now.AddMinutes(MinutesPerMatch);
                var result = DrawResult();
                account.FinishMatch(result, now);
                defeatsInARow = result == MatchResult.Lost ? defeatsInARow + 1 : 0;
                played++;
                if (result == MatchResult.Won) won++;
                Spend();
            }
        }
        for (var stadium = 0; stadium < Reached.Length; stadium++)
            if (account.State.BestTrophies >= data.Stadiums[stadium].Trophies) Reached[stadium] = Math.Min(Reached[stadium], day);
        Days.Add(new Day(Owned.Count(), Deck().Average(key => account[key, EconomyData.Level]), upgrades - before, account[EconomyData.Coin, EconomyData.Amount], won, played));
    }

    /// <summary>The best keeper and the best ten of the field.</summary>
    private IReadOnlyList<string> Deck()
    {
        var ranked = Owned.OrderByDescending(key => account[key, EconomyData.Level] + RarityInLevels[footballers[key].Rarity]).ToArray();
        return [.. ranked.Where(IsKeeper).Take(1), .. ranked.Where(key => !IsKeeper(key)).Take(10)];
    }

    private bool IsKeeper(string key) => footballers[key].Type == "goalkeeper";

    private MatchResult DrawResult()
    {
        var trophies = account.State.Trophies;
        var bot = Rules.Matches.Opponents.ChooseStrength(data.StadiumAt(trophies) + 1, defeatsInARow, dice);
        var botLevels = bot == Rules.Matches.BotStrength.Beginner ? BeginnerLevels : bot == Rules.Matches.BotStrength.Expert ? ExpertLevels : 0;
        var ahead = Deck().Average(key => account[key, EconomyData.Level]) + player.Skill - data.OpponentLevelAt(trophies) - botLevels;
        var chance = (1 - Drawn) / (1 + Math.Exp(-PerLevel * ahead));
        var draw = dice.Unit();
        return draw < chance ? MatchResult.Won : draw < chance + Drawn ? MatchResult.Drawn : MatchResult.Lost;
    }

    /// <summary>Takes what the roads give, opens packs, upgrades the deck first, and buys packs from what is left.</summary>
    private void Spend()
    {
        do Collect();
        while (BuyNext());
    }

    private void Collect()
    {
        while (account.OpenPrizes.FirstOrDefault() is { } prize)
        {
            account.ClaimPrize(prize.TierId);
            account.RestartPrizeRoad();
        }
        foreach (var milestone in account.OpenMilestones.ToArray()) account.ClaimMilestone(milestone.Points);
        foreach (var pack in account.State.Wallet.Where(product => data.Packs.Find(product.Key) is not null && account[product.Key, EconomyData.Amount] > 0).Select(product => product.Key).ToArray())
            while (account.OpenPack(pack) is not null) { }
        // The game asks for this when the deck is opened.
        foreach (var key in footballers.Keys.Where(key => account[key, EconomyData.Level] == 0 && account[key, EconomyData.Cards] > 0))
            account.Perform(EconomyData.UnlockOf(key));
    }

    private bool BuyNext()
    {
        var deck = Deck().ToHashSet();
        var ready = ReadyForUpgrade().OrderBy(next => !deck.Contains(next.Key)).ThenBy(next => next.Coins).ToArray();
        var coins = account[EconomyData.Coin, EconomyData.Amount];
        // For the bench only small upgrades, while coins for the deck are still coming in.
        var chosen = ready.FirstOrDefault(next => next.Coins <= coins && (next.Key == ready[0].Key || next.Coins * 3 <= ready[0].Coins || !deck.Contains(ready[0].Key)));
        if (chosen.Key is not null && account.Upgrade(chosen.Key) == TradeOutcome.Done)
        {
            upgrades++;
            return true;
        }
        var stadium = data.StadiumAt(account.State.BestTrophies) + 1;
        return ready.Length >= 3
            ? Buys("handful_of_coins")
            : ready.Length == 0 && Buys($"street_pack_{stadium}") || Buys($"city_pack_{stadium}");
    }

    private bool Buys(string offer) => account.Perform(offer) == TradeOutcome.Done;

    /// <summary>Footballers who have the cards for their next level, and the coins that it costs.</summary>
    private IEnumerable<(string Key, long Coins)> ReadyForUpgrade()
    {
        foreach (var key in Owned)
        {
            var level = (int)account[key, EconomyData.Level];
            if (level == data.Packs.Footballers[key].HighestLevel) continue;
            var cost = data.FindTrade(EconomyData.UpgradeOf(key, level + 1))!.Cost;
            if (cost.All(value => value.Property != EconomyData.Cards || account[key, EconomyData.Cards] >= value.Value))
                yield return (key, cost.First(value => value.Product == EconomyData.Coin).Value);
        }
    }
}
