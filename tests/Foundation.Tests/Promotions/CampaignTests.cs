/*
 * Checks how campaigns and layouts come from files to the promo system, and that one faulty offer,
 * rule or file leaves the rest alone. The tests write definitions to the content, let the loop run
 * until the delivery has finished, and then look at the offers of PromoSystem or at the Screen.
 * One delivery object serves all tests and is also handed to the base class. Moody supplies rule
 * methods with fixed answers, one of which can be made to throw.
 */
using Engine;
using Foundation.Promotions;

namespace Foundation.Tests.Promotions;

public sealed class CampaignTests() : PromoStage(Delivery)
{
    /// <summary>
    /// Static because it is an argument for the base constructor, which runs before any instance
    /// member could be used.
    /// </summary>
    private static readonly AssetCatalogDeliveryDelegate Delivery = new();

    [Fact]
    public void WhatIsBrokenCostsOnlyItself()
    {
        // Five campaigns around the time Start: one without files, one that expires exactly now
        // and is therefore over, one that may be loaded a second later, one with a second left,
        // and one without dates.
        Write("CampaignsInfo.json", $$"""
            { "$type": "PackageFile", "Packages": [
              { "CampaignId": "missing" }, { "CampaignId": "over", "ExpireDate": {{Start}} }, { "CampaignId": "later", "DownloadDate": {{Start + 1}} },
              { "CampaignId": "good", "ExpireDate": {{Start + 1}} }, { "CampaignId": "last" } ] }
            """);
        // An empty text stands for a valid offer whose campaign is its folder. In "good" one file
        // is no JSON and one has a foreign type, so only "whole" remains. The definitions contain
        // no offer name; it comes from the file name.
        foreach (var (file, text) in new[] { ("good/broken", "{"), ("good/wrong", """{ "$type": "Offer" }"""), ("good/whole", ""), ("over/old", ""), ("later/new", ""), ("last/plain", "") })
            Write(file + ".json", text != "" ? text : $$"""{ "$type": "OfferConfig", "campaignId": "{{file.Split('/')[0]}}" }""");

        // Order matters: the download is requested, awaited and then applied, and only after that
        // do the offers exist.
        Delivery.RequestPromoConfiguration();
        Assert.True(Loop.RunUntil(() => Delivery.AreConfigurationsDownloaded, limit: 5));
        Delivery.ApplyDownloadedConfigurations();
        Assert.True(Delivery.AreConfigurationsLoaded);
        Assert.Equal(["whole", "plain"], PromoSystem.Instance.Offers.Select(offer => offer.Config.OfferName));

        // Without a list of display types the start goes on, too.
        var layouts = new UpdatableLayoutDelegate();
        layouts.LoadDisplayTypes();
        Assert.True(Loop.RunUntil(() => layouts.AreDisplayTypesLoaded, limit: 5));
    }

    [Fact]
    public void AnOfferThatFailsHoldsUpNoOther()
    {
        PromoManager.DataAccessDelegate = new Moody();
        Load("moody", """ "DataAccessDictionary": { "IsEnabled": { "RootNode": { "MethodId": 999, "Entries": [] } } } """);
        Load("late", $$""" "startDate": {{Start + 5}} """);
        // Set only after loading, so the offer is accepted first and its rule throws at the next
        // update. It is then gone, while "late" starts at its fifth second.
        Moody.IsBroken = true;
        Move(5);
        Assert.Equal((null, OfferState.Active), (PromoSystem.Instance.GetOffer("moody"), PromoSystem.Instance.GetOffer("late")!.OfferState));
    }

    /// <summary>
    /// The first call spares the calling component, and the second spares components that show the
    /// offer. Screen is both, so the offer stays until the third call names Screen as a target.
    /// </summary>
    [Fact]
    public void AnOfferIsTakenOnlyFromWhereItShallGo()
    {
        var offer = Load("gift", """ "isAuto": true """)!;
        PromoSystem.Instance.RemoveOfferFromComponents(offer, callingComponent: Screen);
        PromoSystem.Instance.RemoveOfferFromComponents(offer, removeOnlyFromNotShownComponents: true);
        Assert.Equal(["gift"], Screen.Offers);
        PromoSystem.Instance.RemoveOfferFromComponents(offer, [Screen]);
        Assert.Empty(Screen.Offers);
    }

    /// <summary>After the restart nobody could give it again.</summary>
    [Fact]
    public void AnAnswerIsRememberedAsItWas()
    {
        PromoManager.DataAccessDelegate = new Moody();
        // Each range holds a single value, here 25 December 2026, 18:00 UTC. An answer that lost
        // its type or precision when stored would miss it after the restart, and the default value
        // false would hide the offer.
        LoadFor(996, """ "$type": "DateTimeUserPropertyInfo", "StartDate": 1798221600, "EndDate": 1798221600 """);
        LoadFor(997, """ "$type": "FloatUserPropertyInfo", "Min": 2, "Max": 2 """);
        LoadFor(998, """ "$type": "StringUserPropertyInfo", "Expected": "7" """);
        Assert.Equal(["996", "997", "998"], Screen.Offers.Order());
        Restart();
        Assert.Equal(["996", "997", "998"], Screen.Offers.Order());

        // The method number also serves as offer name and persistence key, so the three answers
        // are stored apart.
        void LoadFor(int method, string answer) => Load($"{method}", $$"""
            "persistenceKeyIds": ["{{method}}"],
            "DataAccessDictionary": { "IsVisible": { "RootNode": {
                "MethodId": {{method}}, "PersistenceKey": "{{method}}", "Entries": [{ "UserPropertyInfo": { {{answer}} }, "Value": true }], "Value": false
            } } }
            """);
    }

    /// <summary>
    /// The first request finds no file and gets null, which must not be kept: once the file exists,
    /// the same request succeeds. Later requests get the same instance, even after one of several
    /// users has released it.
    /// </summary>
    [Fact]
    public void ALayoutIsSharedAndAFailedOneIsAskedForAgain()
    {
        var answers = new List<Template?>();
        Ask();
        Write("layout.xml", "<Object />");
        Ask();
        Ask();
        Delivery.UnloadLayout("", "layout");
        Ask();
        Assert.Null(answers[0]);
        Assert.NotNull(answers[1]);
        Assert.All(answers.Skip(2), layout => Assert.Same(answers[1], layout));
        // Together with the release above, these make four for the four requests, counting the one
        // that was answered with null.
        for (var i = 0; i < 3; i++) Delivery.UnloadLayout("", "layout");

        void Ask()
        {
            // The answer may come in a later frame, so the loop runs until the list has grown by
            // it.
            var count = answers.Count;
            Delivery.LoadLayoutForOffer("", "offer", "layout", new DisplayType(10), (layout, _, _) => answers.Add(layout));
            Assert.True(Loop.RunUntil(() => answers.Count > count, limit: 5));
        }
    }

    private sealed class Moody : DataAccessDelegate
    {
        /// <summary>
        /// Only method 999 reads it. It is static because the registered methods are static
        /// lambdas.
        /// </summary>
        public static bool IsBroken { get; set; }

        protected override void Register()
        {
            RegisterMethod(996, static _ => new DateTime(2026, 12, 25, 18, 0, 0), "Date");
            RegisterMethod(997, static _ => 2f, "Number");
            RegisterMethod(998, static _ => "7", "Pick");
            RegisterMethod(999, static _ => IsBroken ? throw new InvalidOperationException("not today") : null, "Moody");
        }
    }
}
