namespace Game.Match.Modes;

public interface IPlayerEnergyHandler
{
    public static event Action<int, int>? OnEnergyUpdated { add { } remove { } }
    void AddEnergy(int energy);
    void SpendEnergy(int energy);
    void SetEnergy(int energy);
    void AddNewRoundEnergy();
}
