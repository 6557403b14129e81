/*
 * Holds a squad as a list of field player ids, whose order is kept, and one goalkeeper id apart
 * from it. Changes are made without regard to the size limits; the Is methods compare the present
 * state with them. A valid deck has at least 6 field players and a goalkeeper, a full one at least
 * 10 and a goalkeeper.
 */
namespace Rules.Footballers;

/// <summary>A player's squad: a goalkeeper and field players in their order, by footballer id.</summary>
public sealed class Deck : ICloneable
{
    public const int NoGoalKeeper = -1;
    private const int MostFootballers = 10;
    private const int FewestFootballers = 6;

    private readonly List<int> footballers = [];
    private int goalKeeper = NoGoalKeeper;

    /// <summary>Always true.</summary>
    public bool AddGoalKeeper(int id)
    {
        goalKeeper = id;
        return true;
    }

    /// <summary>False when he is in the deck already.</summary>
    public bool AddFootballer(int id)
    {
        if (footballers.Contains(id)) return false;
        footballers.Add(id);
        return true;
    }

    public void RemoveGoalKeeper() => goalKeeper = NoGoalKeeper;

    public void RemoveAllFootballer() => footballers.Clear();

    /// <summary>The list itself, not a copy.</summary>
    public List<int> GetFootballers() => footballers;

    public int GetGoalKeeper() => goalKeeper;

    /// <summary>
    /// Builds a new list on each call, with the goalkeeper last, or left out while there is none.
    /// </summary>
    public List<int> GetAllCards() => IsGoalKeeperFull() ? [.. footballers, goalKeeper] : [.. footballers];

    public bool IsFootballerFull() => footballers.Count >= MostFootballers;
    public bool IsMinCardFullFilled() => footballers.Count >= FewestFootballers;
    /// <summary>
    /// Id 0 counts as a goalkeeper; NoGoalKeeper, being -1, does not.
    /// </summary>
    public bool IsGoalKeeperFull() => goalKeeper >= 0;
    public bool IsDeckFull() => IsFootballerFull() && IsGoalKeeperFull();
    public bool IsValid() => IsMinCardFullFilled() && IsGoalKeeperFull();

    public void SwapFootballer(int firstIndex, int secondIndex) =>
        (footballers[firstIndex], footballers[secondIndex]) = (footballers[secondIndex], footballers[firstIndex]);

    public void SubstituteFootballerByIndex(int newFootballer, int index) => footballers[index] = newFootballer;

    /// <summary>
    /// The ids go into the clone's own list; sharing one list would let a change to either deck
    /// reach the other.
    /// </summary>
    public Deck Clone()
    {
        var clone = new Deck { goalKeeper = goalKeeper };
        clone.footballers.AddRange(footballers);
        return clone;
    }

    object ICloneable.Clone() => Clone();
}
