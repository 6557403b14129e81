using Foundation.Core;

namespace Game.Match.Modes;

public sealed class EnergyManager : SceneSingleton<EnergyManager>
{
    public IPlayerEnergyHandler PlayerEnergyHandler { get; private set; } = default!;
    public bool CanAfford(int energyCost) => default!;
}
