using Rules.Expressions;

namespace Rules.Economy;

public enum TradeOutcome
{
    Done,
    UnknownTransaction,
    LimitReached,
    ConditionFailed,
    InsufficientFunds,
}

/// <param name="Delta">What was added or taken.</param>
/// <param name="FinalValue">What the wallet holds now.</param>
public readonly record struct WalletChange(string Product, string Property, long Delta, long FinalValue);

/// <summary>One player as the server keeps him: every rule by which something is paid, taken or granted.</summary>
public sealed partial class Account(EconomyData data, AccountState state, Dice dice)
{
    /// <summary>The bundle of rewards that the server pays in prize road points.</summary>
    private const string PointsBundle = "alwaysOverridenBundle";

    private const string TutorialReward = "ftue_match02_reward";
    private const string GiftTicket = "gift_ticket";

    private readonly Dictionary<(string Product, string Property), long> deltas = [];

    public AccountState State => state;

    public long this[string product, string property] =>
        state.Wallet.TryGetValue(product, out var properties) ? properties.GetValueOrDefault(property) : 0;

    /// <summary>A new player.</summary>
    public static Account Create(EconomyData data, Dice dice, DateTimeOffset now)
    {
        var account = new Account(data, new AccountState { BankPoints = data.Bank.MaxPoints, BankRefilledAt = now }, dice);
        account.EnsureWallet();
        account.Grant(data.ContentOf(data.Wallets.StartingWallet));
        account.SignIn(now);
        return account;
    }

    /// <summary>Call it at the beginning of each session.</summary>
    public void SignIn(DateTimeOffset now)
    {
        EnsureWallet();
        BeginDay(now);
    }

    /// <summary>Brings the day's gift. Call it while a session lasts: a game may be open for days.</summary>
    /// <returns>A new day has begun.</returns>
    public bool BeginDay(DateTimeOffset now)
    {
        var today = DateOnly.FromDateTime(now.UtcDateTime);
        // Tomorrow's, too: he had it before the clock was set back over midnight. A gift of a later day says that the clock was wrong.
        if (state.LastGift == today || state.LastGift == today.AddDays(1)) return false;
        // Unused tickets do not add up.
        Change(GiftTicket, EconomyData.Amount, 1 - this[GiftTicket, EconomyData.Amount]);
        state.LastGift = today;
        return true;
    }

    /// <summary>What changed in the wallet since the last call, each value once. Send it with the answer, and never twice.</summary>
    public IReadOnlyList<WalletChange> TakeChanges()
    {
        WalletChange[] changes = [.. deltas.Where(change => change.Value != 0)
            .Select(change => new WalletChange(change.Key.Product, change.Key.Property, change.Value, this[change.Key.Product, change.Key.Property]))];
        deltas.Clear();
        return changes;
    }

    /// <summary>Does a transaction of the tables.</summary>
    /// <param name="name">The transaction.</param>
    /// <param name="isServerTriggered">The server does it by itself; false when the player asked for it.</param>
    /// <param name="isPaid">The store has confirmed the payment. Without it nothing that costs money is granted.</param>
    public TradeOutcome Perform(string name, bool isServerTriggered = false, bool isPaid = false)
    {
        if (data.FindTrade(name) is not { } trade) return TradeOutcome.UnknownTransaction;
        if (trade.Row.ClaimsLimit is { } limit && state.Claims.GetValueOrDefault(name) >= limit) return TradeOutcome.LimitReached;
        if (!HoldsCondition(trade, isServerTriggered)) return TradeOutcome.ConditionFailed;
        if (!isServerTriggered && trade.Bundle.Any(value => IsAhead(value.Product))) return TradeOutcome.ConditionFailed;
        if (trade.IsPaidInStore && !isPaid) return TradeOutcome.InsufficientFunds;
        if (Override(trade.Row.CostOverrideExpression, trade.Cost, isServerTriggered) is not { } cost) return TradeOutcome.ConditionFailed;
        if (Override(trade.Row.BundleOverrideExpression, trade.Bundle, isServerTriggered) is not { } bundle) return TradeOutcome.ConditionFailed;
        if (cost.Any(value => this[value.Product, value.Property] < value.Value)) return TradeOutcome.InsufficientFunds;

        if (trade.Row.ClaimsLimit is not null) state.Claims[name] = state.Claims.GetValueOrDefault(name) + 1;
        foreach (var (product, property, value) in cost) Change(product, property, -value);
        if (trade.Row.BundleName == PointsBundle) state.PrizeRoadPoints += PointsOf(name);
        // The tutorial's match also pays the points of the first prize.
        if (name == TutorialReward) state.PrizeRoadPoints += data.PrizeRoad[0].NeededPoints;
        Grant(bundle);
        return TradeOutcome.Done;
    }

