using Dravik.UserProto;

namespace Game.Accounts;

public enum SocialLoginError { Failure, Cancel }

/// <summary>Tells the player about logins and links that did not work, and lets him choose in a conflict.</summary>
public interface ILoginErrorResolver
{
    Task ResolveLoginFailAsync(SocialLoginError error);
    void ResolveLinkFail(LinkAccountResponse linkAccountResponse);
}
