/*
 * Loads the real promotion content from the asset catalog and checks it against the price table,
 * the layouts, the analytics types and the events for missing currency. The constructor runs
 * before each test and brings the configurations in; the tests then read the offers from
 * PromoSystem. Wallet answers the conditions that offers ask about the player, and its static
 * Missing has to be set before an event is published.
 */
using System.Text.RegularExpressions;
using Engine;
using Foundation.Analytics;
using Foundation.Promotions;

namespace Game.Tests.Shop;

/// <summary>The campaigns that players get.</summary>
public sealed partial class ShopContentTests : PromoStage
{
    /// <summary>
    /// Static because the constructor passes it to the base class, where no instance field can be
    /// used yet.
    /// </summary>
    private static readonly AssetCatalogDeliveryDelegate Delivery = new();

    public ShopContentTests() : base(Delivery)
    {
        Loop.Assets.ContentFolder = AssetCatalog.FindContentFolder();
        PromoManager.DataAccessDelegate = new Wallet();
        var layouts = new UpdatableLayoutDelegate();
        PromoManager.LayoutDelegate = layouts;
        // The order matters: the request needs the content folder, and applying has to wait until
        // the download is over. The display types are loaded in between, so they are known when
        // the offers are made.
        Delivery.RequestPromoConfiguration();
        Loop.RunUntil(() => Delivery.AreConfigurationsDownloaded, limit: 10);
        layouts.LoadDisplayTypes();
        Delivery.ApplyDownloadedConfigurations();
    }

    private static List<Offer> Offers => PromoSystem.Instance.Offers;

    [Fact]
    public void EveryPriceIsSoldAndNothingElse()
    {
        // The pattern needs cost_type directly before name, with this very spacing. Names ending
        // as Footballers says are dropped while still whole, then the tier is cut off, so "gems_1"
        // and "gems_2" both count as "gems".
        var priced = Regex.Matches(File.ReadAllText(Path.Combine(Loop.Assets.ContentFolder, "Configurations/table_wyx.transactions.json")), "\"cost_type\": \"(money|wallet)\", \"name\": \"(\\w+)\"")
            .Select(match => match.Groups[2].Value).Where(name => !Footballers().IsMatch(name)).Select(name => Tier().Replace(name, ""));
        // Only the prices are made distinct, so a product that two of these actions sell fails the
        // test. The parameter is split at "!": its first piece tells the target and its last the
        // product.
        var sold = Offers.Where(offer => !HelpsOut(offer))
            .SelectMany(offer => offer.Config.ActionConfigs).Where(action => action.MethodName is "Purchase" or "RedirectToTarget").Select(action => action.Parameter.Split('!'));
        // A badge only leads to the place of sale.
        Assert.Equal(priced.Distinct().Order(), sold.Where(target => target[0] != "BundleBadge").Select(target => target[^1]).Order());
    }

    [Fact]
    public void LayoutsGetWhatTheyShow()
    {
        var names = PromoManager.LayoutDelegate.GetPromotionDisplayTypes();
        foreach (var offer in Offers)
        {
            foreach (var display in offer.Config.DisplayConfigs)
            {
                Assert.Contains(display.Type.LayoutType, names.Keys);
                var layout = Loop.Assets.Load<Template>(display.AssetPath).Result!;
                // Both sides must match exactly: a set that the layout lacks fails as much as one
                // that the offer leaves empty.
                Assert.Equal(layout.Root.GetComponentInChildren<PromoSetComponent>()!.Sets.Order(), display.setsData.Keys.Order());
            }
        }
    }

    /// <summary>They are named after the places where offers stand.</summary>
    [Fact]
    public void TheReportsThatAnalyticsExpectCanCome()
    {
        // Only direct subclasses count. The comparison runs one way: each report needs a place,
        // but a place without a report passes.
        var expected = typeof(PromoImpression).Assembly.GetTypes().Where(static type => type.BaseType == typeof(PromoImpression)).Select(static type => type.Name);
        var places = PromoManager.LayoutDelegate.GetPromotionDisplayTypes().Values.Select(static place => $"Promo{place}Impression");
        Assert.Empty(expected.Except(places, StringComparer.OrdinalIgnoreCase));
        Assert.All(Offers, static offer => Assert.DoesNotContain("", new[] { offer.Config.FamilyId, offer.Config.SubFamilyId }));
    }

    [Theory]
    [InlineData("COIN", 12000)]
    [InlineData("CASH", 4500)]
    public void WhateverIsMissingOneOfferHelps(string currency, int largest)
    {
        // The amounts lie on both sides of the borders between offers, such as 150 and 151. Those
        // above the largest must still find one offer.
        foreach (var missing in new[] { 1, 149, 150, 151, 900, 901, 1000, 1001, 2000, 2001, 4500, 5500, 5501, largest, largest + 1, 1_000_000 })
        {
            Wallet.Missing = missing;
            PromoManager.Publish($"ON_NOT_ENOUGH_{currency}_EVENT");
            var open = Offers.Where(offer => offer.OfferState == OfferState.Active && HelpsOut(offer)).ToArray();
            Assert.True(open.Length == 1, $"{missing}: {string.Join(", ", open.Select(offer => offer.Config.OfferName))}");
            // Dismissing closes the offer; left open, it would be counted again for the next
            // amount.
            open[0].SendGotDismissedEvents("NotEnoughCurrency");
            Assert.NotEqual(OfferState.Active, open[0].OfferState);
            Move(1);
        }
    }

    /// <summary>It opens when money is missing, and sells what the shop sells as well.</summary>
    private static bool HelpsOut(Offer offer) => offer.Config.DisplayConfigs.Any(display => display.Type == new DisplayType(20));

    /// <summary>
    /// Matches endings such as "_unlock" and "_upgrade_level_3".
    /// </summary>
    [GeneratedRegex("_(unlock|upgrade_level_\\d+)$")]
    private static partial Regex Footballers();

    [GeneratedRegex("_\\d+$")]
    private static partial Regex Tier();

    /// <summary>Has a ticket for the gift, has bought nothing, and lacks money.</summary>
    private sealed class Wallet : DataAccessDelegate
    {
        public static int Missing { get; set; }

        protected override void Register()
        {
            base.Register();
            // Read anew at each call, so a changed Missing counts at once. The border belongs to
            // the offer: 150 missing passes a limit of 150, and 151 does not. The parameter must
            // be a boxed int.
            RegisterMethod(320, static parameters => Missing <= (int)parameters[0]!, "IsLastTransactionMissingCurrencyLower");
            RegisterMethod(350, static _ => true, "HasProduct");
            RegisterMethod(360, static _ => false, "HasTransactionReachedLimit");
            RegisterMethod(400, static _ => 30, "TotalMatchesPlayed");
        }
    }
}
