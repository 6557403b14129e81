/*
 * Builds a small shop from templates written as text and checks which rows its list holds, how
 * long they are and where they stand. A test first loads offers with Offer, then Open writes the
 * shop's template and Show copies and initializes it, filling manager and list. After that Move
 * lets offers end and the loop carries out the changes, while Items and InView turn the list into
 * something easy to compare. Positions follow from items of 200 and a spacing of 10, so a plain
 * row takes 210.
 */
using Engine;
using Foundation.Promotions;
using Game.Shop;

namespace Game.Tests.Shop;

/// <summary>The shop's list with items of 200 units in a view of 900.</summary>
public sealed class ShopListTests : PromoStage
{
    private const int Bundles = 60, Coins = 70;

    /// <summary>
    /// Both are null until Show has run, and each further Show replaces them, so Items, Background
    /// and InView speak of the latest shop.
    /// </summary>
    private ShopManager manager = null!;
    private ShopDisplayComponent list = null!;

    public ShopListTests() : base(new AssetCatalogDeliveryDelegate())
    {
        PromoManager.LayoutDelegate.RegisterDisplayType(Bundles, "Bundles");
        PromoManager.LayoutDelegate.RegisterDisplayType(Coins, "Coins");
        Write("item.xml", """<Object Size="1000 200"><CanvasGroup /><PromoSetComponent /></Object>""");
        // With the padding of 10 and 20, a shelf of one row is 530 long. Each further row of three
        // cards adds 215.
        Write("shelf.xml", """<Object Size="1000 500"><GridLayout CellSize="300 200" Spacing="15 15" Padding="0 0 10 20" Constraint="Columns" ConstraintCount="3" /></Object>""");
        Write("line.xml", """<Object Size="1000 5" />""");
        Write("back.xml", """<Object Size="1000 50"><SimpleLayoutBackground padding="0 0 40 30" /></Object>""");
        Write("tab.xml", """<Object Size="100 50"><PlaceholderShopTab /></Object>""");
    }

    /// <summary>Offers by name, a grid in brackets, room as "_", a separator as "|", a gap that closes as "~".</summary>
    private string Items => string.Join(' ', list.Data.Select(item => item switch
    {
        GapModel => "~",
        SimpleLayoutBackgroundPaddingModel => "_",
        SeparatorModel => "|",
        GridLayoutModel grid => $"({string.Join(' ', grid.Offers.Select(pair => pair.Offer.Config.OfferName))})",
        var simple => simple.Offers[0].Offer.Config.OfferName,
    }));

    private SimpleLayoutBackground Background => list.Owner.GetComponentInChildren<SimpleLayoutBackground>(includeInactive: true)!;

    [Fact]
    public void OffersStandInTheirSectionsAndLeaveThemOneByOne()
    {
        // Falling priorities give the order a to g, and the ends lie 10 apart, so each EndNext
        // takes away exactly one offer from the front.
        for (var i = 0; i < 7; i++) Offer($"{(char)('a' + i)}", Bundles, priority: 9 - i, seconds: 10 * (i + 1));
        Offer("m", Coins, priority: 9, seconds: 500);
        // It has the highest priority but a layout that does not exist, so it must not show up
        // anywhere.
        Offer("nowhere", Bundles, priority: 99, seconds: 500, layout: "missing");
        // The first segment takes two offers, the grid the next four, and the last one, having no
        // count, what remains.
        Open($"""
            <Section displayType="{Bundles}" nameTag="bundles"><segments>
              <Segment cardCount="2" layoutTemplate="back" separator="line" /><Segment segmentTypeLayout="Grid" layoutTemplate="shelf" cardCount="4" /><Segment />
            </segments></Section>
            <Section displayType="{Coins}" nameTag="coins"><segments><Segment /></segments></Section>
            """);
        Assert.Equal("_ a b _ | (c d e f) g m", Items);
        // The former one still slides out when the next one opens.
        manager.ExitShop();
        Show();
        Assert.Equal("_ a b _ | (c d e f) g m", Items);
        // The background spans its padding of 40 and 30, two items and the spacing between them.
        // Row 5 is the grid, whose four cards need a second row: 530 + 215 = 745.
        Assert.Equal((40 + 200 + 10 + 200 + 30, 500 + 30 + 200 + 15), (Background.RectTransform.Size.Y, list.Data[5].GetTemplateLength()));

        EndNext();
        Assert.Equal("_ b _ | (c d e f) g m", Items);
        Assert.Equal(40 + 200 + 30, Background.RectTransform.Size.Y, 0.1f);
        EndNext();
        // With b the first segment loses its last offer, and its padding and separator have to go
        // as well.
        Assert.Equal("(c d e f) g m", Items);
        EndNext();
        Assert.Equal("(d e f) g m", Items);
        Assert.Equal(0, list.StartOf(0));
        // Three cards fit in one row again, so the grid shrinks to 530 and the next row starts
        // after the spacing of 10.
        Assert.Equal(500 + 30 + 10, list.StartOf(1), 0.1f);
        for (var i = 0; i < 4; i++) EndNext();
        Assert.Equal("m", Items);
        // A section without offers loses its tab, and the section in view has to move on to one
        // that still exists.
        Assert.Null(manager.GetTabBySectionNameTagOrNull("bundles"));
        Assert.Equal(manager.GetTabBySectionNameTagOrNull("coins")!.DisplayType, manager.SectionInView);

        void EndNext()
        {
            Move(10);
            // The condition never holds, so the loop runs for the whole limit, long enough for the
            // gap to close.
            Loop.RunUntil(() => false, limit: 0.5);
        }
    }

