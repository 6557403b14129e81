/*
 * Turns a session request into a signed-in account, and ends that session again. Create makes the
 * cheap refusals first, then runs Admit inside a single store transaction, which finds or makes
 * the account, brings it up to date, saves it and registers the session. The session is held in
 * two places, on the connection and in world.Sessions under the account's id; Admit sets both and
 * End clears both. Continue serves a player who stays signed in when a new day begins.
 */
using System.Globalization;
using Dravik.UserProto;
using Google.Protobuf;
using LocalServer.Accounts;
using LocalServer.Connections;
using LocalServer.Matches;
using Rules;
using Rules.Configuration;
using Rules.Economy;
using Rules.Tables;
using Reason = Dravik.UserProto.ConnectionError.Types.Reason;

namespace LocalServer.Services;

/// <summary>Signs players in. Who shows no known token becomes a new guest.</summary>
internal sealed class SessionService(World world, MatchServer matches)
{
    private readonly Logins logins = new(world);

    public FromServer Create(ClientConnection connection, CreateSessionRequest request)
    {
        // A refusal set in advance hits one attempt: it is cleared before it is returned, so the
        // next request goes through the usual checks.
        if (world.RefuseNextSession is { } refusal)
        {
            world.RefuseNextSession = null;
            return ClientConnection.Refusal(refusal);
        }
        // A connection carries one session at a time. A second request on it is refused before any
        // account is looked up.
        if (connection.Session is not null) return ClientConnection.Refusal(Reason.ProtocolError);
        if (IsTooOld(request.ClientVersion)) return ClientConnection.Refusal(Reason.BadClientVersion);
        FromServer? answer = null;
        // One write to the disk, whatever it takes to let somebody in.
        world.Store.InTransaction(() => answer = Admit(connection, request));
        // The lambda sets the answer, so this relies on InTransaction having run it by the time it
        // returns.
        return answer!;
    }

    /// <summary>The tables tell the game, too, but an old one may fail to read them. Whoever names no version is let in.</summary>
    private bool IsTooOld(string version) =>
        version.Split('.').All(part => int.TryParse(part, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out _))
        && MinClientVersions.IsVersionLower(version, world.Tables.Get<MinClientVersions>()[MinClientVersions.Platform].Version);

    private FromServer Admit(ClientConnection connection, CreateSessionRequest request)
    {
        // A null result from SignIn fails the pattern. The reason then depends on the request:
        // without a UserStore it is BadAccountCredentials, with one it is SessionCreationTimeout.
        if (logins.SignIn(request.AccountCredentials, connection.RemoteAddress) is not var (record, credentials))
            return ClientConnection.Refusal(request.AccountCredentials?.UserStore is null ? Reason.BadAccountCredentials : Reason.SessionCreationTimeout);
        // Without a planned deletion the comparison with null is false and the player gets in. So
        // does one whose deletion lies ahead; from the very moment it is due, sign-in is refused.
        if (world.Store.FindDeletion(record.Id) <= world.Now) return ClientConnection.Refusal(Reason.UserInDeletion);

        // Comes before the assignment to world.Sessions below, which puts the new session under
        // the same id.
        world.SendAway(record.Id, Reason.LoggedInElsewhere);
        matches.LeaveOthers(record.Id);
        var account = new Account(world.Economy, record.Economy, new Dice(world.NextSeed()));
        // The steps from here to the payment work on the record or its account, so they must
        // precede both TakeChanges and Save.
        account.SignIn(world.Now);
        Tutorial.SkipForVeteran(record);
        new DeckService(world).ReplaceUnplayable(record);
        new MatchRewardService(world).PayAbandoned(record, account);
        account.TakeChanges(); // The answer holds the whole wallet.
        world.Store.Save(record);
        connection.Session = world.Sessions[record.Id] = new Session(connection, record, account);
        return new FromServer { CreateSessionResponse = Answer(record, account, credentials) };
    }

    /// <summary>Brings the gift of a new day to whoever is in the game as it begins.</summary>
    public FromServer? Continue(Session? session)
    {
        // A null session yields null here, which is not true either, so a connection without a
        // session gets no message.
        if (session?.Account.BeginDay(world.Now) != true) return null;
        world.Store.Save(session.Record);
        return new FromServer { Wyx = new WYX { WyxOpaqueData = WalletMessages.TakeUpdateBytes(session.Account) } };
    }

    public void End(ClientConnection connection)
    {
        // A second call finds no session and does nothing.
        if (connection.Session is not { } session) return;
        connection.Session = null;
        world.Sessions.Remove(session.Record.Id);
    }

    private CreateSessionResponse Answer(AccountRecord record, Account account, NewAccountCredentials credentials)
    {
        // Dividing by 1000.0 keeps the milliseconds as a fraction: 1500 becomes 1.5 seconds. The
        // privacy token is the port, a dot and a ticket.
        var response = new CreateSessionResponse
        {
            UserId = record.Id,
            NewAccountCredentials = credentials,
            WyxOpaqueData = WalletMessages.State(account).ToByteString(),
            UnixEpoch = world.Now.ToUnixTimeMilliseconds() / 1000.0,
            GdprToken = $"{world.PrivacyPort}.{world.Tickets.Write(Tickets.Privacy, record.Id)}",
            AnalyticsSessionId = Guid.NewGuid().ToString("N"),
        };
        response.SharedConfigInfos.Add(new SharedConfigInfo { Named = new NamedConfigInfo { Name = "content", Version = (uint)world.Content.Version } });
        foreach (var service in new[] { Tickets.Lobby, Tickets.Gameplay }) response.SignedUserPropertiesList.Add(world.Tickets.Sign(service, record.Id));
        return response;
    }
}
