using Engine;

namespace Game.Progression;

/// <summary>A place on the trophy road; its required points name it towards the server.</summary>
public interface ITrophyRoadMilestone
{
    uint PointsRequired { get; }
    bool IsLocked { get; set; }
    bool IsClaimed { get; set; }
}

/// <summary>A new stadium. Reaching it claims it.</summary>
public sealed class TrophyRoadStadiumMilestone : ITrophyRoadMilestone
{
    public uint Id { get; init; }
    public uint PointsRequired { get; init; }
    public bool IsLocked { get; set; }
    public bool IsClaimed { get; set; }
    public string TierId { get; init; } = "";
    public string TierIdNumber { get; init; } = "";

    /// <summary>The key of the text that the player reads.</summary>
    public string StadiumName { get; init; } = "";

    public string StadiumAssetName { get; init; } = "";

    /// <summary>The name that its sky and its land share.</summary>
    public string StadiumBackgroundAssetName { get; init; } = "";

    public List<string> FootballersIds { get; init; } = [];
    public uint NumberOfRounds { get; init; }
    public string Formation { get; init; } = "";
    public string FormationAssetName { get; init; } = "";
}

public sealed class TrophyRoadRewardMilestone : ITrophyRoadMilestone
{
    public uint Id { get; init; }
    public uint PointsRequired { get; init; }
    public bool IsLocked { get; set; }
    public bool IsClaimed { get; set; }
    public string TransactionId { get; init; } = "";
    public string ProductId { get; init; } = "";
    public string LocalizedName { get; init; } = "";
    public long Value { get; init; }
    public string ProductType { get; init; } = "";
    public string RewardAssetName { get; init; } = "";
    public Color GlowColor { get; init; }
    public Color BackgroundColor { get; init; }
    public Color DarkOverlayColor { get; init; }
}
