/*
 * Shows the reward window with a single card for 1500 coins, and a Close callback.
 */
using Game.Packs;

namespace Desktop;

public sealed class RewardSample() : WindowSample<RewardWindow>("Reward")
{
    protected override Task SetUp(RewardWindow window)
    {
        window.Setup(new RewardWindowData(Close, new CurrencyGachaCardData { ProductId = "coin", Amount = 1500, SpriteAssetKey = "coin" }));
        return Task.CompletedTask;
    }
}
