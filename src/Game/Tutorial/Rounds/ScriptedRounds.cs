using Engine;
using Zelmora.Gameplay.UserProto;
using static Game.Tutorial.ScriptedEvents;

namespace Game.Tutorial;

/// <summary>The player's midfielder goes past the coach's and scores.</summary>
public sealed class FirstMatchFirstRoundEvents : DataAsset, IFTUEScriptedRoundEvents
{
    public RoundEvent[] GetRoundEvents() =>
    [
        KickOff(1, 3), Conflict(1, 3, true, 3), Shoot(1, 3, true),
    ];
}

/// <summary>The player's defender stops the coach's striker; the shot misses.</summary>
public sealed class FirstMatchSecondRoundEvents : DataAsset, IFTUEScriptedRoundEvents
{
    public RoundEvent[] GetRoundEvents() =>
    [
        KickOff(2, 3), Conflict(2, 3, true, 3), Pass(2, 3, 4), Conflict(2, 4, false, 2), Pass(1, 2, 3), Conflict(1, 3, true, 3),
        Shoot(1, 3, false),
    ];
}

/// <summary>As before, but now a forward waits for the pass.</summary>
public sealed class FirstMatchThirdRoundEvents : DataAsset, IFTUEScriptedRoundEvents
{
    public RoundEvent[] GetRoundEvents() =>
    [
        KickOff(2, 3), Conflict(2, 3, true, 3), Pass(2, 3, 4), Conflict(2, 4, false, 2), Pass(1, 2, 3), Conflict(1, 3, true, 3),
        Pass(1, 3, 4), Shoot(1, 4, true),
    ];
}

/// <summary>The coach gets past one, but not past two.</summary>
public sealed class SecondMatchFirstRoundEvents : DataAsset, IFTUEScriptedRoundEvents
{
    public RoundEvent[] GetRoundEvents() =>
    [
        KickOff(2, 3), Conflict(2, 3, true, 3), Conflict(2, 3, false, 2), Pass(1, 2, 3), Conflict(1, 3, true, 3), Shoot(1, 3, true),
    ];
}

/// <summary>The midfielder with a star wins at once.</summary>
public sealed class SecondMatchSecondRoundEvents : DataAsset, IFTUEScriptedRoundEvents
{
    public RoundEvent[] GetRoundEvents() =>
    [
        KickOff(2, 3), Conflict(2, 3, false, 3), Shoot(1, 3, true),
    ];
}

/// <summary>Over both wings.</summary>
public sealed class SecondMatchThirdRoundEvents : DataAsset, IFTUEScriptedRoundEvents
{
    public RoundEvent[] GetRoundEvents() =>
    [
        KickOff(2, 4), Conflict(2, 4, false, 4), Pass(1, 4, 6), Conflict(1, 6, true, 2), Shoot(1, 6, true),
    ];
}
