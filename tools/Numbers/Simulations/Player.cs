namespace Numbers.Simulations;

/// <summary>A kind of player whose life is simulated.</summary>
/// <param name="Minutes">He plays so long every day.</param>
/// <param name="Sessions">In so many sessions.</param>
/// <param name="Skill">What his own play is worth, in levels of his squad.</param>
/// <param name="Pays">Buys the first offer, and cash once a month.</param>
public sealed record Player(string Name, int Minutes, int Sessions, double Skill, bool Pays = false)
{
    public static IReadOnlyList<Player> All { get; } =
    [
        new("10 min, weak", 10, 1, -1), new("10 min", 10, 1, 0), new("10 min, strong", 10, 1, 1),
        new("40 min, weak", 40, 2, -1), new("40 min", 40, 2, 0), new("40 min, strong", 40, 2, 1),
        new("2 h, weak", 120, 3, -1), new("2 h", 120, 3, 0), new("2 h, strong", 120, 3, 1),
        new("10 min, pays", 10, 1, 0, Pays: true), new("40 min, pays", 40, 2, 0, Pays: true),
    ];
}
