using System.Net;

namespace LocalServer;

/// <param name="DataFolder">Holds the accounts and the certificate.</param>
/// <param name="ContentFolder">The game's content: client and server must have the same tables.</param>
public sealed record ServerSettings(string DataFolder, string ContentFolder)
{
    /// <summary>Other machines reach the server only when this is no loopback address.</summary>
    public IPAddress Address { get; init; } = IPAddress.Loopback;

    /// <summary>The address or name by which players from outside come, such as the router's; null when there are none.</summary>
    public string? PublicAddress { get; init; }

    /// <summary>
    /// 0 takes free ones for everything. Where other machines get in, all else has the three ports behind this one: a firewall must be
    /// told which to open, and invitations last.
    /// </summary>
    public int Port { get; init; }

    internal int WebPort => PortBehind(1);

    internal int MatchPort => PortBehind(2);

    internal int PrivacyPort => PortBehind(3);

    /// <summary>Connections, messages in a second, and guests who join in an hour. A game has one connection, and sends 8 messages in its busiest second.</summary>
    public int MostOfOneAddress { get; init; } = 200;

    /// <summary>The version of the content that sessions name. Null: the newest one that is published, or else the one that came with the game.</summary>
    public int? ContentVersion { get; init; }

    /// <summary>Holds a folder for each generation, with the versions of the content that are published in it.</summary>
    public string? PublishedContentFolder { get; init; }

    /// <summary>
    /// Logins of the pretended social network name their user and prove nothing: whoever reaches the server could open anybody's account.
    /// Null allows them where only this machine gets in.
    /// </summary>
    public bool? FakeLogins { get; init; }

    /// <summary>False: new players know the game already.</summary>
    public bool TeachesNewPlayers { get; init; } = true;

    /// <summary>Tells when gifts are due and when time is over. Tests move it.</summary>
    public TimeProvider Clock { get; init; } = TimeProvider.System;

    /// <summary>Where its players are, in two letters: the flag beside their names. Empty: nobody knows.</summary>
    public string Country { get; init; } = "";

    public TimeSpan PingPeriod { get; init; } = TimeSpan.FromSeconds(5);

    /// <summary>Stretches the pauses that are there only so that players can follow.</summary>
    public double PauseLength { get; init; } = 1;

    /// <summary>Who has no session by then is sent away.</summary>
    public TimeSpan LoginTime { get; init; } = TimeSpan.FromSeconds(30);

    /// <summary>Who has not entered his match by then is played by a bot.</summary>
    public TimeSpan EntryTime { get; init; } = TimeSpan.FromSeconds(12);

    internal bool IsOpen => !IPAddress.IsLoopback(Address);

    internal bool AcceptsFakeLogins => FakeLogins ?? !IsOpen;

    internal TimeSpan PauseOf(double seconds) => TimeSpan.FromSeconds(seconds * PauseLength);

    private int PortBehind(int distance) => IsOpen && Port != 0 ? Port + distance : 0;
}
