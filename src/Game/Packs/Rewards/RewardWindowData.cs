namespace Game.Packs;

/// <param name="OnContinueCallback">Called when the player goes on.</param>
/// <param name="GachaCardData">What he has won.</param>
public sealed record RewardWindowData(Action? OnContinueCallback, IGachaCardData GachaCardData);
