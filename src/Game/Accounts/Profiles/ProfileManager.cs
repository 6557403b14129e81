namespace Game.Accounts;

/// <summary>Holds the profiles of the two players, and gives the screens what the current mode shows of them.</summary>
public sealed class ProfileManager
{
    public const string GuestProfilePictureName = "Photo_Profile_Default";

    private readonly IRandomBotProfileGenerator botProfileGenerator;
    private readonly CountryInfoCollection countries;
    private readonly CoachInfo coach;
    private IProfileProvider profileProvider;

    public ProfileManager(IRandomBotProfileGenerator botProfileGenerator, CountryInfoCollection countries, CoachInfo coach)
    {
        (this.botProfileGenerator, this.countries, this.coach) = (botProfileGenerator, countries, coach);
        Clear();
        profileProvider = new LocalProfileProvider(LocalUserProfileManager, countries);
    }

    /// <summary>Where profile pictures lie, with a slash at the end; the program sets it.</summary>
    public static string ProfilePicturesBaseUrl { get; set; } = "";

    public static string GuestProfilePictureURL => ProfilePicturesBaseUrl + GuestProfilePictureName;

    public UserProfileManager LocalUserProfileManager { get; } = new();

    /// <summary>Over a slow line his picture takes longer than the match needs to begin, and nobody would see whom he meets.</summary>
    public UserProfileManager OpponentUserProfileManager { get; } = new() { LongestWaitForPicture = 0.5 };

    /// <summary>Known even when his profile could not be fetched; null for an opponent whom this client has made up.</summary>
    public string? OpponentUserId { get; set; }

    /// <summary>Back to the defaults; the downloaded pictures stay until others are fetched.</summary>
    public void Clear()
    {
        LocalUserProfileManager.Reset();
        LocalUserProfileManager.UpdateFields(
            new DisplayNameField(), new DeltaLevelField(), new DeltaXpField(), new LevelField(), new XpField(), new TrophyPointField(),
            new ProfilePictureField { Value = GuestProfilePictureURL }, new CountryCodeField(), new FTUEField());
        ClearOpponent();
    }

    public void ClearOpponent()
    {
        OpponentUserProfileManager.Reset();
        OpponentUserProfileManager.UpdateFields(
            new DisplayNameField(), new TrophyPointField(), new ProfilePictureField { Value = GuestProfilePictureURL }, new CountryCodeField());
    }

    public void SetLocalProfileProvider() => profileProvider = new LocalProfileProvider(LocalUserProfileManager, countries);

    public void SetPvPProfileProvider() => profileProvider = new MatchMakingProfileProvider(LocalUserProfileManager, OpponentUserProfileManager, countries);

    public void SetFTUEProfileProvider() => profileProvider = new FTUEProfileProvider(LocalUserProfileManager, countries, coach);

    public UserProfileData GetLocalUserProfile() => profileProvider.GetLocalUserProfile();

    public UserProfileData GetOpponentUserProfile() => profileProvider.GetOpponentUserProfile();

    public async Task GenerateBotProfile()
    {
        OpponentUserId = null;
        OpponentUserProfileManager.UpdateFields(await botProfileGenerator.GetRandomBotProfile());
        await OpponentUserProfileManager.CacheProfileImage();
    }
}
