/*
 * Registers the questions that offer rules can ask about the player, each under a number and a
 * name. Most answers are looked up at the moment of the call; the missing amount is instead
 * remembered from the latest OnNotEnoughCurrencyEvent, for which the constructor subscribes and
 * Dispose unsubscribes.
 */
using Foundation.Analytics;
using Foundation.Core;
using Foundation.Economy;
using Foundation.Promotions;

namespace Game.Shop;

/// <summary>What the rules of offers may know of the player.</summary>
public sealed class SoccerDataAccessDelegate : DataAccessDelegate, IDisposable
{
    private readonly MatchTracker matchTracker;

    /// <summary>How much was lacking when he last could not pay.</summary>
    private long currencyMissingAmount;

    public SoccerDataAccessDelegate(MatchTracker matchTracker)
    {
        this.matchTracker = matchTracker;
        GlobalEventDispatcher.AddSubscriber<WyxHelperEvents.OnNotEnoughCurrencyEvent>(missing => currencyMissingAmount = missing.Amount, this);
    }

    public void Dispose() => GlobalEventDispatcher.RemoveSubscriber(this);

    protected override void Register()
    {
        base.Register();
        // Parameters of another count or type give null instead of an answer. The limit is
        // inclusive: with 50 missing, 50 is true and 49 false. Before the first event the amount
        // is 0.
        RegisterMethod(320, parameters => parameters is [int amount] ? currencyMissingAmount <= amount : null, "IsLastTransactionMissingCurrencyLower");
        RegisterMethod(330, static parameters => parameters is [string transaction] ? WyxHelper.HasEnoughCurrency(transaction, out _, out _) : null, "HasEnoughCurrency");
        RegisterMethod(350, static parameters => parameters is [string product] ? WyxHelper.HasProduct(product) : null, "HasProduct");
        RegisterMethod(360, static parameters => parameters is [string transaction] ? HasReachedLimit(transaction) : null, "HasTransactionReachedLimit");
        // A player whose data is absent counts as no payer.
        RegisterMethod(380, static _ => UserService.Implementation.UserData?.IsPayer == true, "IsPayer");
        RegisterMethod(400, _ => matchTracker.GetTotalMatchesPlayed(), "TotalMatchesPlayed");
    }

    private static bool HasReachedLimit(string transaction) => WyxService.Implementation.HasTransactionReachedLimit(WyxHelper.GetTransaction(transaction), out _);
}
