/*
 * Builds the UserProfileData that windows show for both players, with one provider for each kind
 * of mode. Every call reads the fields the UserProfileManager holds at that moment and returns a
 * new object, so a later change of the profile shows only when a window asks again. The flags have
 * virtual methods of their own, which the profile methods call, so a derived provider can change a
 * flag and keep the rest. A missing field becomes null or 0.
 */
using Engine;
using Foundation.Config;
using Rules.Tables;

namespace Game.Accounts;

/// <summary>Decides what the screens of one mode get as the two players. A mode of its own may derive from one of these and show, say, other flags.</summary>
public interface IProfileProvider
{
    UserProfileData GetLocalUserProfile();
    UserProfileData GetOpponentUserProfile();
}

/// <summary>Outside matches.</summary>
public class LocalProfileProvider(UserProfileManager local, CountryInfoCollection countries) : IProfileProvider
{
    public virtual UserProfileData GetLocalUserProfile() => new()
    {
        UserName = local.DisplayName(),
        ProfilePicture = local.Picture,
        CountryFlag = GetLocalUserFlag(),
        Level = (int)GetLocalUserLevel(),
        Xp = (int)GetLocalUserXp(),
        ProgressionInLevel = GetProgressionInLevel(),
    };

    /// <summary>
    /// There is no opponent here, so the local player's own name and flag stand in. The picture
    /// stays null, and the numbers stay 0.
    /// </summary>
    public virtual UserProfileData GetOpponentUserProfile() => new() { UserName = local.DisplayName(), CountryFlag = GetOpponentUserFlag() };

    public virtual Picture? GetLocalUserFlag() => countries.FlagOf(local);

    public virtual Picture? GetOpponentUserFlag() => GetLocalUserFlag();

    /// <summary>
    /// Without a level field the result is 0, which then finds a row in the progression table only
    /// if that table has a level 0.
    /// </summary>
    private ulong GetLocalUserLevel() => local.TryGetField<LevelField>(out var level) ? level!.Value : 0;

    private ulong GetLocalUserXp() => local.TryGetField<XpField>(out var xp) ? xp!.Value : 0;

    private float GetProgressionInLevel()
    {
        // At level 3 with 50 XP and a RequiredXp of 200, the result is 0.25. It is not capped, so
        // 250 XP would give 1.25.
        var row = ConfigurationService.Get<LevelProgression>().Values.FirstOrDefault(r => (ulong)r.Level == GetLocalUserLevel());
        // A level without a row, or a row that requires 0 XP, gives 0, which avoids a division by
        // zero. The cast comes before the division to keep the fraction.
        return row is null || row.RequiredXp == 0 ? 0 : (float)GetLocalUserXp() / row.RequiredXp;
    }
}

/// <summary>In a match against another player or a bot.</summary>
public class MatchMakingProfileProvider(UserProfileManager local, UserProfileManager opponent, CountryInfoCollection countries) : IProfileProvider
{
    public virtual UserProfileData GetLocalUserProfile() => Profile(local, local.Picture, GetLocalUserFlag());

    /// <summary>Two players without a picture would look alike: for the opponent, windows have another one.</summary>
    public virtual UserProfileData GetOpponentUserProfile() => Profile(opponent, opponent.HasOwnPicture ? opponent.Picture : null, GetOpponentUserFlag());

    public virtual Picture? GetLocalUserFlag() => countries.FlagOf(local);

    public virtual Picture? GetOpponentUserFlag() => countries.FlagOf(opponent);

    /// <summary>
    /// The unchecked cast keeps the low 32 bits instead of throwing on a large value: 4294967291
    /// becomes -5.
    /// </summary>
    private static UserProfileData Profile(UserProfileManager player, Picture? picture, Picture? flag) => new()
    {
        UserName = player.DisplayName(),
        ProfilePicture = picture,
        CountryFlag = flag,
        TrophyPoints = player.TryGetField<TrophyPointField>(out var points) ? unchecked((int)points!.Value) : 0,
    };
}

/// <summary>In the tutorial: the opponent is the coach, under the player's own flag.</summary>
public class FTUEProfileProvider(UserProfileManager local, CountryInfoCollection countries, CoachInfo coach) : IProfileProvider
{
    public virtual UserProfileData GetLocalUserProfile() => new() { UserName = local.DisplayName(), ProfilePicture = local.Picture, CountryFlag = GetLocalUserFlag() };

    public virtual UserProfileData GetOpponentUserProfile() =>
        new() { UserName = coach.Name, ProfilePicture = coach.ProfilePicture, CountryFlag = GetOpponentUserFlag() };

    public virtual Picture? GetLocalUserFlag() => countries.FlagOf(local);

    public virtual Picture? GetOpponentUserFlag() => GetLocalUserFlag();
}

internal static class ProfileReading
{
    public static string? DisplayName(this UserProfileManager player) => player.TryGetField<DisplayNameField>(out var name) ? name!.Value : null;

    /// <summary>
    /// A player without a country field still goes to GetFlag, with null as the country.
    /// </summary>
    public static Picture? FlagOf(this CountryInfoCollection countries, UserProfileManager player) =>
        countries.GetFlag(player.TryGetField<CountryCodeField>(out var country) ? country!.Value : null);
}
