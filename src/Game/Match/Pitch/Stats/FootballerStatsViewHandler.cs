using Engine;
using Rules.Footballers;

namespace Game.Match.Pitch;

public sealed class FootballerStatsViewHandler : Component
{
    public void SetActiveStats(bool active) { }
    public void PlayConflictAnimation(bool isAttacker) { }
    public void DimAllStats() { }
    public void DimStat<T>() where T : Stat { }
    public void StopDim() { }
}
