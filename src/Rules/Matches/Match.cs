using Rules.Tables;

namespace Rules.Matches;

/// <summary>A whole match between two players, as the server runs it. The caller carries messages and clocks.</summary>
public sealed class Match
{
    private const int HandSize = 3;

    private readonly Dice dice;

    /// <param name="data">The tables.</param>
    /// <param name="tier">The players' stadium.</param>
    /// <param name="one">The squad of player 1.</param>
    /// <param name="two">The squad of player 2.</param>
    /// <param name="seed">Replays the match when the requests are the same, too.</param>
    /// <param name="tuning">The usual constants when null.</param>
    public Match(MatchData data, TierInfoEntity tier, Squad one, Squad two, ulong seed, Tuning? tuning = null)
    {
        (Data, Tier, Pitch, Tuning, dice) = (data, tier, data.PitchOf(tier), tuning ?? new Tuning(), new Dice(seed));
        Players = [CreatePlayer(1, one), CreatePlayer(2, two)];
        KickoffPlayer = 1 + dice.Below(2);
    }

    public MatchData Data { get; }
    public TierInfoEntity Tier { get; }
    public Pitch Pitch { get; }
    public Tuning Tuning { get; }
    public IReadOnlyList<MatchPlayer> Players { get; }

    /// <summary>Counted from 1; 0 before the first.</summary>
    public int Round { get; private set; }

    /// <summary>The player whose side begins the round.</summary>
    public int KickoffPlayer { get; private set; }

    /// <summary>The last round is played, or nobody can catch up any more.</summary>
    public bool IsOver { get; private set; }

    public MatchPlayer OpponentOf(MatchPlayer player) => Players[2 - player.Id];

    /// <summary>Brings energy, re-rolls and a new hand. The pitch stays as it was.</summary>
    public void StartRound()
    {
        Round++;
        foreach (var player in Players)
        {
            player.Energy += Data.EnergyOf(Round) + (player.Goals < OpponentOf(player).Goals ? Tuning.TrailingEnergy : 0);
            player.Rerolls = Data.Settings.MaxRerollsPerRound;
            player.Ready = false;
            Deal(player);
        }
    }

    /// <summary>Places a card on an empty node, or merges it into the same footballer.</summary>
    public Refusal Place(MatchPlayer player, int footballer, int node)
    {
        if (player.Ready) return Refusal.AlreadyReady;
        if (!player.Hand.Contains(footballer)) return Refusal.NotInHand;
        if (!Pitch.IsField(node)) return Refusal.UnknownPosition;
        var info = Data.Footballers[footballer];
        if (info.EnergyCost > player.Energy) return Refusal.NotEnoughEnergy;
        if (player.Field[node] is { } there)
        {
            if (there.FootballerId != footballer) return Refusal.OccupiedPosition;
            if (there.Stars >= info.MaxStars) return Refusal.MaxStars;
            player.Put(node, there with { Stars = there.Stars + 1 });
        }
        else
        {
            if (player.Footballers.Any(placed => placed.FootballerId == footballer)) return Refusal.DuplicateFootballer;
            player.Put(node, new Placed(footballer, player.LevelOf(footballer), 0, node));
        }
        player.Energy -= info.EnergyCost;
        player.Hand.Remove(footballer);
        player.Cards.Remove(footballer);
        return Refusal.None;
    }

    /// <summary>Moves a footballer; one who stands on the target takes his place.</summary>
    public Refusal Move(MatchPlayer player, int footballer, int from, int to)
    {
        if (player.Ready) return Refusal.AlreadyReady;
        if (!Pitch.IsField(from) || !Pitch.IsField(to)) return Refusal.UnknownPosition;
        if (player.Field[from]?.FootballerId != footballer) return Refusal.NotInPosition;
        if (from == to) return Refusal.AlreadyInPosition;
        var other = player.Field[to];
        player.Put(to, player.Field[from]);
        player.Put(from, other);
        return Refusal.None;
    }

    /// <summary>Takes a footballer off the pitch for a part of his energy. His cards do not come back.</summary>
    public Refusal Sell(MatchPlayer player, int footballer, int node)
    {
        if (player.Ready) return Refusal.AlreadyReady;
        if (!Pitch.IsField(node)) return Refusal.UnknownPosition;
        if (player.Field[node] is not { } there || there.FootballerId != footballer) return Refusal.NotInPosition;
        player.Energy += RefundOf(there);
        player.Put(node, null);
        return Refusal.None;
    }

    public int RefundOf(Placed placed) => Data.Settings.RefundOf(placed.Stars, Data.Footballers[placed.FootballerId].EnergyCost);

    /// <summary>Deals a new hand.</summary>
    public Refusal Reroll(MatchPlayer player)
    {
        if (player.Ready) return Refusal.AlreadyReady;
        if (player.Rerolls == 0) return Refusal.NotEnoughRerolls;
        if (player.Energy < Data.Settings.RerollEnergyCost) return Refusal.NotEnoughEnergy;
        player.Rerolls--;
        player.Energy -= Data.Settings.RerollEnergyCost;
        Deal(player);
        return Refusal.None;
    }

    /// <summary>Ends the preparation: plays the round, counts the goal and decides the next kickoff.</summary>
    public RoundOutcome Resolve()
    {
        var resolver = new RoundResolver(Data, Pitch, Tuning, new Dice(dice.Next()));
        var outcome = resolver.Resolve(Players[0].Side, Players[1].Side, KickoffPlayer);
        if (outcome.Scorer > 0) Players[outcome.Scorer - 1].Goals++;
        IsOver = Round == Tier.NumberOfRounds || Math.Abs(Players[0].Goals - Players[1].Goals) > Tier.NumberOfRounds - Round;
        var last = outcome.Events[^1];
        KickoffPlayer = last.Kind == EventKind.Shoot ? 3 - last.Attacker : 3 - KickoffPlayer;
        return outcome;
    }

    private MatchPlayer CreatePlayer(int id, Squad squad) => new(id, squad, Pitch.NodeCount, Tuning.CopiesPerFootballer);

    /// <summary>Never a footballer who has all his stars; in the first round cheap ones only.</summary>
    private void Deal(MatchPlayer player)
    {
        player.Hand.Clear();
        var left = player.Cards.Where(id => !player.Footballers.Any(placed => placed.FootballerId == id && placed.Stars == Data.Footballers[id].MaxStars)).ToList();
        if (Round == 1)
        {
            var cheap = left.Where(id => Data.Footballers[id].EnergyCost <= Tuning.FirstRoundMaxCost).ToList();
            if (cheap.Count >= HandSize) left = cheap;
        }
        for (var i = 0; i < HandSize && left.Count > 0; i++)
        {
            var card = dice.Pick(left);
            player.Hand.Add(card);
            left.Remove(card);
        }
    }
}
