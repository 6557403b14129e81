using Dravik.UserProto;
using Foundation.Net;

namespace Game.Accounts;

/// <summary>Asks the server to link a social login to the account of the running session. No answer gives null.</summary>
public sealed class SocialServicesNetworkManager(DravikComm dravikComm)
{
    public Task<LinkAccountResponse?> SendFacebookLinkRequest(bool isForced) => SendAsync(CreateSessionUtils.CreateFacebookCredentials(), isForced);

    public Task<LinkAccountResponse?> SendAppleLinkRequest(bool isForced) => SendAsync(CreateSessionUtils.CreateAppleCredentials(), isForced);

    private Task<LinkAccountResponse?> SendAsync(AccountCredentials credentials, bool isForced) =>
        dravikComm.AskAsync<LinkAccountResponse>(
            new LinkAccountRequest { AccountCredentials = credentials, ForceIfDomainAccountAlreadyLinked = isForced });
}
