namespace Rules.Matches;

/// <summary>Plays one round: who has the ball, who challenges, how it ends. Same sides and dice, same events.</summary>
public sealed class RoundResolver(MatchData data, Pitch pitch, Tuning tuning, Dice dice)
{
    private readonly List<RoundEvent> events = [];

    public RoundOutcome Resolve(Side one, Side two, int kickoffPlayer)
    {
        var (first, second) = (new RoundTeam(data, pitch, one), new RoundTeam(data, pitch, two));
        RoundTeam.Oppose(first, second);
        var team = kickoffPlayer == one.PlayerId ? first : second;
        // Where nobody stands, the other side begins; between two empty halves only the keeper kicks.
        if (team.Men.Count == 0) team = team.Other;
        if (team.Men.Count == 0) return new RoundOutcome([new RoundEvent(EventKind.Kickoff, kickoffPlayer, 0)], 0);
        var kicker = Kicker(team);
        Add(EventKind.Kickoff, team, kicker);
        var scorer = Play(team, kicker);
        return new RoundOutcome(events, scorer);
    }

    /// <returns>The player who scored, or 0.</returns>
    private int Play(RoundTeam team, RoundMan man)
    {
        // Where the ball is, seen from the side that has it.
        var line = Line.Midfield;
        // The carrier has shaken off his markers.
        var free = false;
        // The ball has already gone across this line.
        var switched = false;
        // The man whom the carrier has just beaten.
        RoundMan? beaten = null;
        while (true)
        {
            var last = events.Count >= data.Settings.MaxConflictCount - 1;
            if (!free && !last && Challenger(team.Other, man, line, beaten) is { } challenger)
            {
                if (beaten is null && !switched && dice.Chance(tuning.SwitchChance) && Beside(team, man, line) is { } mate)
                {
                    Add(EventKind.Pass, team, man, mate.Node);
                    (man, switched) = (mate, true);
                    continue;
                }
                var won = dice.Chance(DuelOdds(team, man, challenger, line));
                Add(EventKind.Conflict, team, man, challenger.Node, won);
                Exchange(man, challenger);
                if (won)
                {
                    free = beaten is not null || !dice.Chance(tuning.SecondManChance);
                    beaten = challenger;
                    continue;
                }
                (team, man, line, beaten, switched) = (team.Other, challenger, line.Facing(), man, false);
                free = !dice.Chance(tuning.PressChance);
                continue;
            }
            if (line == Line.Attack || line == Line.Midfield && (last || TriesFromAfar(team))) return Shoot(team, man);
            if (last) return 0;
            if (Receiver(team, man, line) is { } receiver)
            {
                Add(EventKind.Pass, team, man, receiver.Node);
                man = receiver;
            }
            else if (man.Line <= line && team.CountOn(line + 1) == 0)
            {
                Add(EventKind.Advance, team, man, FreeNode(line + 1, man));
            }
            (line, free, beaten, switched) = (line + 1, false, null, false);
        }
    }

    private void Add(EventKind kind, RoundTeam team, RoundMan man, int other = 0, bool flag = false) =>
        events.Add(new RoundEvent(kind, team.PlayerId, man.Node, other, flag));

    /// <summary>A midfielder, else a forward, else a defender.</summary>
    private RoundMan Kicker(RoundTeam team)
    {
        var line = new[] { Line.Midfield, Line.Attack, Line.Defence }.First(line => team.CountOn(line) > 0);
        return dice.Pick([.. team.Men.Where(man => man.Line == line)], man => Math.Pow(man.Attack, 3));
    }

    /// <summary>
    /// The line that faces the ball sends its nearest footballer who has defence power left; when the midfield has none, a forward tracks back.
    /// </summary>
    private RoundMan? Challenger(RoundTeam team, RoundMan carrier, Line line, RoundMan? beaten = null) =>
        Nearest(team, carrier, line.Facing(), beaten) ?? (line == Line.Midfield ? Nearest(team, carrier, Line.Attack, beaten) : null);

