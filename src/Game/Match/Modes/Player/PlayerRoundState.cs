using Game.Footballers;

namespace Game.Match.Modes;

public sealed class PlayerRoundState
{
    public int CurrentEnergy { get; set; } = default!;
    public int RemainingReRollCount { get; set; } = default!;
    public bool IsReady { get; set; } = default!;
    public bool IsActualLocalPlayer { get; set; } = default!;
    public event Action? OnHandUpdate { add { } remove { } }
    public void ToggleIsReady(bool isReady) { }
    public Dictionary<int, FootballerData?> SlotsInHand { get; set; } = default!;
    public Dictionary<int, FootballerData> GetCardsInHand() => default!;
    public void RemoveCardFromDeck(FootballerData footballerData) { }
    public void SetDeck(IEnumerable<Footballer> footballers) { }
    public FootballerData[] GetRandomFootballerData(int count, IFootballerFilter[] filters) => default!;
    public void SetNewHand(ICollection<int> footballerIds) { }
    public void SetNewHandAfterReroll(ICollection<int> footballerIds) { }
    public void RefreshHand() { }
}
