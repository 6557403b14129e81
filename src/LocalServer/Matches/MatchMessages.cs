/*
 * Translates between the protobuf messages of a match and the calls and values of its rules, and
 * keeps no state of its own. Answer picks the request's kind, lets Match carry it out, and wraps
 * either the player's new state or the reason of the refusal. The other public methods build what
 * the server tells unasked, from the match as it is at the time of the call. EventOf also serves
 * the level editor's single rounds.
 */
using Rules.Matches;
using Zelmora.Gameplay.UserProto;
using MoveReason = Zelmora.Gameplay.UserProto.MoveFootballerResponse.Types.Failure.Types.Reason;
using PlaceReason = Zelmora.Gameplay.UserProto.PlaceFootballerResponse.Types.Failure.Types.Reason;
using RerollReason = Zelmora.Gameplay.UserProto.RerollHandResponse.Types.Failure.Types.Reason;
using RoundEvent = Zelmora.Gameplay.UserProto.RoundEvent;
using SellReason = Zelmora.Gameplay.UserProto.SellFootballerResponse.Types.Failure.Types.Reason;

namespace LocalServer.Matches;

/// <summary>Between the rules of the match and the words of its protocol.</summary>
internal static class MatchMessages
{
    /// <summary>Does what a player asks for in the preparation; null when that is nothing known.</summary>
    public static FromServer? Answer(Match match, MatchPlayer player, FromClient message) => message.MsgCase switch
    {
        FromClient.MsgOneofCase.PlaceFootballerRequest => new() { PlaceFootballerResponse = Place(match, player, message.PlaceFootballerRequest) },
        FromClient.MsgOneofCase.MoveFootballerRequest => new() { MoveFootballerResponse = Move(match, player, message.MoveFootballerRequest) },
        FromClient.MsgOneofCase.SellFootballerRequest => new() { SellFootballerResponse = Sell(match, player, message.SellFootballerRequest) },
        FromClient.MsgOneofCase.RerollHandRequest => new() { RerollHandResponse = Reroll(match, player) },
        _ => null,
    };

    /// <summary>
    /// Reads round, energy and hand at the time of the call, so the match must have begun the round
    /// already.
    /// </summary>
    public static FromServer RoundStarted(Match match, MatchPlayer player) => new()
    {
        RoundStarted = new() { Round = (uint)match.Round, Energy = (uint)player.Energy, DrawnHand = { HandOf(player) }, KickoffPlayerId = (uint)match.KickoffPlayer },
    };

    /// <summary>
    /// The line-up as it stands now; the overload takes one that the caller chooses.
    /// </summary>
    public static FromServer Ready(MatchPlayer player) => Ready(player, player.Footballers);

    /// <summary>
    /// The keeper goes last in the list and is named by GoalkeeperId as well, so a reader of
    /// Footballers must expect one entry more than there are field players.
    /// </summary>
    public static FromServer Ready(MatchPlayer player, IEnumerable<Placed> lineUp) => new()
    {
        ReadyResponse = new()
        {
            PlayerId = (uint)player.Id,
            // The keeper is listed, too: nothing else has a place for his level.
            TeamState = new() { GoalkeeperId = (uint)player.Squad.Keeper, Footballers = { lineUp.Append(player.Keeper).Select(StateOf) } },
        },
    };

    /// <summary>
    /// The scoreboard comes from the match, not from the outcome: the goal of this round must be
    /// counted before this is called.
    /// </summary>
    public static FromServer Result(Match match, RoundOutcome outcome) =>
        new() { RoundResult = new() { Scoreboard = ScoreOf(match), Events = { outcome.Events.Select(EventOf) } } };

    /// <summary>
    /// Player1 is whoever comes first in match.Players, so that order must not change during a
    /// match.
    /// </summary>
    public static Scoreboard ScoreOf(Match match) => new() { Player1 = (uint)match.Players[0].Goals, Player2 = (uint)match.Players[1].Goals };

    /// <summary>
    /// Match decides and changes the state; this only converts. The numbers of the request are
    /// handed on unexamined, so range checks rest with Match.
    /// </summary>
    private static PlaceFootballerResponse Place(Match match, MatchPlayer player, PlaceFootballerRequest request)
    {
        var refusal = match.Place(player, (int)request.FootballerId, (int)request.Position);
        if (refusal == Refusal.None)
        {
            // Read back from the field, since the request knows neither level nor stars. After
            // Refusal.None somebody stands at that position, which the "!" relies on.
            var footballer = StateOf(player.Field[(int)request.Position]!.Value);
            return new() { Success = new() { UpdatedEnergy = (uint)player.Energy, UpdatedHand = { HandOf(player) }, UpdatedFootballer = footballer } };
        }
        // Whatever has no line of its own is reported as NotInHand. A new kind of Refusal needs a
        // line here, or the client is told the wrong reason.
        var reason = refusal switch
        {
            Refusal.NotEnoughEnergy => PlaceReason.NotEnoughEnergy,
            Refusal.UnknownPosition => PlaceReason.UnknownPosition,
            Refusal.OccupiedPosition => PlaceReason.OccupiedPosition,
            Refusal.DuplicateFootballer => PlaceReason.DuplicateFootballer,
            Refusal.MaxStars => PlaceReason.MaxStars,
            Refusal.AlreadyReady => PlaceReason.AlreadyReady,
            _ => PlaceReason.NotInHand,
        };
        return new() { Failure = new() { Reason = reason } };
    }