    [Fact]
    public void WhatEndsWhileTheListIsSwitchedOffIsGoneWhenItComesBack()
    {
        Offer("a", Bundles, priority: 2, seconds: 10);
        Offer("b", Bundles, priority: 1, seconds: 500);
        Open($"""<Section displayType="{Bundles}" nameTag="bundles"><segments><Segment /></segments></Section>""");
        // The offer ends while the list is off, so the list has to catch up when it is switched
        // on.
        list.Enabled = false;
        Move(10);
        list.Enabled = true;
        Loop.RunUntil(() => false, limit: 0.5);
        Assert.Equal("b", Items);
    }

    [Fact]
    public void WhatThePlayerLooksAtStaysWhereItIs()
    {
        // Item 3 ends first, far above the later view, and item 51 second, inside it.
        for (var i = 0; i < 100; i++) Offer($"{i:00}", Bundles, priority: 100 - i, seconds: i == 3 ? 10 : i == 51 ? 20 : 500);
        Open($"""<Section displayType="{Bundles}" nameTag="bundles"><segments><Segment /></segments></Section>""");
        list.ScrollTo(50);
        Loop.Step();
        // A view of 900 touches only a few rows of 210, so holders must be reused rather than made
        // for each of the 100 items.
        Assert.True(list.VisibleHolders.Count < 8);

        // Above the view.
        Move(10);
        Loop.Step();
        // Without item 3 the former row 50 is row 49. The offset has to shrink with it, or the
        // view would jump by one row.
        Assert.Equal("50", InView()[0].Name);
        Assert.Equal(0, InView()[0].Place, 0.1f);

        // In the middle of it: those below come closer step by step.
        Move(10);
        var former = InView().First(item => item.Name == "52").Place;
        // Two rows below the top: 2 * 210. Once the gap of item 51 has closed, one row remains,
        // 210.
        Assert.Equal(420, former, 0.1f);
        for (var frame = 0; frame < 40; frame++)
        {
            Loop.Step();
            var place = InView().First(item => item.Name == "52").Place;
            // No step may jump by more than 60 or go back beyond rounding.
            Assert.InRange(former - place, -0.1, 60);
            former = place;
        }
        Assert.Equal(210, former, 0.1f);
        // Both ended offers are gone, and so are the gaps they left for a while.
        Assert.Equal(98, list.Data.Count);
    }

