using System.Security.Cryptography;
using LocalServer.Accounts;
using LocalServer.Connections;
using LocalServer.LevelEditor;
using Rules.Configuration;
using Rules.Economy;
using Rules.Matches;
using Reason = Dravik.UserProto.ConnectionError.Types.Reason;

namespace LocalServer;

/// <summary>What all services share. Whoever uses it holds its gate.</summary>
internal sealed class World(ServerSettings settings, AccountStore store, OfferedContent content, TableFolder tables, EconomyData economy)
{
    public Lock Gate { get; } = new();
    public ServerSettings Settings => settings;
    public TimeProvider Clock => settings.Clock;
    public DateTimeOffset Now => Clock.GetUtcNow();
    public AccountStore Store => store;
    public OfferedContent Content => content;
    public TableFolder Tables => tables;
    public EconomyData Economy => economy;
    public MatchData MatchData { get; } = new(tables);
    public Background Background { get; } = new();
    public SleepWatch SleepWatch { get; } = new(settings);
    public Tickets Tickets { get; } = new();

    public EditorAccess EditorAccess { get; } = EditorAccess.LoadOrCreate(settings.DataFolder);
    public ReceiptStore Receipts { get; } = new(settings.DataFolder);

    /// <summary>Where pages and pictures are served.</summary>
    public int WebPort { get; set; }

    /// <summary>Where players decide about their data, over HTTPS.</summary>
    public int PrivacyPort { get; set; }

    /// <summary>Who is signed in, by account id: each account once.</summary>
    public Dictionary<string, Session> Sessions { get; } = [];

    /// <summary>Given to the next session that is asked for, once.</summary>
    public Reason? RefuseNextSession { get; set; }

    /// <summary>Ends an account's session, if it has one. From here on nothing that still arrives from there counts.</summary>
    public void SendAway(string accountId, Reason reason)
    {
        if (!Sessions.Remove(accountId, out var session)) return;
        session.Connection.Session = null;
        _ = session.Connection.RefuseAsync(reason);
    }

    /// <summary>For chance that players must not foresee.</summary>
    public ulong NextSeed() => BitConverter.ToUInt64(RandomNumberGenerator.GetBytes(sizeof(ulong)));

    /// <summary>A player's record as it is now; that of a signed-in player is ahead of the store's copy while he is served.</summary>
    public AccountRecord? FindRecord(string accountId) => Sessions.GetValueOrDefault(accountId)?.Record ?? store.Find(accountId);
}
