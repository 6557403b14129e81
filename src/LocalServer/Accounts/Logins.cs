using System.Net;
using System.Security.Cryptography;
using Dravik.UserProto;
using LocalServer.Connections;
using Rules;
using Rules.Economy;
using Rules.Matches;
using Case = Dravik.UserProto.AccountCredentials.ForOneofCase;

namespace LocalServer.Accounts;

/// <summary>Finds the account that somebody's credentials open, or makes one, and gives the credentials for the next time.</summary>
internal sealed class Logins(World world)
{
    public const string Guest = "guest", Facebook = "facebook", Apple = "apple";

    /// <summary>The only social logins that this server knows: tokens of this beginning name their user.</summary>
    private const string TrustedToken = "fake:";

    private const int LongestUserName = 64;

    private readonly Newcomers newcomers = new(world.Clock, world.Settings.MostOfOneAddress);

    /// <summary>
    /// Null when the credentials are of no use, and for a guest who has to wait until he may join. With the credentials the client takes over
    /// whose account it is; an empty token leaves the one that it has.
    /// </summary>
    public (AccountRecord Record, NewAccountCredentials Credentials)? SignIn(AccountCredentials? credentials, IPAddress address)
    {
        switch (credentials?.ForCase)
        {
            case Case.UserStore:
                if (world.Store.FindByToken(Guest, credentials.UserStore.AuthToken) is { } guest) return (guest, new() { UserStore = new() });
                if (!newcomers.Admit(address)) return null;
                var created = CreateAccount();
                return (created, new() { UserStore = new() { AuthToken = world.Store.CreateToken(Guest, created.Id) } });
            case Case.Facebook:
            case Case.Apple:
                return SignInSocially(credentials);
            default:
                return null;
        }
    }

    /// <summary>Whom a social network's token belongs to; null when it is no valid one.</summary>
    public (string Realm, string User)? Verify(AccountCredentials credentials)
    {
        var (realm, token) = credentials.ForCase switch
        {
            Case.Facebook => (Facebook, credentials.Facebook.AuthToken),
            // One of them: the first sign-in's, or what this server gave for later ones.
            Case.Apple => (Apple, credentials.Apple.AccessToken + credentials.Apple.SignedRefreshToken),
            _ => ("", ""),
        };
        return world.Settings.AcceptsFakeLogins && token.StartsWith(TrustedToken, StringComparison.Ordinal) && token.Length > TrustedToken.Length && token.Length <= LongestUserName
            ? (realm, token[TrustedToken.Length..])
            : null;
    }

    public NewAccountCredentials CreateCredentials(string realm, AccountRecord record)
    {
        var token = world.Store.CreateToken(realm, record.Id);
        return realm == Facebook
            ? new() { Facebook = new() { AlternateToken = token } }
            : new() { Apple = new() { AlternateToken = token, SignedRefreshToken = TrustedToken + world.Store.FindLogin(Apple, record.Id) } };
    }

    // The network's own token is short-lived; the one that this server gave stands in for it.
    private (AccountRecord, NewAccountCredentials)? SignInSocially(AccountCredentials credentials)
    {
        var (realm, token) = credentials.ForCase == Case.Facebook ? (Facebook, credentials.Facebook.AlternateToken) : (Apple, credentials.Apple.AlternateToken);
        var record = world.Store.FindByToken(realm, token);
        if (record is null)
        {
            if (Verify(credentials) is not var (_, user)) return null;
            record = world.Store.FindByLogin(realm, user);
            if (record is null) world.Store.Link(realm, user, (record = CreateAccount()).Id);
        }
        return (record, CreateCredentials(realm, record));
    }

    private AccountRecord CreateAccount()
    {
        var economy = Account.Create(world.Economy, new Dice(world.NextSeed()), world.Now);
        // The small first pack is a part of the lessons. Without them it may be one that was paid for.
        if (!world.Settings.TeachesNewPlayers) economy.State.PacksOpened = 1;
        var record = new AccountRecord
        {
            Id = Guid.NewGuid().ToString("N"),
            // Or a name would tell who is a bot.
            DisplayName = new BotLooks(RandomNumberGenerator.GetInt32).GuestName(),
            Settings = { [Tutorial.Setting] = world.Settings.TeachesNewPlayers ? Tutorial.NothingLearned : Tutorial.AllLearned },
            Economy = economy.State,
        };
        world.Store.Save(record);
        return record;
    }
}