    /// <summary>
    /// Ten bundles put the coins at 2100. Three coins with two spacings are 620 long, which leaves
    /// 280 of the view, half of it above: 2100 - 140 = 1960. Segment 5 does not exist in that
    /// section, so it has to lead to the same place as -1.
    /// </summary>
    [Theory]
    [InlineData(Bundles, -1, 0)]
    [InlineData(Coins, -1, 10 * 210 - (900 - 3 * 200 - 20) / 2)]
    [InlineData(Coins, 5, 10 * 210 - (900 - 3 * 200 - 20) / 2)]
    public void ItOpensAtTheRightPlace(int section, int segment, float expected)
    {
        for (var i = 0; i < 10; i++) Offer($"b{i}", Bundles, priority: 100 - i, seconds: 500);
        for (var i = 0; i < 3; i++) Offer($"c{i}", Coins, priority: 100 - i, seconds: 500);
        // These ten rows give the list room to scroll. Without them it would end at 2720, while a
        // view that starts at 1960 reaches 2860.
        Offer("last", 80, priority: 1, seconds: 500);
        for (var i = 0; i < 9; i++) Offer($"z{i}", 80, priority: 0, seconds: 500);
        Open($"""
            <Section displayType="{Bundles}" nameTag="bundles"><segments><Segment /></segments></Section>
            <Section displayType="{Coins}" nameTag="coins"><segments><Segment /></segments></Section>
            <Section displayType="80" nameTag="more"><segments><Segment /></segments></Section>
            """, new ShopRedirectOptions(new DisplayType(section), segment));
        Assert.Equal(expected, list.Offset.Y, 20f);
    }

    [Fact]
    public void AShelfOfAListThatRunsSidewaysIsAsLongAsItsColumns()
    {
        Write("wide.xml", """<Object Size="340 900"><GridLayout CellSize="300 200" Spacing="15 15" Padding="10 20 0 0" Constraint="Rows" ConstraintCount="3" /></Object>""");
        var offers = Enumerable.Range(0, 4).Select(i => new OfferTemplatePair(Load($"{i}", """ "isVisible": true """)!)).ToList();
        var shelf = new GridLayoutModel(Loop.Assets.Load<Template>("wide").Result!, offers, new DisplayType(Bundles), 0, isHorizontal: true);
        // Three cards stand in a column, so four need two columns. Only padding, cards and spacing
        // count here; the template's own width of 340 does not enter.
        Assert.Equal(10 + 300 + 15 + 300 + 20, shelf.GetTemplateLength());
    }

    /// <summary>
    /// Gives each visible offer its distance from the start of the view, 0 being the very edge.
    /// Rows without offers, such as gaps and separators, are left out; a grid is named after its
    /// first offer.
    /// </summary>
    private (string Name, float Place)[] InView() =>
        [.. list.VisibleHolders.Where(holder => holder.ShopModel.Offers.Count > 0).Select(holder => (holder.ShopModel.Offers[0].Offer.Config.OfferName, list.InsetFromStart + list.StartOf(holder.ItemIndex)))];

    /// <summary>
    /// The end is counted from Start and not from the current time, so offers loaded after a Move
    /// would last shorter.
    /// </summary>
    private void Offer(string name, int section, int priority, int seconds, string layout = "item") =>
        Load(name, $$""" "badgePriority": {{priority}}, "endDate": {{Start + seconds}} """, section, layout);

    /// <summary>
    /// Offers have to be loaded before this call, as Show fills the list at once.
    /// </summary>
    private void Open(string sections, ShopRedirectOptions? options = null)
    {
        Write("shop.xml", $"""
            <Object>
              <Canvas />
              <ShopManager displayComponent="#list" hasTabs="true" tabsParent="#tabs" beginningTab="tab" middleTab="tab" endingTab="tab" normalizedViewportOffsetForSectionUpdate="0.5">
                <sections>{sections}</sections>
              </ShopManager>
              <Object Box="0 0 1000 900">
                <ShopDisplayComponent id="list" Content="#items" displayTypes="{Bundles}; {Coins}; 80" keepInFocusIfDeactivatedWhileOnFocus="No"><Parameters Spacing="10" /></ShopDisplayComponent>
                <Object id="items" />
              </Object>
              <Object id="tabs" Box="0 900 1000 100" />
            </Object>
            """);
        Show(options);
    }

    private void Show(ShopRedirectOptions? options = null)
    {
        manager = Loop.Assets.Load<Template>("shop").Result!.Copy<ShopManager>();
        list = manager.Owner.GetComponentInChildren<ShopDisplayComponent>()!;
        // The list can be read only after initialization has finished and one more step has laid
        // it out.
        Loop.Run(manager.InitializeShop(options ?? new ShopRedirectOptions(null)));
        Loop.Step();
    }
}
