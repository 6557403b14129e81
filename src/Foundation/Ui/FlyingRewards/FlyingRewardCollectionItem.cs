using Engine;

namespace Foundation.Ui;

/// <summary>One kind of reward that can fly.</summary>
public sealed class FlyingRewardCollectionItem : DataAsset
{
    [Serialized] public string Id { get; set; } = "";

    [Serialized] public Template FlyingRewardTemplate { get; set; } = null!;

    /// <summary>Plays at the end point from the first arrival on.</summary>
    [Serialized] public Template? OnDestroyAnimationTemplate { get; set; }

    /// <summary>Plays where an icon lands.</summary>
    [Serialized] public Template? LandingObjectTemplate { get; set; }

    [Serialized] public FlyingRewardAnimationSettings FlyingRewardAnimationSettings { get; set; } = new();
}
