using Engine;
using Game.Match.Pitch;

namespace Game.Match.Board;

/// <summary>The loaded stadium, as far as a match is played in it.</summary>
public sealed class Stadium : Component
{
    [Serialized] public NodeController NodeController { get; private set; } = null!;

    [Serialized] public StadiumPlayerStartIndicatorController StartIndicator { get; private set; } = null!;

    /// <summary>The mouth of the goal that the player's side attacks.</summary>
    [Serialized] public BoxCollider OpponentGoalAreaCollider { get; private set; } = null!;
    [Serialized] public SceneObject OpponentGoalPoint { get; private set; } = null!;

    [Serialized] public BoxCollider LocalGoalAreaCollider { get; private set; } = null!;
    [Serialized] public SceneObject LocalGoalPoint { get; private set; } = null!;

    /// <summary>The goal that a side attacks.</summary>
    public Transform GetGoalCollider(bool localTeam) => (localTeam ? OpponentGoalAreaCollider : LocalGoalAreaCollider).Transform;

    protected override void OnCreated() => StadiumManager.Instance.SetActiveStadium(this);
}
