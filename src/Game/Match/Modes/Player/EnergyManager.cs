using Engine;

namespace Game.Match.Modes;

public sealed class EnergyManager : Component
{
    public static EnergyManager? Instance { get; private set; } = default!;
    public IPlayerEnergyHandler PlayerEnergyHandler { get; private set; } = default!;
    public bool CanAfford(int energyCost) => default!;
}
