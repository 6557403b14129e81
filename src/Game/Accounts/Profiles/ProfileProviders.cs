using Engine;
using Foundation.Config;
using Game.App;
using Game.Footballers;
using Rules.Tables;

namespace Game.Accounts;

/// <summary>Decides what the screens of one mode get as the two players.</summary>
public interface IProfileProvider
{
    UserProfileData GetLocalUserProfile();
    UserProfileData GetOpponentUserProfile();
}

/// <summary>Outside matches.</summary>
public sealed class LocalProfileProvider(UserProfileManager local) : IProfileProvider
{
    public UserProfileData GetLocalUserProfile() => new()
    {
        UserName = local.DisplayName(),
        ProfilePicture = local.Picture,
        CountryFlag = local.Flag(),
        Level = (int)GetLocalUserLevel(),
        Xp = (int)GetLocalUserXp(),
        ProgressionInLevel = GetProgressionInLevel(),
    };

    public UserProfileData GetOpponentUserProfile() => new() { UserName = local.DisplayName(), CountryFlag = local.Flag() };

    private ulong GetLocalUserLevel() => local.TryGetField<LevelField>(out var level) ? level!.Value : 0;

    private ulong GetLocalUserXp() => local.TryGetField<XpField>(out var xp) ? xp!.Value : 0;

    private float GetProgressionInLevel()
    {
        var row = ConfigurationService.Get<LevelProgression>().Values.FirstOrDefault(r => (ulong)r.Level == GetLocalUserLevel());
        return row is null || row.RequiredXp == 0 ? 0 : (float)GetLocalUserXp() / row.RequiredXp;
    }
}

/// <summary>In a match against another player or a bot.</summary>
public sealed class MatchMakingProfileProvider(UserProfileManager local, UserProfileManager opponent) : IProfileProvider
{
    public UserProfileData GetLocalUserProfile() => Profile(local);
    public UserProfileData GetOpponentUserProfile() => Profile(opponent);

    private static UserProfileData Profile(UserProfileManager player) => new()
    {
        UserName = player.DisplayName(),
        ProfilePicture = player.Picture,
        CountryFlag = player.Flag(),
        TrophyPoints = player.TryGetField<TrophyPointField>(out var points) ? unchecked((int)points!.Value) : 0,
    };
}

/// <summary>In the tutorial: the opponent is the coach, under the player's own flag.</summary>
public sealed class FTUEProfileProvider(UserProfileManager local) : IProfileProvider
{
    private readonly CoachInfo coachInfo = GameInstaller.ResolveDependency<CoachInfo>();

    public UserProfileData GetLocalUserProfile() => new() { UserName = local.DisplayName(), ProfilePicture = local.Picture, CountryFlag = local.Flag() };

    public UserProfileData GetOpponentUserProfile() =>
        new() { UserName = coachInfo.CoachName, ProfilePicture = coachInfo.ProfilePicture, CountryFlag = local.Flag() };
}

internal static class ProfileReading
{
    public static string? DisplayName(this UserProfileManager player) => player.TryGetField<DisplayNameField>(out var name) ? name!.Value : null;

    public static Picture? Flag(this UserProfileManager player) =>
        GameInstaller.ResolveDependency<CountryInfoCollection>().GetFlag(player.TryGetField<CountryCodeField>(out var country) ? country!.Value : null);
}
