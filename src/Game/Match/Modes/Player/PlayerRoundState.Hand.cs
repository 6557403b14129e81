using Game.Footballers;

namespace Game.Match.Modes;

public sealed partial class PlayerRoundState
{
    /// <summary>The hand by its places from left to right. A card that stays in the hand keeps its place.</summary>
    public Dictionary<int, FootballerData?> SlotsInHand { get; set; } = new() { [0] = null, [1] = null, [2] = null };

    public bool IsHandGenerated { get; set; }

    public event Action? OnHandUpdate;

    public void SetIsHandDistributed(bool isHandDistributed) => IsHandGenerated = isHandDistributed;

    /// <summary>The cards are as they were, but what is shown may not be.</summary>
    public void RefreshHand() => OnHandUpdate?.Invoke();

    /// <summary>Deals a hand from the match deck, without a server.</summary>
    public void SetNewHand()
    {
        var drawn = DrawHand();
        for (var i = 0; i < drawn.Length; i++) SlotsInHand[i] = drawn[i];
        IsHandGenerated = true;
        RefreshHand();
    }

    public void SetNewHand(ICollection<int> footballerIds)
    {
        SetNewHand(GetFootballerData(footballerIds));
        RefreshHand();
    }

    /// <summary>Whoever pressed the button shows the new cards in his own time.</summary>
    public void SetNewHandAfterReroll(ICollection<int> footballerIds) => SetNewHand(GetFootballerData(footballerIds));

    public void SetNewHandAndFireEvent(FootballerData?[] footballers)
    {
        SetNewHand(footballers);
        RefreshHand();
    }

    /// <summary>New cards take the places of those that left.</summary>
    public void SetNewHand(FootballerData?[] footballers)
    {
        var toClear = new Queue<int>(SlotsInHand.Keys.Where(slot => !footballers.Contains(SlotsInHand[slot])));
        foreach (var card in footballers)
        {
            if (SlotsInHand.ContainsValue(card)) continue;
            var slot = toClear.TryDequeue(out var left) ? left : SlotsInHand.Keys.Where(each => SlotsInHand[each] is null).Order().First();
            SlotsInHand[slot] = card;
        }
        foreach (var slot in toClear) SlotsInHand[slot] = null;
        IsHandGenerated = true;
    }

    public void SetNewHand(IReadOnlyList<FootballerData?> footballerData, IReadOnlyList<int> slotIds)
    {
        for (var i = 0; i < footballerData.Count; i++) SlotsInHand[slotIds[i]] = footballerData[i];
    }

    public void RemoveFromHand(FootballerData placedFootballerData)
    {
        foreach (var (slot, card) in SlotsInHand)
        {
            if (card != placedFootballerData) continue;
            SlotsInHand[slot] = null;
            break;
        }
        RefreshHand();
    }

    public Dictionary<int, FootballerData> GetCardsInHand() =>
        SlotsInHand.Where(slot => slot.Value is not null).ToDictionary(slot => slot.Key, slot => slot.Value!);

    internal FootballerData[] DrawHand()
    {
        var game = GameplayManager.Instance!;
        IFootballerFilter[] filters = [.. GameRulesManager.Instance!.GetFiltersForTurn(game.ActiveGameplay!.CurrentRoundNumber), new FilterFootballerToExclude<GoalKeeper>()];
        return GetRandomFootballerData(game.GameSettings.DeltaCardPerTurn, filters);
    }
}