    /// <summary>Raises a footballer by one level, which brings experience.</summary>
    public TradeOutcome Upgrade(string footballer)
    {
        var level = (int)this[footballer, EconomyData.Level] + 1;
        var outcome = Perform(EconomyData.UpgradeOf(footballer, level));
        if (outcome == TradeOutcome.Done) Learn(data.Numbers.ExperiencePerUpgradeLevel * level);
        return outcome;
    }

    /// <summary>Points that a transaction pays on the prize road: the number at the end of its name.</summary>
    public static int PointsOf(string transaction) =>
        int.TryParse(transaction.AsSpan(transaction.LastIndexOf('_') + 1), out var points) ? points : 0;

    private bool HoldsCondition(Trade trade, bool isServerTriggered) =>
        string.IsNullOrWhiteSpace(trade.Row.ConditionExpression)
        || data.Solver.SolveBoolean(trade.Row.ConditionExpression, name => name == "_current" ? CopyWallet() : null, ServerFunctions(isServerTriggered)) == true;

    /// <summary>The values that the expression makes of the usual ones; null when it cannot be evaluated.</summary>
    private IReadOnlyList<WalletValue>? Override(string? expression, IReadOnlyList<WalletValue> usual, bool isServerTriggered)
    {
        if (string.IsNullOrWhiteSpace(expression)) return usual;
        var bundle = data.Solver.SolveBundleDictionary(
            expression,
            name => name switch
            {
                "_default" => ToBundle(usual),
                "_current" => CopyWallet(),
                _ => null,
            },
            ServerFunctions(isServerTriggered));
        return bundle is null ? null : [.. ValuesOf(bundle)];
    }

    /// <summary>For expressions, which may write into what they are given.</summary>
    private BundleDictionary CopyWallet() => ToBundle(ValuesOf(state.Wallet));

    private static IEnumerable<WalletValue> ValuesOf(BundleDictionary bundle) =>
        bundle.SelectMany(product => product.Value.Select(value => new WalletValue(product.Key, value.Key, value.Value)));

    private static BundleDictionary ToBundle(IEnumerable<WalletValue> values)
    {
        var bundle = new BundleDictionary();
        foreach (var (product, property, value) in values) bundle.TryAdd(product, property, value);
        return bundle;
    }

    private static Func<string, object[], object?> ServerFunctions(bool isServerTriggered) =>
        (name, arguments) => name == "wyx::is_server_triggered" && arguments.Length == 0 ? isServerTriggered : null;

    /// <summary>Conditions fail on values that a wallet lacks, so every wallet holds all of them, most at 0.</summary>
    private void EnsureWallet()
    {
        foreach (var (product, property, value) in data.ContentOf(data.Wallets.EnsureWallet)) state.Wallet.TryAdd(product, property, value);
    }

    private void Grant(IEnumerable<WalletValue> values)
    {
        foreach (var (product, property, value) in values)
        {
            if (property == EconomyData.Cards && value > 0) Receive((product, (int)value));
            else Change(product, property, value);
        }
    }

    private void Change(string product, string property, long delta)
    {
        state.Wallet.TryAdd(product, property, 0);
        state.Wallet[product][property] += delta;
        deltas[(product, property)] = deltas.GetValueOrDefault((product, property)) + delta;
    }
}
