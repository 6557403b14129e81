using Foundation.Core;

namespace Game.Progression;

/// <summary>Remembers across restarts how far the player knows the road, and that a new stadium has not been shown yet.</summary>
public sealed class TrophyRoadPersistence
{
    private const string NewStadiumKey = "NewStadiumUnlocked", HighestPointsKey = "HighestTrophyPoints";

    /// <summary>Null before the first time.</summary>
    public uint? HighestPoints
    {
        get => PersistenceService.Get<uint?>(HighestPointsKey, null, PersistenceScope.User, UserService.UserData?.UserId);
        set => PersistenceService.Set(HighestPointsKey, value, null, PersistenceScope.User, UserService.UserData?.UserId);
    }

    public bool NewStadiumUnlocked
    {
        get => PersistenceService.Get(NewStadiumKey, null, PersistenceScope.User, UserService.UserData?.UserId, false);
        set => PersistenceService.Set(NewStadiumKey, value, null, PersistenceScope.User, UserService.UserData?.UserId);
    }
}
