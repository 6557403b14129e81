using Engine;

namespace Foundation.Core;

public interface IUserService
{
    UserData? UserData { get; set; }

    /// <summary>A second name for <see cref="UserData"/>.</summary>
    UserData? User { get; set; }
}

public delegate void UserWillUpdateEventHandler(UserData? from, UserData? to);

public delegate void UserUpdatedEventHandler(UserData? from, UserData? to);

/// <summary>The current player's record for code outside the container.</summary>
public static class UserService
{
    public static event UserWillUpdateEventHandler? UserWillUpdate;
    public static event UserUpdatedEventHandler? UserUpdated;

    public static IUserService Implementation
    {
        get => ServiceProvider<IUserService, DefaultUserService>.Implementation;
        set => ServiceProvider<IUserService, DefaultUserService>.Implementation = value;
    }

    public static UserData? UserData { get => Implementation.UserData; set => Implementation.UserData = value; }

    public static UserData? User { get => Implementation.User; set => Implementation.User = value; }

    internal static string? CurrentUserId => Implementation.UserData?.UserId;

    internal static void SignalUserWillUpdate(UserData? from, UserData? to) => UserWillUpdate?.Invoke(from, to);

    internal static void SignalUserUpdated(UserData? from, UserData? to) => UserUpdated?.Invoke(from, to);
}

/// <summary>Keeps the one record, on the device, whoever plays. A service that derives from it may keep it elsewhere.</summary>
public class DefaultUserService : DataAsset, IUserService, IServiceImplementation
{
    private const string SaveKey = "UserData";

    private UserData? userData;

    public virtual UserData? UserData
    {
        get => userData;
        set
        {
            UserService.SignalUserWillUpdate(userData, value);
            var previous = userData;
            userData = value;
            SaveToDisk();
            UserService.SignalUserUpdated(previous, value);
        }
    }

    public virtual UserData? User { get => UserData; set => UserData = value; }

    public virtual void SetSelfAsImplementation()
    {
        UserService.Implementation = this;
        LoadFromDisk();
    }

    public virtual void OnSetAsImplementation(object? previousImplementation) { }

    public virtual void OnRemovedAsImplementation() { }

    public virtual void SaveToDisk() => PersistenceService.Set(SaveKey, userData, null, PersistenceScope.Device);

    public virtual void LoadFromDisk() => UserData = PersistenceService.Get<UserData?>(SaveKey, null, PersistenceScope.Device);
}
