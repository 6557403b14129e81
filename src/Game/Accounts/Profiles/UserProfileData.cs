using Engine;

namespace Game.Accounts;

/// <summary>What windows show of a player. What a provider does not know stays empty.</summary>
public sealed class UserProfileData
{
    public string? UserName;
    public Picture? CountryFlag;
    public Picture? ProfilePicture;
    public int Level;
    public int Xp;
    public int TrophyPoints;
    public float ProgressionInLevel;
}

/// <summary>Who plays against the player in the tutorial.</summary>
public sealed class CoachInfo : DataAsset
{
    [Serialized] private string coachName = "";
    [Serialized] public Picture? ProfilePicture;

    public override string Name { get => coachName; set => coachName = value; }
}
