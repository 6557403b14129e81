/*
 * Tests rounds, whole matches and the rules for player requests against the real tables.
 * RoundResolver is checked by replaying its events in AssertLegal, which keeps its own copy of the
 * powers and tracks who has the ball. Whole matches run through Play, where two bots prepare each
 * round before it is resolved. Randomness comes from seeded Dice, so a failure can be repeated
 * from its seed.
 */
using Rules;
using Rules.Matches;

namespace Rules.Tests;

public class MatchTests
{
    private static readonly MatchData Data = new(Content.Tables);
    private static readonly int[] FieldPlayers = [.. Data.Footballers.Keys.Where(id => Data.LineOf(id) != Line.Keeper)];

    /// <summary>How long the game shows each step.</summary>
    private static readonly Dictionary<EventKind, double> Seconds = new()
    {
        [EventKind.Kickoff] = 3, [EventKind.Conflict] = 4, [EventKind.Pass] = 4.5, [EventKind.Advance] = 3, [EventKind.Shoot] = 6,
    };

    /// <summary>
    /// Sides are drawn at random, including empty ones and men out of their line, because bots
    /// would rarely produce such line-ups.
    /// </summary>
    [Fact]
    public void EveryRoundIsLegalWhateverTheLineUps()
    {
        var dice = new Dice(2024);
        for (var round = 0; round < 3000; round++)
        {
            var pitch = Data.PitchOf(dice.Pick([.. Data.Tiers.Values]));
            Side[] sides = [RandomSide(1, pitch, dice), RandomSide(2, pitch, dice)];
            var outcome = new RoundResolver(Data, pitch, new Tuning(), dice).Resolve(sides[0], sides[1], 1 + dice.Below(2));
            AssertLegal(pitch, sides, outcome);
        }
    }

    /// <summary>Follows the round as every client does.</summary>
    private static void AssertLegal(Pitch pitch, Side[] sides, RoundOutcome outcome)
    {
        // The powers are built afresh from the line-ups, keyed by node, so the replay does not
        // depend on state inside the resolver.
        var events = outcome.Events;
        var men = sides.Select(side => side.Footballers.ToDictionary(
            placed => placed.Node, placed => Data.CreateFieldPowers(placed.FootballerId, placed.Level, placed.Stars, pitch.LineOf(placed.Node)))).ToArray();
        Assert.InRange(events.Count, 1, Data.Settings.MaxConflictCount);
        // The whole round, as shown, has to fit into the first tier's match phase.
        Assert.True(events.Sum(step => Seconds[step.Kind]) < Data.Tiers.Values.First().MatchPhaseDuration);
        Assert.Equal([0], events.Index().Where(step => step.Item.Kind == EventKind.Kickoff).Select(step => step.Index));
        // With nobody on the pitch there is no one to follow: the round is a lone kick-off at node
        // 0 without a scorer.
        if (men.All(side => side.Count == 0))
        {
            Assert.Equal((1, 0, 0), (events.Count, events[0].Node, outcome.Scorer));
            return;
        }
        var (player, node) = (events[0].Attacker, events[0].Node);
        foreach (var step in events)
        {
            // Players are numbered 1 and 2, the array 0 and 1: player 1 gets men[0] and men[1],
            // player 2 the reverse. For the same reason 3 - player below names the opponent.
            var (own, their) = (men[player - 1], men[2 - player]);
            Assert.Equal((player, node), (step.Attacker, step.Node));
            Assert.Contains(node, own.Keys);
            switch (step.Kind)
            {
                // The flag means that the owner keeps the ball, which needs attack left, and the
                // challenger needs defence left. Both checks must come before Exchange, which
                // spends these powers and leaves them reduced for later conflicts. When the ball
                // is lost, the play goes on from the challenger's node.
                case EventKind.Conflict:
                    Assert.False(their[step.Other].Defend.IsMinimumValue);
                    Assert.True(!step.Flag || !own[node].Attack.IsMinimumValue);
                    FieldPowers.Exchange(own[node], their[step.Other]);
                    if (!step.Flag) (player, node) = (3 - player, step.Other);
                    break;
                case EventKind.Pass:
                    Assert.True(own.ContainsKey(step.Other) && step.Other != node);
                    node = step.Other;
                    break;
                // An advance leaves node as it is, so the next step must still name the node where
                // the footballer was placed.
                case EventKind.Advance:
                    Assert.True(pitch.IsField(step.Other) && !own.ContainsKey(step.Other));
                    break;
                // A shot ends the round, so it must be the last event, and its flag alone decides
                // whether the shooter is the scorer.
                case EventKind.Shoot:
                    Assert.Equal(events[^1], step);
                    Assert.Equal(step.Flag ? player : 0, outcome.Scorer);
                    break;
            }
        }
        if (events[^1].Kind != EventKind.Shoot) Assert.Equal(0, outcome.Scorer);
    }

