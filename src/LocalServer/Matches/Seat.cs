using Google.Protobuf;
using LocalServer.Services;
using Rules.Economy;
using Rules.Matches;
using Zelmora.Gameplay.UserProto;

namespace LocalServer.Matches;

/// <summary>One side of a match and who plays it.</summary>
internal sealed class Seat(Contestant who, MatchPlayer player)
{
    private MatchLink? link;

    public string AccountId => who.AccountId;
    public MatchPlayer Player => player;

    /// <summary>Null for people. It also plays for somebody who does not come.</summary>
    public Bot? Bot { get; set; }

    public bool HasEntered { get; set; }
    public bool HasLeft { get; set; }

    /// <summary>He has given the match up himself.</summary>
    public bool HasQuit { get; set; }

    /// <summary>He has been paid, and told how the match has ended.</summary>
    public bool HasResult { get; set; }

    /// <summary>He has done something in this round's preparation.</summary>
    public bool HasActed { get; set; }

    /// <summary>He has seen the round to its end.</summary>
    public bool HasWatched { get; set; }

    /// <summary>Whoever does nothing and shows the round slowly still answers the backend's pings.</summary>
    public bool IsAnswering => who.Connection is { IsAnswering: true };

    public bool IsTaken => link is not null;

    /// <summary>False when somebody sits here already.</summary>
    public bool Take(MatchLink client) => Bot is null && Interlocked.CompareExchange(ref link, client, null) is null;

    /// <returns>The token with which he asks what he got.</returns>
    public ByteString Pay(World world, MatchResult result) => MatchRewardService.Pay(world, AccountId, who.Connection, result);

    /// <summary>Returns at once: a slow client must not hold up its opponent.</summary>
    public void Send(FromServer message) => link?.SendAsync(message);

    public void Close() => link?.Dispose();
}
