using Game.Match.Server;

namespace Game.Tutorial;

/// <summary>The steps of the tutorial write the opponent's line-up. Nobody resolves the round: it is written, too.</summary>
public sealed class FTUEFieldDataHandler : FieldDataHandler;
