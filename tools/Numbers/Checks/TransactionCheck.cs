/*
 * Checks transactions together with the bundles, costs and store purchases that they name. Run
 * takes each transaction through its bundle, its cost and its three expressions, and then looks at
 * the tables from the other side: values, store rows and costs that no transaction uses.
 * Expressions are really evaluated, against a wallet that holds only the bundle named by
 * EnsureWallet. Findings go into the shared Problems, and a failed expression does not stop the
 * run.
 */
using Antlr4.Runtime.Misc;
using Rules.Configuration;
using Rules.Expressions;
using Rules.Wyx;

namespace Numbers.Checks;

/// <summary>Transactions grant something, cost something that exists, and their expressions can be evaluated for every player.</summary>
public sealed class TransactionCheck(ITableProvider tables, Problems problems)
{
    private readonly Transactions transactions = tables.Get<Transactions>();
    private readonly InappCosts storeCosts = tables.Get<InappCosts>();
    private readonly Inapps storePurchases = tables.Get<Inapps>();
    private readonly ILookup<string, BundleProduct> bundles = tables.Get<BundleProducts>().Values.ToLookup(row => row.BundleName);
    private readonly ILookup<string, ProductsCost> walletCosts = tables.Get<ProductsCosts>().Values.ToLookup(row => row.CostName);
    /// <summary>
    /// The bundle in the first row of Settings; it fills the wallet for trying expressions and is
    /// the only one that may hold values of 0.
    /// </summary>
    private readonly string ensuredBundle = tables.Get<Settings>().Values.First().EnsureWallet;

    public void Run()
    {
        foreach (var transaction in transactions.Values)
        {
            CheckBundle(transaction);
            CheckCost(transaction);
            CheckExpression(transaction, "condition_expression", transaction.ConditionExpression, typeof(bool));
            CheckExpression(transaction, "cost_override_expression", transaction.CostOverrideExpression, typeof(BundleDictionary));
            CheckExpression(transaction, "bundle_override_expression", transaction.BundleOverrideExpression, typeof(BundleDictionary));
        }
        CheckValues();
        CheckStore();
        // Here the search goes from the costs to the transactions, to find costs that are left
        // over.
        foreach (var cost in tables.Get<Costs>().Keys.Except(transactions.Values.Select(transaction => transaction.CostName)))
            problems.Add<Costs>(cost, null, "no transaction has this cost");
    }

    private void CheckBundle(Transaction transaction)
    {
        // The one bundle name excepted here may be without rows, as an override is expected to
        // supply its content.
        if (transaction.BundleName is not { } bundle) problems.Add<Transactions>(transaction.Name, "bundle_name", "it grants nothing");
        else if (!bundles[bundle].Any() && bundle != "alwaysOverridenBundle") problems.Add<Transactions>(transaction.Name, "bundle_name", $"\"{bundle}\" is empty");
    }

    private void CheckCost(Transaction transaction)
    {
        if (transaction.CostName is not { } cost) return;
        var inStore = storeCosts.TryGetValue(cost, out var storeCost);
        // Equal answers are the mistake: both true means that the cost is in the store and in the
        // wallet, both false that it is in neither.
        if (inStore == walletCosts[cost].Any())
            problems.Add<Transactions>(transaction.Name, "cost_name", $"\"{cost}\" must be paid either in the store or from the wallet");
        // The store purchase and the transaction each name a bundle, and the two must be the same.
        if (inStore && storePurchases[storeCost!.InappName].DefaultBundle != transaction.BundleName)
            problems.Add<Transactions>(transaction.Name, "bundle_name", "the store purchase grants another bundle");
    }

    /// <summary>
    /// Evaluates one expression and compares the type of its result with the expected one. An empty
    /// expression is allowed and skipped.
    /// </summary>
    private void CheckExpression(Transaction transaction, string column, string? text, Type expected)
    {
        if (string.IsNullOrWhiteSpace(text)) return;
        try
        {
            // The solver asks GetVariable for variables and the lambda for functions; the only
            // function answered here is wyx::is_server_triggered, with false.
            var value = new DefaultExpressionSolver().EvaluateOrThrow(text, GetVariable, (name, _) => name == "wyx::is_server_triggered" ? false : null);
            // The type must match exactly, and a result of null is reported too.
            if (value?.GetType() != expected) problems.Add<Transactions>(transaction.Name, column, $"it gives a {value?.GetType().Name}, not a {expected.Name}");
            // When operators group to the right, 10 - 3 - 2 is 10 - (3 - 2) = 9 and not 5. Such a
            // chain evaluates without an error, so it needs a check of its own.
            foreach (var chain in OperatorChains.FindIn(text))
                problems.Add<Transactions>(transaction.Name, column, $"put parentheses into \"{chain}\": operators group to the right");
        }
        catch (ParseCanceledException error)
        {
            // The inner error, where there is one, is the cause and tells more than the cancelled
            // parse.
            problems.Add<Transactions>(transaction.Name, column, error.InnerException?.Message ?? error.Message);
        }

        // What every wallet holds: other values fail for some players.
        object? GetVariable(string name)
        {
            // "_current" is known to all three expressions, "_default" only to the two overrides;
            // a condition that uses it gets null, as for an unknown name.
            if (name != "_current" && (name != "_default" || column == "condition_expression")) return null;
            // Each request builds a new wallet, so an expression that changed one could not affect
            // the next.
            var wallet = new BundleDictionary();
            foreach (var value in bundles[ensuredBundle]) wallet.TryAdd(value.ProductName, value.PropertyName, value.Value);
            return wallet;
        }
    }

    private void CheckValues()
    {
        // A value of 0 makes sense only in the ensured bundle, where it says that a wallet has the
        // product but none of it yet. Negative values are reported there as well.
        foreach (var (key, row) in tables.Get<BundleProducts>())
            if (row.Value < 0 || row.Value == 0 && row.BundleName != ensuredBundle) problems.Add<BundleProducts>(key, "value", "it must be above 0");
        foreach (var (key, row) in tables.Get<ProductsCosts>())
            if (row.Value <= 0) problems.Add<ProductsCosts>(key, "value", "it must be above 0");
    }

    private void CheckStore()
    {
        // One report for each shared purchase, at the last of the costs that share it.
        foreach (var shared in storeCosts.Values.GroupBy(cost => cost.InappName).Where(costs => costs.Count() > 1))
            problems.Add<InappCosts>(shared.Last().CostName, "inapp_name", "a store purchase belongs to one transaction");
        foreach (var purchase in storePurchases.Values)
        {
            if (purchase.Type is not ("consumable" or "non-consumable" or "subscription")) problems.Add<Inapps>(purchase.Name, "type", $"\"{purchase.Type}\" is unknown");
            if (storeCosts.Values.All(cost => cost.InappName != purchase.Name)) problems.Add<Inapps>(purchase.Name, null, "nothing is bought with it");
        }
        // Each price tier needs a price in each currency that occurs in any row. USD is appended
        // so that it is demanded even if no row has it: 5 tiers with EUR and USD need 10 prices.
        var prices = tables.Get<InappPriceTierLocales>();
        foreach (var tier in tables.Get<InappPriceTiers>().Keys)
            foreach (var currency in prices.Values.Select(price => price.CurrencyCode).Append("USD").Distinct())
                if (!prices.ContainsKey(new(tier, currency))) problems.Add<InappPriceTiers>(tier, null, $"it has no price in {currency}");
    }
}
