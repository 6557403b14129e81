/*
 * Runs a display slot against offers loaded on the fly and checks which offer is open as time
 * passes. The constructor registers the display type, writes the layout and the slot, and copies
 * the slot, so each test starts with a live, empty place. Tests then load offers, let time pass
 * with Wait and read Shown. Some add a second place of type 12, made from the same slot text, to
 * see how two places share the screen.
 */
using Engine;
using Foundation.Promotions;

namespace Foundation.Tests.Promotions;

/// <summary>A place on the screen where offers open by themselves, a minute apart.</summary>
public sealed class SingleDisplayTests : PromoStage
{
    private const int Type = 11;

    private readonly SingleDisplayComponent display;

    /// <summary>
    /// The slot names its own settings: offers open by themselves, with 60 seconds between them.
    /// The waits in the tests are chosen around that number.
    /// </summary>
    public SingleDisplayTests() : base(new AssetCatalogDeliveryDelegate())
    {
        PromoManager.LayoutDelegate.RegisterDisplayType(Type, "Slot");
        Write("layout.xml", """
            <Object Size="100 100">
              <PromoSetComponent><promoSetDictionary><Picture><Set MethodName="SetAssetName" Target="#picture" /></Picture></promoSetDictionary></PromoSetComponent>
              <Image /><SpriteAssetComponent id="picture" />
            </Object>
            """);
        Write("slot.xml", $"""
            <Object>
              <Canvas />
              <SingleDisplayComponent id="display" displayTypes="{Type}" promotionComponentName="slot" showsAutoDisplays="true" autoCooldownSeconds="60" />
              <DefaultSingleDisplayManager displayPlaceholderTransform="#place" component="#display" />
              <Object id="place" />
            </Object>
            """);
        display = Loop.Assets.Load<Template>("slot").Result!.Copy<SingleDisplayComponent>();
    }

    /// <summary>
    /// Gives an empty text while nothing is open, so one comparison checks both the state and the
    /// name.
    /// </summary>
    private string Shown => display.IsShowingDisplay ? display.CurrentOffer!.Config.OfferName : "";

    [Fact]
    public void OffersOpenByThemselvesWithAPauseBetweenThem()
    {
        Offer("first", """ "isAuto": true, "badgePriority": 3 """);
        Offer("second", """ "isAuto": true, "badgePriority": 2 """);
        // It has the highest priority but is not automatic, so it stays closed even in the last
        // wait of 70 seconds.
        Offer("quiet", """ "badgePriority": 9 """);
        Wait(0.5);
        Assert.Equal("first", Shown);

        display.CloseDisplay();
        Wait(30);
        Assert.Equal("", Shown);

        // Whoever comes back in the meantime waits for the rest only.
        display.Owner.SetActive(false);
        // The pause goes on through the switch: 30 and 20 seconds make 50, still closed, and 11
        // more make 61, past the 60.
        display.Owner.SetActive(true);
        Wait(20);
        Assert.Equal("", Shown);
        Wait(11);
        Assert.Equal("second", Shown);

        display.CloseDisplay();
        Wait(70);
        Assert.Equal("", Shown);
    }

    [Fact]
    public void ATriggeredOfferWaitsForNoPauseAndGoesWithItsEnd()
    {
        Offer("first", """ "isAuto": true """);
        Wait(0.5);
        display.CloseDisplay();
        // Triggered offers skip the 60 seconds that began with the close above. The end lies 100
        // seconds after Start, and the later wait of 101 passes it.
        Offer("urgent", $$""" "offerType": "Triggered", "endDate": {{Start + 100}} """);
        Wait(0.5);
        Assert.Equal("urgent", Shown);
        Wait(101);
        Assert.Equal("", Shown);
    }

    [Fact]
    public void AnOfferMayOpenAgainAfterATimeAndCloseWhenItIsTold()
    {
        // One round lasts 1 + 98 + 2 = 101 seconds. After 99 the pause of 60 is long over, so it
        // is the DeltaTime of 100 that still keeps the offer closed.
        Offer("again", """ "isAuto": true, "popupTriggerConfig": { "$type": "TriggerOnDeltaTimeConfig", "DeltaTime": 100 } """);
        for (var i = 0; i < 3; i++)
        {
            Wait(1);
            Assert.Equal("again", Shown);
            PromoManager.Publish("DismissDisplays_again");
            Wait(98);
            Assert.Equal("", Shown);
            Wait(2);
        }
    }

