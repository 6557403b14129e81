using Foundation.Core;

namespace Game.Progression;

/// <summary>Remembers across restarts that a new stadium has not been shown yet.</summary>
public sealed class TrophyRoadPersistence
{
    private const string NewStadiumKey = "NewStadiumUnlocked";

    public bool NewStadiumUnlocked
    {
        get => PersistenceService.Get(NewStadiumKey, null, PersistenceScope.User, UserService.UserData?.UserId, false);
        set => PersistenceService.Set(NewStadiumKey, value, null, PersistenceScope.User, UserService.UserData?.UserId);
    }
}
