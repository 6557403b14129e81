using Foundation.Core;

namespace Game.Accounts;

/// <summary>Edits the stored user record: always on a copy that replaces it, so that every change is saved and announced.</summary>
public sealed class SocialUserDataManager(ISocialService facebookService)
{
    public void DeleteFacebookToken() => Edit(record =>
    {
        record.FacebookToken = record.FacebookAlternateToken = record.FacebookUserId = null;
        Leave(record, CreateSessionUtils.FacebookRealm);
    });

    public void DeleteAppleToken() => Edit(record =>
    {
        record.AppleAlternateToken = null;
        Leave(record, CreateSessionUtils.AppleRealm);
    });

    public void DeleteUserDisplayName() => Edit(record => record.UserDisplayName = null);

    public void DeleteGuestToken() => Edit(record => record.AuthToken = null);

    /// <summary>Forgets who played last. If that was no guest, the key of the guest who plays here, too, stays: nothing else opens his account.</summary>
    /// <param name="keepsGuest">Also if it was: his account may still be there.</param>
    public void DeleteUserData(bool keepsGuest) => UserService.UserData =
        UserService.UserData is { AuthToken.Length: > 0 } record && (keepsGuest || record.LoginRealm != CreateSessionUtils.GuestRealm)
            ? new UserData { UserId = "", AuthToken = record.AuthToken }
            : null;

    public void SaveAppleAlternateToken(string token) => Edit(record => record.AppleAlternateToken = token);

    public void SaveFacebookAlternateToken(string token) => Edit(record => record.FacebookAlternateToken = token);

    public void SaveFacebookToken(string userId, string token)
    {
        if (UserService.UserData is null) UserService.UserData = new UserData { UserId = "", FacebookUserId = userId, FacebookToken = token };
        else Edit(record => (record.FacebookUserId, record.FacebookToken) = (facebookService.GetUserId(), facebookService.GetToken()));
    }

    public void SaveLoginRealm(string realm)
    {
        if (UserService.UserData is null) UserService.UserData = new UserData { UserId = "", LoginRealm = realm };
        else Edit(record => record.LoginRealm = realm);
    }

    /// <summary>Whoever plays with another login goes on with it.</summary>
    private static void Leave(UserData record, string realm)
    {
        if (record.LoginRealm == realm) record.LoginRealm = null;
    }

    private static void Edit(Action<UserData> change)
    {
        if (UserService.UserData is not { } current) return;
        var copy = new UserData(current);
        change(copy);
        UserService.UserData = copy;
    }
}