    /// <summary>Else no upgrade would win anything.</summary>
    [Theory]
    [InlineData(12, 1)]
    [InlineData(1, 12)]
    public void WhoHasTheBetterFootballersOrGoalkeeperScoresMore(int level, int keeperLevel)
    {
        var pitch = Data.PitchOf(Data.Tiers["tier_01"]);
        var dice = new Dice(7);
        var goals = new int[3];
        // Scorer is 0 without a goal, so goals[0] collects the goalless rounds. The last argument
        // alternates between 1 and 2 to keep it from favouring one side, and the factor 1.2
        // demands a clear lead instead of a lucky one.
        for (var round = 0; round < 1000; round++)
            goals[new RoundResolver(Data, pitch, new Tuning(), dice).Resolve(SideOf(1, level, keeperLevel), SideOf(2, 1, 1), 1 + round % 2).Scorer]++;
        Assert.True(goals[1] > 1.2 * goals[2], $"{goals[1]} goals against {goals[2]}.");

        // Nodes differ, so taking the footballer at index node within the matching line never
        // fields the same one twice. The line must hold more footballers than its highest node
        // number, else ElementAt throws.
        Side SideOf(int player, int level, int keeperLevel) =>
            new(player, 1, keeperLevel, [.. pitch.FieldNodes.Select(node => new Placed(FieldPlayers.Where(id => Data.LineOf(id) == pitch.LineOf(node)).ElementAt(node), level, 0, node))]);
    }

    /// <summary>
    /// Comparing the logs works only while every draw comes from the seeded dice. The last
    /// assertion makes sure that the seed has an effect at all.
    /// </summary>
    [Fact]
    public void TheSameSeedPlaysTheSameMatch()
    {
        for (ulong seed = 1; seed <= 20; seed++) Assert.Equal(Play(seed), Play(seed));
        Assert.NotEqual(Play(1), Play(2));
    }

    [Fact]
    public void PlayersKeepTheRules()
    {
        for (ulong seed = 1; seed <= 100; seed++) Play(seed, match => Assert.All(match.Players, player => AssertSound(match, player)));
    }

    /// <summary>
    /// Runs after both players have prepared and before the round is resolved. ToDictionary is
    /// itself a check, as it throws when a footballer stands on the pitch twice.
    /// </summary>
    private static void AssertSound(Match match, MatchPlayer player)
    {
        var men = player.Footballers.ToDictionary(placed => placed.FootballerId);
        Assert.True(player.Energy >= 0);
        Assert.NotEmpty(men);
        Assert.All(men.Values, man => Assert.True(man.Stars <= 3 && match.Pitch.IsField(man.Node) && player.Field[man.Node] == man));
        // A man with n stars has used up n + 1 copies, so two stars count as three. Cards in hand
        // are among Cards and need no count of their own.
        Assert.All(player.Squad.Footballers, member => Assert.True(
            player.Cards.Count(card => card == member.FootballerId) + (men.TryGetValue(member.FootballerId, out var man) ? man.Stars + 1 : 0)
                <= match.Tuning.CopiesPerFootballer));
        Assert.True(player.Hand.Count <= 3 && player.Hand.All(player.Cards.Contains));
    }