    /// <summary>
    /// Success lists the footballers whose place has changed, with their new positions.
    /// </summary>
    private static MoveFootballerResponse Move(Match match, MatchPlayer player, MoveFootballerRequest request)
    {
        var (from, to) = ((int)request.FromPosition, (int)request.ToPosition);
        var refusal = match.Move(player, (int)request.FootballerId, from, to);
        if (refusal == Refusal.None)
        {
            // Who was moved comes first, then whoever had to make room.
            var moved = new[] { player.Field[to], player.Field[from] }.OfType<Placed>();
            // OfType drops an empty place. From 3 to an empty 5 gives one entry, at 5; if 5 was
            // taken, whoever stood there follows as the second, now at 3.
            return new() { Success = new() { UpdatedFootballers = { moved.Select(StateOf) } } };
        }
        // Here the rest falls to UnknownPosition, unlike in Place.
        var reason = refusal switch
        {
            Refusal.AlreadyInPosition => MoveReason.FootballerAlreadyInPosition,
            Refusal.NotInPosition => MoveReason.FootballerNotInPosition,
            Refusal.AlreadyReady => MoveReason.AlreadyReady,
            _ => MoveReason.UnknownPosition,
        };
        return new() { Failure = new() { Reason = reason } };
    }

    /// <summary>
    /// Success tells only the new energy, not who was sold: the client knows that from its own
    /// request. The call to Match happens in the head of the switch, once, before any answer is
    /// built, so the energy is that after the sale.
    /// </summary>
    private static SellFootballerResponse Sell(Match match, MatchPlayer player, SellFootballerRequest request) =>
        match.Sell(player, (int)request.FootballerId, (int)request.Position) switch
        {
            Refusal.None => new() { Success = new() { UpdatedEnergy = (uint)player.Energy } },
            Refusal.NotInPosition => new() { Failure = new() { Reason = SellReason.FootballerNotInPosition } },
            Refusal.AlreadyReady => new() { Failure = new() { Reason = SellReason.AlreadyReady } },
            _ => new() { Failure = new() { Reason = SellReason.UnknownPosition } },
        };

    /// <summary>
    /// The hand is sent whole, as the new one replaces the old. The last line covers
    /// NotEnoughEnergy and any refusal that is not listed.
    /// </summary>
    private static RerollHandResponse Reroll(Match match, MatchPlayer player) => match.Reroll(player) switch
    {
        Refusal.None => new() { Success = new() { UpdatedEnergy = (uint)player.Energy, UpdatedHand = { HandOf(player) } } },
        Refusal.NotEnoughRerolls => new() { Failure = new() { Reason = RerollReason.NotEnoughRerolls } },
        Refusal.AlreadyReady => new() { Failure = new() { Reason = RerollReason.AlreadyReady } },
        _ => new() { Failure = new() { Reason = RerollReason.NotEnoughEnergy } },
    };

    /// <summary>
    /// Evaluated lazily, but the message's list copies it while being filled, so later changes of
    /// the hand do not reach a message already built.
    /// </summary>
    private static IEnumerable<uint> HandOf(MatchPlayer player) => player.Hand.Select(id => (uint)id);

    /// <summary>
    /// The one place where a footballer is put into the protocol's form, for answers and line-ups
    /// alike.
    /// </summary>
    private static PlayerState StateOf(Placed placed) => new()
    {
        FootballerId = (uint)placed.FootballerId, FootballerLevel = (uint)placed.Level, Stars = (uint)placed.Stars, Position = (uint)placed.Node,
    };

    /// <summary>
    /// The meaning of Other and Flag depends on the kind. Other is the defender's node in a
    /// conflict, the receiver's in a pass and the destination in an advance; Flag says that the
    /// attacker won the conflict or that the shot went in.
    /// </summary>
    public static RoundEvent EventOf(Rules.Matches.RoundEvent happened)
    {
        var (attacker, node, other) = ((uint)happened.Attacker, (uint)happened.Node, (uint)happened.Other);
        // CurrentNode and AttackerNode get the same node wherever a message has both. A kind
        // without a line throws instead of being left out, so that the client never gets a round
        // with a gap; in a round for the level editor that becomes a 400.
        return happened.Kind switch
        {
            EventKind.Kickoff => new() { KickoffEvent = new() { AttackerPlayerId = attacker, AttackerNode = node } },
            EventKind.Conflict => new()
            {
                ConflictEvent = new() { AttackerPlayerId = attacker, CurrentNode = node, AttackerNode = node, DefenderNode = other, AttackerWon = happened.Flag },
            },
            EventKind.Pass => new() { PassEvent = new() { AttackerPlayerId = attacker, CurrentNode = node, AttackerNode = node, PassNode = other } },
            EventKind.Shoot => new() { ShootEvent = new() { AttackerPlayerId = attacker, AttackerNode = node, IsGoal = happened.Flag } },
            EventKind.Advance => new() { AdvanceEvent = new() { AttackerPlayerId = attacker, CurrentNode = node, AttackerNode = node, AdvanceNode = other } },
            _ => throw new InvalidOperationException($"The protocol has no word for {happened.Kind}."),
        };
    }
}
