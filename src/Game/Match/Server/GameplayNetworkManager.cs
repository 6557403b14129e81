namespace Game.Match.Server;

/// <summary>Through its slots a match speaks with whoever decides it. Each way to play loads handlers of its own; the slots are empty before the first match.</summary>
public sealed class GameplayNetworkManager(ZelmoraGameServer gameServer, Team team) : IDisposable
{
    public IPlaceFootballerRequestHandler PlaceFootballerRequestHandler { get; set; } = null!;
    public IPlaceFootballerResponseHandler PlaceFootballerResponseHandler { get; set; } = null!;
    public IReRollRequestHandler ReRollRequestHandler { get; set; } = null!;
    public IReRollResponseHandler ReRollResponseHandler { get; set; } = null!;
    public ISellFootballerRequestHandler SellFootballerRequestHandler { get; set; } = null!;
    public ISellFootballerResponseHandler SellFootballerResponseHandler { get; set; } = null!;
    public IMoveFootballerRequestHandler MoveFootballerRequestHandler { get; set; } = null!;
    public IMoveFootballerResponseHandler MoveFootballerResponseHandler { get; set; } = null!;
    public IRoundStartResponseHandler RoundStartResponseHandler { get; set; } = null!;
    public IReadyRequestHandler ReadyRequestHandler { get; set; } = null!;
    public IReadyResponseHandler ReadyResponseHandler { get; set; } = null!;
    public IRoundEvaluationResponseHandler RoundResultResponseHandler { get; set; } = null!;
    public IRoundAnimationFinishedRequestHandler RoundAnimationFinishedRequestHandler { get; set; } = null!;
    public IGameFinishedResponseHandler GameFinishedResponseHandler { get; set; } = null!;
    public IGameCancelledResponseHandler GameCancelledResponseHandler { get; set; } = null!;
    public QuitRoomRequestHandler QuitRoomRequestHandler { get; set; } = null!;

    /// <summary>For a match on the server to which the game has just connected. Call it before entering the room: its first messages come right behind the answer.</summary>
    public void LoadPvPHandlers()
    {
        var (reRolls, sales) = (new PvPReRollRequestHandler(gameServer), new PvPSellFootballerRequestHandler(gameServer));
        var (moves, placements) = (new PvPMoveFootballerRequestHandler(gameServer), new PvPPlaceFootballerRequestHandler(gameServer));
        ReRollRequestHandler = reRolls;
        ReRollResponseHandler = new PvPReRollResponseHandler(gameServer, reRolls);
        SellFootballerRequestHandler = sales;
        SellFootballerResponseHandler = new PvPSellFootballerResponseHandler(gameServer, sales);
        MoveFootballerRequestHandler = moves;
        MoveFootballerResponseHandler = new PvPMoveFootballerResponseHandler(gameServer, moves);
        ReadyRequestHandler = new PvPReadyRequestHandler(gameServer);
        ReadyResponseHandler = new PvPReadyResponseHandler(gameServer, team);
        PlaceFootballerRequestHandler = placements;
        PlaceFootballerResponseHandler = new PvPPlaceFootballerResponseHandler(gameServer, placements);
        RoundStartResponseHandler = new PvPRoundStartResponseHandler(gameServer);
        RoundResultResponseHandler = new PvPRoundResultResponseHandler(gameServer, team);
        RoundAnimationFinishedRequestHandler = new PvPRoundAnimationFinishedRequestHandler(gameServer);
        GameFinishedResponseHandler = new PvPGameFinishedResponseHandler(gameServer);
        GameCancelledResponseHandler = new PvPGameCancelledResponseHandler(gameServer);
        QuitRoomRequestHandler = new QuitRoomRequestHandler(gameServer);
    }

    /// <summary>For a match whose rounds are written already: READY is answered at once.</summary>
    public void LoadFTUEHandlers()
    {
        ReadyRequestHandler = new FTUERoundEvaluationRequestHandler(this);
        RoundResultResponseHandler = new FTUERoundEvaluationResponseHandler();
    }

    /// <summary>For a match whose single rounds are played on request.</summary>
    public void LoadLevelEditorHandlers(IReadyRequestHandler readyRequestHandler, IRoundEvaluationResponseHandler roundResultResponseHandler) =>
        (ReadyRequestHandler, RoundResultResponseHandler) = (readyRequestHandler, roundResultResponseHandler);

    /// <summary>Nobody listens to the server any more.</summary>
    public void Dispose()
    {
        IDisposable?[] listening =
        [
            PlaceFootballerResponseHandler, ReRollResponseHandler, SellFootballerResponseHandler, RoundStartResponseHandler, MoveFootballerResponseHandler,
            ReadyResponseHandler, RoundResultResponseHandler, GameFinishedResponseHandler, GameCancelledResponseHandler,
        ];
        foreach (var handler in listening) handler?.Dispose();
    }
}
