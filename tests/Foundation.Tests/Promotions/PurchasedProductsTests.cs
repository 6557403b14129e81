/*
 * Opens a purchase popup built from small XML templates and checks the cards it lists for a
 * transaction. The delegate turns the transaction text into product ids, the scroll adapter picks
 * a template for each id by the keys red and blue or falls back to plain, and the label shows the
 * amount the delegate returns. The width of the background depends on how many cards there are.
 */
using Engine;
using Foundation.Promotions;

namespace Foundation.Tests.Promotions;

/// <summary>Cards of 300 units for what was bought, in a view of 900.</summary>
public sealed class PurchasedProductsTests : PromoStage
{
    private sealed class Products : ProductInfoDelegate
    {
        /// <summary>
        /// The transaction text doubles as the product list: "red_blue other blue" gives three ids,
        /// while "gone" gives null instead of an empty list.
        /// </summary>
        public override List<string>? GetTransactionProductIds(string transactionId) => transactionId == "gone" ? null : [.. transactionId.Split(' ')];
        protected override string GetAmount(string productId, string transactionId) => $"{productId} of {transactionId}";
    }

    /// <summary>
    /// In the second row red_blue fits both keys and takes red, the first one, so one red card is
    /// counted. Its three cards fill 900 units and the background keeps its 1000, whereas two cards
    /// or none narrow it to 800. A narrow width of 1200, above the background's own, ends at 999.
    /// </summary>
    [Theory]
    [InlineData("red other", 1, 800, 800)]
    [InlineData("red_blue other blue", 1, 800, 1000)]
    [InlineData("gone", 0, 800, 800)]
    [InlineData("red", 1, 1200, 999)]
    public void EachProductHasTheCardOfTheFirstKeyThatFits(string transaction, int red, float narrow, float width)
    {
        PromoManager.ProductInfoDelegate = new Products();
        foreach (var name in (string[])["red", "blue", "plain"])
            Write($"{name}.xml", $"""
                <Object Name="{name}" Size="300 100">
                  <CanvasGroup Alpha="0" />
                  <PromoSetComponent><promoSetDictionary>
                    <TransactionId><Set MethodName="SetTransactionId" Target="#text" /></TransactionId><ProductId><Set MethodName="SetProductId" Target="#text" /></ProductId>
                  </promoSetDictionary></PromoSetComponent>
                  <Object><Label /><ProductEngineTextComponent id="text" operation="3" /></Object>
                </Object>
                """);
        Write("popup.xml", $"""
            <Object>
              <Canvas />
              <Object Name="Back" id="back" Size="1000 500" />
              <PurchaseCompleteManager purchaseCompleteScrollAdapter="#list" shouldToggleSizeWithNumberOfCards="true" backgroundTransform="#back" narrowVersionWidth="{narrow}" />
              <Object Size="900 100"><Object Fill="0 0 0 0">
                <PurchaseCompleteScrollAdapter id="list" Content="#cards" Horizontal="true" Vertical="false">
                  <Parameters><ParamsConfiguration><red template="red" /><blue template="blue" /></ParamsConfiguration><DefaultConfigurationData template="plain" /></Parameters>
                </PurchaseCompleteScrollAdapter>
                <Object id="cards" />
              </Object></Object>
            </Object>
            """);
        var popup = Loop.Assets.Load<Template>("popup").Result!.Copy<PurchaseCompleteManager>();
        popup.InitializePurchaseComplete(transaction);
        // The cards are read after one step of the loop.
        Loop.Step();

        var cards = popup.Owner.GetComponentInChildren<PurchaseCompleteScrollAdapter>()!.VisibleHolders;
        var products = transaction == "gone" ? [] : transaction.Split(' ');
        Assert.Equal(products.Select(product => $"{product} of {transaction}"), cards.Select(card => card.Root.Owner.GetComponentInChildren<Label>()!.Text));
        // The templates start with Alpha 0, so a value of 1 shows that the card was made visible
        // after it was copied.
        Assert.All(cards, card => Assert.Equal(1, card.Root.Owner.GetComponent<CanvasGroup>()!.Alpha));
        Assert.Equal(red, cards.Count(card => card.Root.Owner.Name.StartsWith("red", StringComparison.Ordinal)));
        Assert.Equal(width, ((RectTransform)popup.Owner.Find("Back")!.Transform).Size.X);
        popup.ExitPurchaseComplete();
        Assert.Null(popup.Owner.GetComponentInChildren<PurchaseCompleteScrollAdapter>());
    }
}
