using Dravik.UserProto;
using Google.Protobuf;
using LocalServer.Accounts;
using LocalServer.Connections;
using Rules;
using Rules.Economy;

namespace LocalServer.Services;

/// <summary>Links a login at a social network to the account that plays.</summary>
internal sealed class LinkService(World world)
{
    private readonly Logins logins = new(world);
    private readonly ProfileService profiles = new(world);

    public FromServer Link(Session session, FromClient message) =>
        new() { LinkAccountResponse = Link(session.Record, message.LinkAccountRequest) };

    private LinkAccountResponse Link(AccountRecord record, LinkAccountRequest request)
    {
        if (request.AccountCredentials is null || logins.Verify(request.AccountCredentials) is not var (realm, user))
            return new() { Failure = LinkAccountResponse.Types.FailureReason.InvalidCredentials };
        // First: on a shared computer this is the way from another one's account to one's own.
        if (!request.ForceIfDomainAccountAlreadyLinked && world.Store.FindByLogin(realm, user) is { } other && other.Id != record.Id)
            return new() { Conflict = Describe(realm, other) };
        if (world.Store.FindLogin(realm, record.Id) is { } linked && linked != user)
            return new() { Failure = LinkAccountResponse.Types.FailureReason.AlreadyLinked };
        world.Store.Link(realm, user, record.Id);
        return new() { Success = new() { NewAccountCredentials = logins.CreateCredentials(realm, record) } };
    }

    /// <summary>The player chooses between his two accounts; these credentials open the other one.</summary>
    private LinkAccountResponse.Types.Conflict Describe(string realm, AccountRecord other) => new()
    {
        OtherUserProfile = profiles.ProfileOf(other, isOwn: true),
        WyxOpaqueData = WalletMessages.State(new Account(world.Economy, other.Economy, new Dice(0))).ToByteString(),
        NewAccountCredentials = logins.CreateCredentials(realm, other),
    };
}
