// Only until the real ones land, in a few minutes. Whoever lands them deletes this file.
using Engine;
namespace Game.Footballers;
public sealed class FootballerData { }
public sealed class FootballerStatsHandler { }
public sealed class FootballerCardView : Component { }
public interface IFootballerFilter { }
public interface INode { Type NodeType { get; } }
