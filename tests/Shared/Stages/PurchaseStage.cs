/*
 * Wires the economy services around one model and one wallet and takes the place of the network.
 * What the backend sends arrives in Send and is kept in Sent; Answer gives a server message back
 * to the backend under the id of the message it replies to. The constructor also fills the static
 * Implementation slots, so code that goes through them meets the same objects. With IsConnected
 * off, messages are only counted in Refused.
 */
using Foundation.Core;
using Foundation.Economy;
using Google.Protobuf;
using Rules.Expressions;
using Wyx.Proto;

namespace Shared;

/// <summary>The wallet's services over a server that the test plays.</summary>
public abstract class PurchaseStage : ConfigStage
{
    protected PurchaseStage()
    {
        Wallet = new DefaultExternalWallet(Model);
        var (handler, functions, expressions) = (new DefaultBundleDictionaryHandler(Model), new DefaultWyxFunctionsHandler(), new DefaultExpressionSolver());
        Conditions = new DefaultConditionExpressionSolver(expressions, Wallet, handler, functions);
        Bundles = new DefaultBundleExpressionSolver(expressions, Wallet, handler, functions);
        // The persistence service, like the user service below, is read from its static slot, so
        // both must be in place before this body runs.
        Purchases = new DefaultInAppPurchasesService(PersistenceService.Implementation);
        Backend = new DefaultWyxServiceRemoteBackend(Model, Wallet, Conditions, Bundles, Purchases) { SendMessageCallback = Send };
        Service = new DefaultWyxService(Model, Backend, Purchases, UserService.Implementation);
        (WyxDataModelEntityProvider.Implementation, global::Foundation.Economy.Wallet.Implementation, WyxService.Implementation) = (Model, Wallet, Service);
        // Comes last, as Hold needs model and wallet. Tests start with 100 coins and ludo at level
        // 1 with 4 cards.
        Hold(("coin", "amount", 100), ("ludo", "level", 1), ("ludo", "cards", 4));
    }

    protected ConfigurationWyxDataModelEntityProvider Model { get; } = new();
    protected DefaultExternalWallet Wallet { get; }
    protected DefaultConditionExpressionSolver Conditions { get; }
    protected DefaultBundleExpressionSolver Bundles { get; }
    protected DefaultWyxServiceRemoteBackend Backend { get; }
    protected DefaultInAppPurchasesService Purchases { get; }
    protected DefaultWyxService Service { get; }
    protected bool IsConnected { get; set; } = true;
    protected int Refused { get; private set; }
    protected List<(FromClient Message, string? Context)> Sent { get; } = [];

    public override void Dispose()
    {
        Model.Dispose();
        base.Dispose();
    }

    protected IProductPropertyValue Value(string product, string property, long value) =>
        new DefaultProductPropertyValue(Model.GetProduct(product)!, Model.GetProperty(property)!, value);

    protected void Hold(params (string Product, string Property, long Value)[] values) =>
        Wallet.Set(values.Select(v => Value(v.Product, v.Property, v.Value)), out _);

    /// <summary>The message id is the message's number, from 1.</summary>
    protected WyxUpdate? Answer(ulong id, FromServer message) => Backend.ReceiveMessage(id, message.ToByteArray(), null);

    /// <summary>
    /// Takes what is left, not the price: after paying 30 of 100 coins, pass 70. It must not be
    /// negative, as the cast to ulong would turn it into a huge number.
    /// </summary>
    protected static WalletUpdate Paid(long coinsLeft) => new()
    {
        WalletProductChanges = { new WalletProductChange { ProductId = "coin", Changes = { new ProductPropertyChange { PropertyId = "amount", FinalValue = (ulong)coinsLeft } } } },
    };

    private ulong Send(byte[] bytes, string? context)
    {
        if (!IsConnected)
        {
            // A refused message uses up no number: sent, refused, sent gives the ids 1, 0 and 2.
            // So 0 always means that nothing went out.
            Refused++;
            return 0;
        }
        // Parsed at once, so bytes that are no valid message fail inside the send, and tests can
        // compare fields.
        Sent.Add((FromClient.Parser.ParseFrom(bytes), context));
        return (ulong)Sent.Count;
    }

    /// <summary>A transaction that no table has.</summary>
    protected sealed class Deal(PurchaseStage stage, long coins) : ITransaction, IProductCost
    {
        private readonly DefaultProductPropertyContainer<IProductPropertyValue> price = new();

        public string Name => "deal";
        public string? AnalyticsTag => null;
        public string? ConditionExpression { get; init; }
        public string? BundleOverrideExpression => null;
        public string? CostOverrideExpression { get; init; }
        public int? ClaimsLimit { get; init; }
        public IBundle Bundle => new ConfigurationEmptyBundle();
        /// <summary>
        /// The deal is its own cost, so its price is read from ProductPropertyValues below.
        /// </summary>
        public ICost Cost => this;

        public IProductPropertyContainer<IProductPropertyValue> ProductPropertyValues
        {
            get
            {
                // Set again on each read, into the one container that the deal keeps.
                price.SetValue(stage.Value("coin", "amount", coins));
                return price;
            }
        }

        /// <summary>
        /// Two deals with the same name and price are still different ones.
        /// </summary>
        public bool Equals(IBaseEntity? other) => ReferenceEquals(this, other);
    }
}
