using Foundation.Economy;

namespace Game.Progression;

/// <summary>What a road's prize has brought.</summary>
internal static class ClaimedReward
{
    /// <summary>The counters follow once the player has seen it.</summary>
    public static async Task ShowAsync(IWyxViewContainer views, WyxUpdate? reward)
    {
        await views.Open(reward);
        CurrencyUpdater.Announce();
    }
}
