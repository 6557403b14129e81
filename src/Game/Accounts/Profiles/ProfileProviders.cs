using Engine;
using Foundation.Config;
using Rules.Tables;

namespace Game.Accounts;

/// <summary>Decides what the screens of one mode get as the two players.</summary>
public interface IProfileProvider
{
    UserProfileData GetLocalUserProfile();
    UserProfileData GetOpponentUserProfile();
}

/// <summary>Outside matches.</summary>
public sealed class LocalProfileProvider(UserProfileManager local, CountryInfoCollection countries) : IProfileProvider
{
    public UserProfileData GetLocalUserProfile() => new()
    {
        UserName = local.DisplayName(),
        ProfilePicture = local.Picture,
        CountryFlag = countries.FlagOf(local),
        Level = (int)GetLocalUserLevel(),
        Xp = (int)GetLocalUserXp(),
        ProgressionInLevel = GetProgressionInLevel(),
    };

    public UserProfileData GetOpponentUserProfile() => new() { UserName = local.DisplayName(), CountryFlag = countries.FlagOf(local) };

    private ulong GetLocalUserLevel() => local.TryGetField<LevelField>(out var level) ? level!.Value : 0;

    private ulong GetLocalUserXp() => local.TryGetField<XpField>(out var xp) ? xp!.Value : 0;

    private float GetProgressionInLevel()
    {
        var row = ConfigurationService.Get<LevelProgression>().Values.FirstOrDefault(r => (ulong)r.Level == GetLocalUserLevel());
        return row is null || row.RequiredXp == 0 ? 0 : (float)GetLocalUserXp() / row.RequiredXp;
    }
}

/// <summary>In a match against another player or a bot.</summary>
public sealed class MatchMakingProfileProvider(UserProfileManager local, UserProfileManager opponent, CountryInfoCollection countries) : IProfileProvider
{
    public UserProfileData GetLocalUserProfile() => Profile(local, local.Picture);

    /// <summary>Two players without a picture would look alike: for the opponent, windows have another one.</summary>
    public UserProfileData GetOpponentUserProfile() => Profile(opponent, opponent.HasOwnPicture ? opponent.Picture : null);

    private UserProfileData Profile(UserProfileManager player, Picture? picture) => new()
    {
        UserName = player.DisplayName(),
        ProfilePicture = picture,
        CountryFlag = countries.FlagOf(player),
        TrophyPoints = player.TryGetField<TrophyPointField>(out var points) ? unchecked((int)points!.Value) : 0,
    };
}

/// <summary>In the tutorial: the opponent is the coach, under the player's own flag.</summary>
public sealed class FTUEProfileProvider(UserProfileManager local, CountryInfoCollection countries, CoachInfo coach) : IProfileProvider
{
    public UserProfileData GetLocalUserProfile() => new() { UserName = local.DisplayName(), ProfilePicture = local.Picture, CountryFlag = countries.FlagOf(local) };

    public UserProfileData GetOpponentUserProfile() =>
        new() { UserName = coach.CoachName, ProfilePicture = coach.ProfilePicture, CountryFlag = countries.FlagOf(local) };
}

internal static class ProfileReading
{
    public static string? DisplayName(this UserProfileManager player) => player.TryGetField<DisplayNameField>(out var name) ? name!.Value : null;

    public static Picture? FlagOf(this CountryInfoCollection countries, UserProfileManager player) =>
        countries.GetFlag(player.TryGetField<CountryCodeField>(out var country) ? country!.Value : null);
}
