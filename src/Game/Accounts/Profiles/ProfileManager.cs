using Engine.Container;

namespace Game.Accounts;

/// <summary>Holds the profiles of the two players, and gives the screens what the current mode shows of them.</summary>
public sealed class ProfileManager
{
    public const string GuestProfilePictureName = "Photo_Profile_Default";

    [Inject] private readonly IRandomBotProfileGenerator botProfileGenerator = null!;

    private IProfileProvider profileProvider;

    public ProfileManager()
    {
        Clear();
        profileProvider = new LocalProfileProvider(LocalUserProfileManager);
    }

    /// <summary>Where profile pictures lie, with a slash at the end; the program sets it.</summary>
    public static string ProfilePicturesBaseUrl { get; set; } = "";

    public static string GuestProfilePictureURL => ProfilePicturesBaseUrl + GuestProfilePictureName;

    public UserProfileManager LocalUserProfileManager { get; } = new();

    public UserProfileManager OpponentUserProfileManager { get; } = new();

    /// <summary>Back to the defaults; the downloaded pictures stay until others are fetched.</summary>
    public void Clear()
    {
        LocalUserProfileManager.Reset();
        LocalUserProfileManager.UpdateFields(
            new DisplayNameField(), new DeltaLevelField(), new DeltaXpField(), new LevelField(), new XpField(), new TrophyPointField(),
            new ProfilePictureField { Value = GuestProfilePictureURL }, new CountryCodeField(), new FTUEField());
        OpponentUserProfileManager.Reset();
        OpponentUserProfileManager.UpdateFields(
            new DisplayNameField(), new TrophyPointField(), new ProfilePictureField { Value = GuestProfilePictureURL }, new CountryCodeField());
    }

    public void SetLocalProfileProvider() => profileProvider = new LocalProfileProvider(LocalUserProfileManager);

    public void SetPvPProfileProvider() => profileProvider = new MatchMakingProfileProvider(LocalUserProfileManager, OpponentUserProfileManager);

    public void SetFTUEProfileProvider() => profileProvider = new FTUEProfileProvider(LocalUserProfileManager);

    public UserProfileData GetLocalUserProfile() => profileProvider.GetLocalUserProfile();

    public UserProfileData GetOpponentUserProfile() => profileProvider.GetOpponentUserProfile();

    public async Task GenerateBotProfile()
    {
        OpponentUserProfileManager.UpdateFields(await botProfileGenerator.GetRandomBotProfile());
        await OpponentUserProfileManager.CacheProfileImage();
    }
}
