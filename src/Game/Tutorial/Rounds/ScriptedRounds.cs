using Engine;
using Zelmora.Gameplay.UserProto;
using static Game.Tutorial.IFTUEScriptedRoundEvents;

namespace Game.Tutorial;

/// <summary>The player's midfielder goes past the coach's and scores.</summary>
public sealed class FirstMatchFirstRoundEvents : DataAsset, IFTUEScriptedRoundEvents
{
    public RoundEvent[] GetRoundEvents() =>
    [
        GetKickOffEvent(1, 3), GetConflictEvent(1, 3, true, 3), GetShootEvent(1, 3, true),
    ];
}

/// <summary>The player's defender stops the coach's striker; the shot misses.</summary>
public sealed class FirstMatchSecondRoundEvents : DataAsset, IFTUEScriptedRoundEvents
{
    public RoundEvent[] GetRoundEvents() =>
    [
        GetKickOffEvent(2, 3), GetConflictEvent(2, 3, true, 3), GetPassEvent(2, 3, 4), GetConflictEvent(2, 4, false, 2), GetPassEvent(1, 2, 3), GetConflictEvent(1, 3, true, 3),
        GetShootEvent(1, 3, false),
    ];
}

/// <summary>As before, but now a forward waits for the pass.</summary>
public sealed class FirstMatchThirdRoundEvents : DataAsset, IFTUEScriptedRoundEvents
{
    public RoundEvent[] GetRoundEvents() =>
    [
        GetKickOffEvent(2, 3), GetConflictEvent(2, 3, true, 3), GetPassEvent(2, 3, 4), GetConflictEvent(2, 4, false, 2), GetPassEvent(1, 2, 3), GetConflictEvent(1, 3, true, 3),
        GetPassEvent(1, 3, 4), GetShootEvent(1, 4, true),
    ];
}

/// <summary>The coach gets past one, but not past two.</summary>
public sealed class SecondMatchFirstRoundEvents : DataAsset, IFTUEScriptedRoundEvents
{
    public RoundEvent[] GetRoundEvents() =>
    [
        GetKickOffEvent(2, 3), GetConflictEvent(2, 3, true, 3), GetConflictEvent(2, 3, false, 2), GetPassEvent(1, 2, 3), GetConflictEvent(1, 3, true, 3), GetShootEvent(1, 3, true),
    ];
}

/// <summary>The midfielder with a star wins at once.</summary>
public sealed class SecondMatchSecondRoundEvents : DataAsset, IFTUEScriptedRoundEvents
{
    public RoundEvent[] GetRoundEvents() =>
    [
        GetKickOffEvent(2, 3), GetConflictEvent(2, 3, false, 3), GetShootEvent(1, 3, true),
    ];
}

/// <summary>Over both wings.</summary>
public sealed class SecondMatchThirdRoundEvents : DataAsset, IFTUEScriptedRoundEvents
{
    public RoundEvent[] GetRoundEvents() =>
    [
        GetKickOffEvent(2, 4), GetConflictEvent(2, 4, false, 4), GetPassEvent(1, 4, 6), GetConflictEvent(1, 6, true, 2), GetShootEvent(1, 6, true),
    ];
}
