namespace Game.Packs;

/// <param name="OnCollectPress">Called once, when the player has seen enough.</param>
/// <param name="GachaPackRewards">What to list.</param>
public sealed record GachaOpeningSummaryWindowData(Action OnCollectPress, GachaPackRewards GachaPackRewards);
