using Game.Footballers;

namespace Game.Match.Modes;

/// <summary>Keeps the footballers of one position.</summary>
public sealed class FilterFootballerByPosition<T> : IFootballerFilter where T : Footballer
{
    public List<FootballerData> ApplyFilter(List<FootballerData> candidates) => candidates.FindAll(candidate => candidate.Footballer is T);
}

/// <summary>Keeps all but the footballers of one position.</summary>
public sealed class FilterFootballerToExclude<T> : IFootballerFilter where T : Footballer
{
    public List<FootballerData> ApplyFilter(List<FootballerData> candidates) => candidates.FindAll(candidate => candidate.Footballer is not T);
}
