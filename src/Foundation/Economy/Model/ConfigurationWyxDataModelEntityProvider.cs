/*
 * Serves the wallet's entities out of the configuration tables and caches what it has wrapped.
 * Lookups first run CheckConfigurationPlugin, which registers a plugin with ConfigurationService
 * once; the plugin empties the product, bundle and transaction caches when the tables are cleared
 * or modified. Dispose removes it. Nothing here locks, so calls from several threads must not
 * overlap.
 */
using Foundation.Config;
using Rules.Configuration;
using Rules.Wyx;

namespace Foundation.Economy;

public sealed class ConfigurationWyxDataModelEntityProvider : IWyxDataModelEntityProvider, IDisposable
{
    private const string AmountPropertyName = "amount";

    /// <summary>
    /// The table comes as a function, not as an object, so that a cache filled again after a clear
    /// reads the table that is current then.
    /// </summary>
    private readonly EntityCache<IProduct, Product> products = new(() => ConfigurationService.Get<Products>(), row => new ConfigurationProduct(row));
    private readonly EntityCache<IBundle, Bundle> bundles = new(() => ConfigurationService.Get<Bundles>(), row => new ConfigurationBundle(row));
    private readonly EntityCache<ITransaction, Transaction> transactions =
        new(() => ConfigurationService.Get<Transactions>(), row => new ConfigurationTransaction(row));
    private readonly EntityCache<IInAppPurchase, Inapp> inAppPurchases =
        new(() => ConfigurationService.Get<Inapps>(), row => new ConfigurationInAppPurchase(row));
    private readonly EntityCache<IProperty, Propertie> properties =
        new(() => ConfigurationService.Get<Properties>(), row => new ConfigurationProperty(row));

    /// <summary>
    /// Either null or the complete set: only ProductCosts fills it, and a lookup by name adds
    /// nothing.
    /// </summary>
    private OrderedDictionary<string, IProductPropertyValue>? productCosts;
    private IProperty? amountProperty;
    private ConfigurationPlugin? plugin;

    public IReadOnlyCollection<IProduct> Products => Ready(products).All;
    public IReadOnlyCollection<IBundle> Bundles => Ready(bundles).All;
    public IReadOnlyCollection<ITransaction> Transactions => Ready(transactions).All;
    public IReadOnlyCollection<IInAppPurchase> InAppPurchases => Ready(inAppPurchases).All;
    public IReadOnlyCollection<IProperty> Properties => Ready(properties).All;

    public IReadOnlyCollection<IProductPropertyValue> ProductCosts
    {
        get
        {
            CheckConfigurationPlugin();
            if (productCosts is not null) return productCosts.Values;
            var costs = new OrderedDictionary<string, IProductPropertyValue>();
            // The indexer overwrites, so two rows of one cost with the values 5 and 7 leave the 7.
            foreach (var row in ConfigurationService.Get<ProductsCosts>().Values) costs[row.CostName] = Wrap(row);
            // Not before: a row that fails must not leave some of them behind as all.
            productCosts = costs;
            return costs.Values;
        }
    }

    /// <summary>
    /// Uses the collected costs once ProductCosts has been read. Until then it scans the table and
    /// wraps a single row, which is not kept.
    /// </summary>
    public IProductPropertyValue? GetProductCostValue(string costName)
    {
        CheckConfigurationPlugin();
        if (productCosts is not null) return productCosts.GetValueOrDefault(costName);
        return ConfigurationService.Get<ProductsCosts>().Values.FirstOrDefault(c => c.CostName == costName) is { } row ? Wrap(row) : null;
    }

    public IProduct? GetProduct(string name) => Ready(products).Find(name);
    public IBundle? GetBundle(string name) => Ready(bundles).Find(name);
    public ITransaction? GetTransaction(string name) => Ready(transactions).Find(name);
    public IInAppPurchase? GetInAppPurchase(string name) => Ready(inAppPurchases).Find(name);
    public IProperty? GetProperty(string name) => Ready(properties).Find(name);
    /// <summary>
    /// Kept once found; while the table has no such row, each call looks again.
    /// </summary>
    public IProperty? GetAmountProperty() => amountProperty ??= GetProperty(AmountPropertyName);

    public void Dispose()
    {
        // The plugin holds a delegate to this provider, so it must leave the service along with
        // it. The field stays set: a lookup after this registers nothing, and the caches no longer
        // follow the tables.
        if (plugin is not null) ConfigurationService.Remove(plugin);
    }

    private static IProductPropertyValue Wrap(ProductsCost row) =>
        new DefaultProductPropertyValue(new ConfigurationProduct(row.ProductNameRef), new ConfigurationProperty(row.PropertyNameRef), row.Value);

    /// <summary>
    /// Runs the check before the caller touches All or Find on the cache, so that the plugin is in
    /// place before anything is cached that a table change would have to clear.
    /// </summary>
    private T Ready<T>(T cache)
    {
        CheckConfigurationPlugin();
        return cache;
    }

    private void CheckConfigurationPlugin()
    {
        // The field is assigned before AddPlugin is entered, so a lookup made during the
        // registration would not register a second plugin.
        if (plugin is null) ConfigurationService.AddPlugin(plugin = new ConfigurationPlugin(CleanCachedData));
    }

    // Properties, store purchases and single costs outlive a change of the tables: what they say is the same in every version.
    private void CleanCachedData()
    {
        products.Clear();
        bundles.Clear();
        transactions.Clear();
    }

    private sealed class ConfigurationPlugin(Action clean) : IConfigurationPlugin
    {
        public void OnProcessedTable(ITable? table, TableRuntimeInfo info, IFileReader reader) { }
        public void OnTablesCacheClear() => clean();
        public void OnTableDataModified() => clean();
    }
}
