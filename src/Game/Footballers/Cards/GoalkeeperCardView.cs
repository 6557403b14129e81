namespace Game.Footballers;

public sealed class GoalkeeperCardView : BaseFootballerCardView;
