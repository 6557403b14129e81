namespace Game.Match.Server;

public sealed class GameplayNetworkManager : IDisposable
{
    public IPlaceFootballerRequestHandler PlaceFootballerRequestHandler { get; set; } = default!;
    public IPlaceFootballerResponseHandler PlaceFootballerResponseHandler { get; set; } = default!;
    public IReRollRequestHandler ReRollRequestHandler { get; set; } = default!;
    public IReRollResponseHandler ReRollResponseHandler { get; set; } = default!;
    public ISellFootballerRequestHandler SellFootballerRequestHandler { get; set; } = default!;
    public ISellFootballerResponseHandler SellFootballerResponseHandler { get; set; } = default!;
    public IMoveFootballerRequestHandler MoveFootballerRequestHandler { get; set; } = default!;
    public IMoveFootballerResponseHandler MoveFootballerResponseHandler { get; set; } = default!;
    public IRoundStartResponseHandler RoundStartResponseHandler { get; set; } = default!;
    public IReadyRequestHandler ReadyRequestHandler { get; set; } = default!;
    public IReadyResponseHandler ReadyResponseHandler { get; set; } = default!;
    public IRoundEvaluationResponseHandler RoundResultResponseHandler { get; set; } = default!;
    public IRoundAnimationFinishedRequestHandler RoundAnimationFinishedRequestHandler { get; set; } = default!;
    public IGameFinishedResponseHandler GameFinishedResponseHandler { get; set; } = default!;
    public IGameCancelledResponseHandler GameCancelledResponseHandler { get; set; } = default!;
    public QuitRoomRequestHandler QuitRoomRequestHandler { get; set; } = default!;
    public void LoadPvPHandlers() { }
    public void Dispose() { }
}
