using Engine;
using Game.Footballers;

namespace Game.Match.Modes;

public sealed partial class PlayerRoundState
{
    /// <summary>One card of each footballer, then the further copies of those who play in the field.</summary>
    public void SetDeck(IEnumerable<Footballer> footballers)
    {
        Footballer[] squad = [.. footballers];
        PlayerDeck = [.. squad.Select(NewCard)];
        AddDuplicates(squad);
    }

    public void AddDuplicates(IEnumerable<Footballer> footballers)
    {
        var copies = GameplayManager.Instance!.GameSettings.DuplicateCardCountToBeAdded;
        foreach (var footballer in footballers.Where(footballer => footballer is not GoalKeeper))
            for (var i = 0; i < copies; i++) PlayerDeck.Add(NewCard(footballer));
    }

    public void RemoveCardFromDeck(FootballerData footballerData) => PlayerDeck.Remove(footballerData);

    public FootballerData? GetFootballerInfoFromDeck(int footballerId) => PlayerDeck.Find(card => card.Footballer.Id == footballerId);

    public List<FootballerData> GetAllFootballerInfoFromDeck(int footballerId) => PlayerDeck.FindAll(card => card.Footballer.Id == footballerId);

    /// <summary>Draws from the match deck. Never the same card twice, so it may be fewer than asked for.</summary>
    public FootballerData[] GetRandomFootballerData(int count, IFootballerFilter[] filters)
    {
        var candidates = filters.Aggregate(new List<FootballerData>(PlayerDeck), (left, filter) => filter.ApplyFilter(left));
        if (count >= candidates.Count) return [.. candidates];
        var drawn = new List<FootballerData>();
        for (var i = 0; i < count; i++)
        {
            var footballer = candidates[Chance.Below(candidates.Count)].Footballer.Id;
            if (GetAllFootballerInfoFromDeck(footballer).Find(card => !drawn.Contains(card)) is { } card) drawn.Add(card);
        }
        return [.. drawn];
    }

    /// <summary>A card of the match deck for each id, another copy for an id that comes again; nothing where the deck has none left.</summary>
    public FootballerData?[] GetFootballerData(IEnumerable<int> footballerIds)
    {
        var found = new List<FootballerData?>();
        foreach (var id in footballerIds) found.Add(GetAllFootballerInfoFromDeck(id).Find(card => !found.Contains(card)));
        return [.. found];
    }

    private static FootballerData NewCard(Footballer footballer) => FootballerInfoFactory.CreateFootballerInfo(footballer, footballer.GetLevelFromWallet(), 0);
}