    private RoundMan? Nearest(RoundTeam team, RoundMan carrier, Line line, RoundMan? beaten)
    {
        RoundMan? nearest = null;
        foreach (var man in team.Men)
            if (man.Line == line && man != beaten && CanChallenge(man) && (nearest is null || IsNearer(man, nearest, carrier))) nearest = man;
        return nearest;
    }

    /// <summary>The opponents' axis points the other way.</summary>
    private static bool IsNearer(RoundMan man, RoundMan than, RoundMan carrier)
    {
        var (distance, other) = (Math.Abs(man.Across + carrier.Across), Math.Abs(than.Across + carrier.Across));
        return distance != other ? distance < other : man.Defend > than.Defend;
    }

    private bool CanChallenge(RoundMan man) => man.Defend > data.Settings.MinDefensePowerToExhaust;

    private double DuelOdds(RoundTeam team, RoundMan man, RoundMan challenger, Line line) =>
        RoundOdds.Duel(tuning, man.Attack, challenger.Defend, team.CountOn(line) - team.Other.CountOn(line.Facing()));

    private void Exchange(RoundMan carrier, RoundMan challenger)
    {
        var (attack, defend) = FieldPowers.AfterDuel(carrier.Attack, challenger.Defend);
        carrier.Attack = Math.Max(attack, data.Settings.MinAttackPowerToExhaust);
        challenger.Defend = Math.Max(defend, data.Settings.MinDefensePowerToExhaust);
    }

    /// <summary>Now and then, and always when no forward has attack left to go on with.</summary>
    private bool TriesFromAfar(RoundTeam team) => dice.Chance(tuning.LongShotChance)
        || team.CountOn(Line.Attack) > 0
        && team.Men.All(man => man.Line != Line.Attack || man.Attack <= data.Settings.MinAttackPowerToExhaust);

    private int Shoot(RoundTeam team, RoundMan man)
    {
        var cover = team.Other.Men.Where(other => other.Line == Line.Defence && CanChallenge(other)).Sum(other => other.Block);
        var goal = dice.Chance(RoundOdds.Goal(
            tuning, RoundOdds.Strength(tuning, man.Shoot, man.Line == Line.Attack), RoundOdds.Resistance(tuning, team.Other.KeeperBlock, cover)));
        Add(EventKind.Shoot, team, man, flag: goal);
        return goal ? team.PlayerId : 0;
    }

    /// <summary>A team-mate further up, or null: the carrier goes on alone.</summary>
    private RoundMan? Receiver(RoundTeam team, RoundMan man, Line from)
    {
        var next = from + 1;
        if (dice.Chance(man.Line > from ? tuning.DribbleChance : tuning.SoloChance) && SeesAWay(team, man, next)) return null;
        if (from == Line.Defence && !dice.Chance(tuning.LongBallChance) && Best(team, man, Line.Midfield, next) is { } near) return near;
        return Best(team, man, Line.Attack, next) ?? (from == Line.Defence ? Best(team, man, Line.Midfield, next) : null);
    }

    private bool SeesAWay(RoundTeam team, RoundMan man, Line line) =>
        Challenger(team.Other, man, line) is not { } next || DuelOdds(team, man, next, line) >= 0.5;

    private RoundMan? Beside(RoundTeam team, RoundMan man, Line line) => man.Line == line ? Best(team, man, line, line) : null;

    /// <summary>One of a line, more often one who can beat the man whom he will meet.</summary>
    private RoundMan? Best(RoundTeam team, RoundMan man, Line line, Line meets)
    {
        var mates = team.Men.Where(mate => mate.Line == line && mate != man).ToList();
        return mates.Count == 0 ? null : dice.Pick(mates, mate => Math.Pow(0.1 + Odds(mate), 3));

        double Odds(RoundMan mate) => Challenger(team.Other, mate, meets) is { } challenger ? DuelOdds(team, mate, challenger, meets) : 1;
    }

    private int FreeNode(Line line, RoundMan man) =>
        pitch.FieldNodes.Where(node => pitch.LineOf(node) == line).MinBy(node => Math.Abs(pitch.AcrossOf(node) - man.Across));
}