    [Fact]
    public void WhatCannotBeShownHoldsUpNobody()
    {
        // The two offers with priorities 9 and 8 fail, one for its layout and one for its picture.
        // The good one must open within a second, so a failure may not cost the pause of 60
        // seconds.
        Offer("no layout", """ "isAuto": true, "badgePriority": 9 """, "missing");
        Offer("no picture", """ "isAuto": true, "badgePriority": 8 """, sets: """ "Picture": "missing" """);
        Offer("good", """ "isAuto": true """);
        Wait(1);
        Assert.Equal("good", Shown);
    }

    [Fact]
    public void WhoAsksForAnOfferSeesItAtOnce()
    {
        Offer("first", """ "isAuto": true """);
        Wait(0.5);
        display.CloseDisplay();
        var quiet = Offer("quiet", """ "badgePriority": 1 """);
        // The offer is not automatic and the pause has just begun, yet a direct request is
        // accepted and shown.
        Assert.True(display.ShowOffer(quiet));
        Wait(0.5);
        Assert.Equal("quiet", Shown);
    }

    [Fact]
    public void NothingOpensWhenThePromotionsAreOver()
    {
        Offer("first", """ "isAuto": true, "badgePriority": 3 """);
        Offer("second", """ "isAuto": true, "badgePriority": 2 """);
        Wait(0.5);
        // The wait that follows is longer than the pause, so the second offer would be due if the
        // cleanup had left anything running.
        PromoManager.Cleanup();
        Wait(70);
        Assert.Equal("", Shown);
    }

    [Fact]
    public void TwoPlacesTakeTurns()
    {
        var other = OpenOther("");
        Offer("first", """ "isAuto": true """);
        Load("second", """ "isAuto": true """, Type + 1, "layout");
        Wait(0.5);
        Assert.Equal(("first", false), (Shown, other.IsShowingDisplay));
        // The second place already has an offer waiting, and the close lets it open within half a
        // second; the pause of the first place does not hold it back.
        display.CloseDisplay();
        Wait(0.5);
        Assert.True(other.IsShowingDisplay);

        // Whoever waits for his turn does not get it when the promotions end.
        Offer("third", """ "isAuto": true """);
        Wait(70);
        // Checked without a wait in between, so the cleanup itself has to close what is open.
        PromoManager.Cleanup();
        Assert.False(display.IsShowingDisplay || other.IsShowingDisplay);
    }

    [Fact]
    public void WhatThePlayerLooksAtMayStayUntilHeClosesIt()
    {
        // Switched off so that the other place has the screen to itself.
        display.Owner.SetActive(false);
        var other = OpenOther(""" keepInFocusIfDeactivatedWhileOnFocus="Yes" """);
        var offer = Load("short", $$""" "isAuto": true, "endDate": {{Start + 10}} """, Type + 1, "layout")!;
        Wait(20);
        // The offer ended after 10 of the 20 seconds, but the place keeps showing it. Once closed,
        // it does not come back and its list is empty.
        Assert.Equal((true, true), (offer.IsOfferKilled(), other.IsShowingDisplay));
        other.CloseDisplay();
        Wait(70);
        Assert.Equal((false, 0), (other.IsShowingDisplay, other.OffersOfType.Count));
    }

    /// <summary>
    /// Derives the second place from slot.xml by text: each 11 becomes 12, so no other value in
    /// that file may contain 11. The settings land right behind an attribute and need a leading
    /// space.
    /// </summary>
    private SingleDisplayComponent OpenOther(string settings)
    {
        PromoManager.LayoutDelegate.RegisterDisplayType(Type + 1, "Other");
        var slot = File.ReadAllText(Path.Combine(Loop.Assets.ContentFolder, "slot.xml"));
        Write("other.xml", slot.Replace($"{Type}", $"{Type + 1}", StringComparison.Ordinal).Replace("\"slot\"", "\"other\"" + settings, StringComparison.Ordinal));
        return Loop.Assets.Load<Template>("other").Result!.Copy<SingleDisplayComponent>();
    }

    private Offer Offer(string name, string members, string layout = "layout", string sets = "") => Load(name, members, Type, layout, sets)!;

    /// <summary>Both clocks go on together.</summary>
    private void Wait(double seconds)
    {
        // Goes in steps of at most one second. A rest below one second runs the loop but does not
        // call Move, so Wait(0.5) leaves that clock where it was.
        for (; seconds > 0; seconds--)
        {
            Loop.RunUntil(() => false, limit: Math.Min(1, seconds));
            if (seconds >= 1) Move(1);
        }
    }
}