    /// <summary>
    /// The steps build on each other: the card must be placed on 1 before a move from 2 can be
    /// refused, and moved to 3 before it can be sold there. Each footballer in the squad costs 3,
    /// so the sale returns 2.
    /// </summary>
    [Fact]
    public void RequestsAreRefusedForTheFirstRuleTheyBreak()
    {
        // Two of them cost more than the first round's energy.
        var squad = new Squad(1, 1, [.. FieldPlayers.Where(id => Data.Footballers[id].EnergyCost == 3).Take(10).Select(id => new SquadMember(id, 1))]);
        var match = new Match(Data, Data.Tiers["tier_01"], squad, squad, 5);
        match.StartRound();
        var me = match.Players[0];
        var card = me.Hand.MinBy(id => Data.Footballers[id].EnergyCost);
        var stranger = FieldPlayers[^1];
        Assert.Equal(Refusal.UnknownPosition, match.Place(me, card, 0));
        Assert.Equal(Refusal.NotInHand, match.Place(me, stranger, 1));
        Assert.Equal(Refusal.None, match.Place(me, card, 1));
        Assert.Equal(Refusal.NotEnoughEnergy, match.Place(me, me.Hand[0], 2));
        Assert.Equal(Refusal.NotInPosition, match.Move(me, card, 2, 3));
        Assert.Equal(Refusal.None, match.Move(me, card, 1, 3));
        Assert.Equal(Refusal.AlreadyInPosition, match.Move(me, card, 3, 3));
        var (energy, cost) = (me.Energy, Data.Footballers[card].EnergyCost);
        Assert.Equal(Refusal.None, match.Sell(me, card, 3));
        Assert.Equal(Math.Max(cost - 1, 1), me.Energy - energy);
        me.Ready = true;
        Assert.Equal(Refusal.AlreadyReady, match.Reroll(me));
    }

    private static Side RandomSide(int player, Pitch pitch, Dice dice)
    {
        // The ids are shuffled without regard to lines, and each node takes its own entry, so no
        // footballer appears twice. The share of filled nodes runs from 0 to above 1, which brings
        // both empty and full sides.
        var ids = FieldPlayers.OrderBy(_ => dice.Next()).ToArray();
        var filled = dice.Below(10) / 8.0;
        Placed[] men = [.. pitch.FieldNodes.Where(_ => dice.Chance(filled)).Select(node => new Placed(ids[node], 1 + dice.Below(12), dice.Below(4), node))];
        return new Side(player, 1 + dice.Below(6), 1 + dice.Below(12), men);
    }

    /// <returns>All that happened.</returns>
    private static List<string> Play(ulong seed, Action<Match>? check = null)
    {
        // One dice serves the squads, the tier, the match seed and both bots, so adding or moving
        // a draw changes everything after it for the same seed.
        var dice = new Dice(seed);
        var squad = new Squad(1, 3, [.. FieldPlayers.OrderBy(_ => dice.Next()).Take(10).Select(id => new SquadMember(id, 3))]);
        var match = new Match(Data, dice.Pick([.. Data.Tiers.Values]), squad, Opponents.CreateSquad(Data, squad, 3, dice), dice.Next());
        Bot[] bots = [new(BotStrength.Expert, dice), new(BotStrength.Beginner, dice)];
        var log = new List<string>();
        while (!match.IsOver)
        {
            match.StartRound();
            // The players prepare in turn, and the opponent's footballers are read at that moment,
            // so the second bot is shown what the first has just placed.
            foreach (var player in match.Players)
                log.AddRange(bots[player.Id - 1].Prepare(match, player, [.. match.OpponentOf(player).Footballers]).Select(step => step.ToString()));
            check?.Invoke(match);
            log.AddRange(match.Resolve().Events.Select(step => step.ToString()));
        }
        return log;
    }
}
