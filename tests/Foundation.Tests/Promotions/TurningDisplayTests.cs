/*
 * Checks two kinds of places that go through several offers: a strip that turns by itself every 10
 * seconds and a table that is turned by calls. The constructor writes their templates and loads
 * the automatic offers a, b and c, which share one layout with an exit animation. Tests open a
 * place, let time pass and compare the name of its current offer. A slot of another type shows
 * that places also wait for each other.
 */
using Engine;
using Foundation.Promotions;

namespace Foundation.Tests.Promotions;

/// <summary>Places that go from offer to offer.</summary>
public sealed class TurningDisplayTests : PromoStage
{
    private const int Type = 11;

    public TurningDisplayTests() : base(new AssetCatalogDeliveryDelegate())
    {
        // The exit state lasts 0.2 seconds and then returns to Rest, so a change of offer fits
        // into the one-second waits of the tests.
        Write("motion.json", """
            { "$type": "AnimatorGraph", "Parameters": { "EntranceTrigger": "Trigger", "ExitTrigger": "Trigger", "ExitEnded": "Bool" }, "Layers": [{
              "AnyState": [{ "To": "Exit", "If": ["ExitTrigger"] }],
              "States": [{ "Name": "Rest" }, { "Name": "Exit", "Seconds": 0.2, "Behaviours": [{ "$type": "ExitStateMachine" }], "Transitions": [{ "To": "Rest", "ExitTime": 1 }] }] }] }
            """);
        Write("layout.xml", """<Object Size="100 100"><Animator Graph="motion" /></Object>""");
        Write("strip.xml", $"""
            <Object><Canvas /><AutoRotatingDisplaysComponent displayTypes="{Type}" promotionComponentName="strip" autoCooldownSeconds="10" /><DefaultAutoRotatingDisplaysManager displayPlaceholderTransform="#place" /><Object id="place" /></Object>
            """);
        Write("table.xml", $"""
            <Object><Canvas /><CyclicTable displayTypes="{Type}" promotionComponentName="table" showsAutoDisplays="true" autoCooldownSeconds="10" />
            <DefaultCyclicTableManager previousOfferArrowTransform="#place" nextOfferArrowTransform="#place" dotsParentTransform="#place" displayPlaceholderTransform="#place" /><Object id="place" /></Object>
            """);
        // The letters give falling priorities, 'z' - 'a' = 25, then 24 and 23, which fixes the
        // order a, b, c.
        foreach (var name in new[] { "a", "b", "c" }) Load(name, $$""" "isAuto": true, "badgePriority": {{'z' - name[0]}} """, Type, "layout");
    }

    [Fact]
    public void AStripGoesOnWhereItWas()
    {
        var strip = Open("strip");
        Assert.Equal("a", NameOf(strip));
        Wait(11);
        Assert.Equal("b", NameOf(strip));
        // Switching the place off and on must not send it back to a, the offer with the highest
        // priority.
        strip.Owner.SetActive(false);
        strip.Owner.SetActive(true);
        Wait(1);
        Assert.Equal("b", NameOf(strip));

        // Its successor takes the place of one that ends.
        strip.OnOfferDeactivated(strip.CurrentOffer!);
        // One second is far below the 10 of a normal turn, so the successor comes because b ended.
        // The next wait of 11 then wraps from c to a.
        Wait(1);
        Assert.Equal("c", NameOf(strip));
        Wait(11);
        Assert.Equal("a", NameOf(strip));
    }

    [Fact]
    public void ATableTurnsRound()
    {
        var table = (CyclicTable)Open("table");
        Assert.Equal("a", NameOf(table));
        // Going back from the first offer wraps to the last.
        table.ShowPreviousOffer();
        Wait(1);
        Assert.Equal("c", NameOf(table));
        table.ShowNextOffer();
        // Called again without a wait, while the first turn may still be under way. Both calls
        // count: c to a, then a to b.
        table.ShowNextOffer();
        Wait(1);
        Assert.Equal("b", NameOf(table));
        // The offer that ends here is not the current one, so the table stays on b.
        table.OnOfferDeactivated(PromoSystem.Instance.GetOffer("a")!);
        Assert.Equal("b", NameOf(table));
    }

    [Fact]
    public void WhoeverWaitsForATableOpensWhenItCloses()
    {
        Write("slot.xml", $"""
            <Object><Canvas /><SingleDisplayComponent id="slot" displayTypes="{Type + 1}" promotionComponentName="slot" showsAutoDisplays="true" />
            <DefaultSingleDisplayManager displayPlaceholderTransform="#place" component="#slot" /><Object id="place" /></Object>
            """);
        Load("d", """ "isAuto": true """, Type + 1, "layout");
        // The order matters: the table is opened first and Open waits a second, so it already
        // shows a when the slot arrives and has to wait.
        var (table, slot) = (Open("table"), Open("slot"));
        // As windows are.
        slot.Owner.KeepAcrossScenes();
        Assert.Equal(("a", ""), (NameOf(table), NameOf(slot)));
        table.CloseDisplay();
        Wait(1);
        Assert.Equal(("", "d"), (NameOf(table), NameOf(slot)));
    }

    [Theory]
    [InlineData("strip")]
    [InlineData("table")]
    public void NothingTurnsWhenThePromotionsAreOver(string template)
    {
        var place = Open(template);
        Assert.Equal("a", NameOf(place));
        // The wait afterwards exceeds the 10 seconds of both templates, so a turn left running
        // would bring up an offer.
        PromoManager.Cleanup();
        Wait(12);
        Assert.False(place.IsShowingDisplay);
    }

    private static string NameOf(PromotionComponent place) => place.IsShowingDisplay ? place.CurrentOffer!.Config.OfferName : "";

    /// <summary>
    /// Waits a second after copying, so the first offer is open when the caller gets the place.
    /// </summary>
    private PromotionComponent Open(string template)
    {
        var place = Loop.Assets.Load<Template>(template).Result!.Copy<PromotionComponent>();
        Wait(1);
        return place;
    }

    /// <summary>
    /// Takes whole seconds, and runs the loop before it moves the other clock in each of them.
    /// </summary>
    private void Wait(int seconds)
    {
        for (; seconds > 0; seconds--)
        {
            Loop.RunUntil(() => false, limit: 1);
            Move(1);
        }
    }
}
