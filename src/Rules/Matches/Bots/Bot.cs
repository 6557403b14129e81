namespace Rules.Matches;

public enum BotAction
{
    Place,
    Move,
    Sell,
    Reroll,
    Ready,
}

/// <summary>One thing that a bot does, and the seconds that it takes for it.</summary>
public readonly record struct BotStep(BotAction Action, int Footballer, int Node, double Seconds);

/// <summary>Plays the preparation phase by the players' rules and knows only what a player sees.</summary>
public sealed class Bot(BotStrength strength, Dice dice)
{
    /// <summary>Seconds of the preparation phase that a bot leaves unused.</summary>
    private const double Reserve = 4;

    private readonly List<BotStep> steps = [];

    /// <param name="Card">The footballer to place.</param>
    /// <param name="Node">Where.</param>
    /// <param name="Sold">Who has to go for him.</param>
    /// <param name="Gain">What it brings for each energy.</param>
    private readonly record struct Play(int Card, int Node, Placed? Sold, double Gain);

    /// <summary>Acts on the match and tells what it did.</summary>
    /// <param name="match">The match.</param>
    /// <param name="me">The bot's side.</param>
    /// <param name="opponent">The opponent's pitch of the last round.</param>
    public IReadOnlyList<BotStep> Prepare(Match match, MatchPlayer me, IReadOnlyList<Placed> opponent)
    {
        steps.Clear();
        do
        {
            while (BestPlay(match, me) is { } play) Do(match, me, play);
        }
        while (strength.UsesRerolls && me.Rerolls > 0 && WantsReroll(me) && Reroll(match, me));
        Arrange(match, me, strength.ReadsOpponent ? opponent : []);
        Note(BotAction.Ready, 0, 0, 1 + dice.Unit() * 3);
        return Hurry(match.Tier.PreparationPhaseClientDuration - Reserve);
    }

    private IReadOnlyList<BotStep> Hurry(double limit)
    {
        var total = steps.Sum(step => step.Seconds);
        return total <= limit ? [.. steps] : [.. steps.Select(step => step with { Seconds = step.Seconds * limit / total })];
    }

    private void Note(BotAction action, int footballer, int node, double least) =>
        steps.Add(new BotStep(action, footballer, node, least + dice.Unit() * 2.5));

    private bool WantsReroll(MatchPlayer me) => me.Energy >= 2 && !dice.Chance(strength.Error);

    private bool Reroll(Match match, MatchPlayer me)
    {
        if (match.Reroll(me) != Refusal.None) return false;
        Note(BotAction.Reroll, 0, 0, 1.5);
        return true;
    }

    private void Do(Match match, MatchPlayer me, Play play)
    {
        if (play.Sold is { } sold)
        {
            match.Sell(me, sold.FootballerId, sold.Node);
            Note(BotAction.Sell, sold.FootballerId, sold.Node, 1);
        }
        match.Place(me, play.Card, play.Node);
        Note(BotAction.Place, play.Card, play.Node, 1.2);
    }

    /// <summary>The card that adds most for its energy, or null when it is better to save.</summary>
    private Play? BestPlay(Match match, MatchPlayer me)
    {
        var plays = AllPlays(match, me);
        if (plays.Count == 0) return null;
        // Nobody leaves his half empty.
        if (dice.Chance(strength.Error)) return me.Footballers.Any() && dice.Chance(0.3) ? null : dice.Pick(plays);
        var best = plays.MaxBy(play => play.Gain);
        // Nothing is worth saving in the last round.
        return best.Gain > (match.Round == match.Tier.NumberOfRounds ? 0 : strength.Saves) ? best : null;
    }

    private List<Play> AllPlays(Match match, MatchPlayer me)
    {
        var plays = new List<Play>();
        var now = LineUps.Value(match, me.Field);
        foreach (var card in me.Hand.Distinct())
        {
            var info = match.Data.Footballers[card];
            if (me.Footballers.Any(placed => placed.FootballerId == card))
            {
                var own = me.Footballers.First(placed => placed.FootballerId == card);
                if (own.Stars < info.MaxStars && info.EnergyCost <= me.Energy)
                    Add(card, null, own with { Stars = own.Stars + 1 }, info.EnergyCost);
                continue;
            }
            foreach (var node in match.Pitch.FieldNodes)
            {
                var placed = new Placed(card, me.LevelOf(card), 0, node);
                if (me.Field[node] is not { } there)
                {
                    if (info.EnergyCost <= me.Energy) Add(card, null, placed, info.EnergyCost);
                }
                else if (strength.Sells && info.EnergyCost <= me.Energy + match.RefundOf(there))
                {
                    Add(card, there, placed, Math.Max(1, info.EnergyCost - match.RefundOf(there)));
                }
            }
        }
        return plays;

        void Add(int card, Placed? sold, Placed placed, int cost)
        {
            var field = me.Field.ToArray();
            field[placed.Node] = placed;
            plays.Add(new Play(card, placed.Node, sold, (LineUps.Value(match, field) - now) / cost));
        }
    }

    /// <summary>Swaps until no exchange of two nodes improves the line-up.</summary>
    private void Arrange(Match match, MatchPlayer me, IReadOnlyList<Placed> opponent)
    {
        if (!dice.Chance(strength.Arranges)) return;
        bool improved;
        do
        {
            improved = false;
            var now = LineUps.Value(match, me.Field) + LineUps.Lanes(match, me.Field, opponent);
            foreach (var from in match.Pitch.FieldNodes)
            {
                foreach (var to in match.Pitch.FieldNodes)
                {
                    if (from == to || me.Field[from] is not { } man) continue;
                    var field = me.Field.ToArray();
                    (field[from], field[to]) = (field[to] is { } other ? other with { Node = from } : null, man with { Node = to });
                    var then = LineUps.Value(match, field) + LineUps.Lanes(match, field, opponent);
                    if (then <= now + 0.01) continue;
                    match.Move(me, man.FootballerId, from, to);
                    Note(BotAction.Move, man.FootballerId, to, 0.8);
                    now = then;
                    improved = true;
                }
            }
        }
        while (improved);
    }
}
