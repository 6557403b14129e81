namespace Rules.Matches;

/// <summary>A deck as it comes to a match, with the levels of its footballers.</summary>
public sealed record Squad(int Keeper, int KeeperLevel, IReadOnlyList<SquadMember> Footballers);

public readonly record struct SquadMember(int FootballerId, int Level);
