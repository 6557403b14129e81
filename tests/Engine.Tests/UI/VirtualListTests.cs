/*
 * Checks that a virtual list shows many items with few objects, and that scrolling, resetting,
 * inserting and resizing put the items where they belong. Names is the list under test: it counts
 * the holders it creates, names each item's object by its index and takes lengths from LengthOf.
 * NewList makes a view 500 high, so five items of the usual length 100 fill it. Tests then compare
 * the indexes in view and the distance that Top measures.
 */
using System.Numerics;
using Engine;

namespace Engine.Tests.UI;

public class VirtualListTests : IDisposable
{
    private readonly UIScene scene = new();

    public void Dispose() => scene.Dispose();

    private sealed class Names : VirtualList<ListParameters, ItemHolder>
    {
        public readonly Dictionary<int, string> Shown = [];
        public int Created;
        /// <summary>
        /// Asked when sizes are collected, so a test sets it before it calls ResetItems.
        /// </summary>
        public Func<int, float> LengthOf = _ => 100;

        private readonly Template template = new(new SceneObject("item", inert: true));

        public Names()
        {
            template.Root.AddComponent<RectTransform>().SizeDelta = new Vector2(300, 100);
        }

        /// <summary>
        /// Called when no holder can be reused, so Created tells how many objects the list needed.
        /// Content must be set by then.
        /// </summary>
        protected override ItemHolder CreateHolder(int index)
        {
            Created++;
            var holder = new ItemHolder();
            holder.Create(template, Content!, index);
            return holder;
        }

        protected override void UpdateHolder(ItemHolder holder) => holder.Root.Name = $"item {holder.ItemIndex}";

        protected override void CollectItemSizes(ListChange change, int count, int index, ItemSizes sizes)
        {
            // Items that go need no size. An index below zero counts as 0, so the sizes are then
            // written from the first item on.
            if (change == ListChange.Remove) return;
            for (var i = 0; i < count; i++) sizes[Math.Max(0, index) + i] = LengthOf(Math.Max(0, index) + i);
        }
    }

    private Names NewList()
    {
        var list = scene.Add<Names>(0, 0, 400, 500);
        list.Content = scene.Add<RectTransform>(0, 0, 400, 500, list.Owner);
        return list;
    }

    private static IEnumerable<int> Indexes(Names list) => list.VisibleHolders.Select(holder => holder.ItemIndex);

    /// <summary>From the view's upper edge down to the item's.</summary>
    private static float Top(Names list, int index)
    {
        var root = list.HolderOf(index)!.Root;
        // The item's edge goes from its own units through the world into the list's, so scrolling
        // is accounted for. The item must have a holder, or this throws.
        return list.RectTransform.Rect.Top - list.RectTransform.ToLocal(root.ToWorld(new Vector3(0, root.Rect.Top, 0))).Y;
    }

    [Fact]
    public void ThousandsOfItemsNeedAFewObjects()
    {
        var list = NewList();
        list.Parameters.Spacing = 10;
        list.ResetItems(5000);
        // Items begin every 110 units, so the fifth begins at 440 and is still partly in view.
        Assert.Equal([0, 1, 2, 3, 4], Indexes(list));

        for (var part = 1f; part >= 0; part -= 0.01f)
        {
            list.VerticalPosition = part;
            scene.Loop.Step();
        }
        // Taking off 0.01 again and again gathers rounding errors and need not end at exactly 0,
        // so the end is set by hand.
        list.VerticalPosition = 0;
        Assert.Equal(4999, Indexes(list).Last());
        Assert.Equal("item 4999", list.HolderOf(4999)!.Root.Name);
        // A view of 500 can touch six items at once, such as from 95 to 595, where the sixth
        // begins at 550.
        Assert.InRange(list.Created, 5, 6);
        Assert.Equal(400, Top(list, 4999), 2);
    }

    [Fact]
    public void ItemsOfAnyLengthCanBeReachedByTheirPoints()
    {
        var list = NewList();
        list.LengthOf = i => i % 2 == 0 ? 300 : 80;
        list.Parameters.ContentPadding = new Padding(0, 0, 40, 60);
        list.ResetItems(100);
        // Fifty pairs of 300 + 80 between the paddings of 40 and 60.
        Assert.Equal(40 + 50 * 380 + 60, list.ContentLength);

        list.ScrollTo(20);
        Assert.Equal(0, Top(list, 20), 2);
        list.ScrollTo(20, viewPart: 0.5f, itemPart: 0.5f);
        // The middles meet: 250 down the view less half of the item's 300.
        Assert.Equal(100, Top(list, 20), 2);
        Assert.Equal(20, list.HolderNearest(0.5f, 0.5f)!.ItemIndex);
        list.ScrollTo(99);
        // The last item cannot rise to the view's top, since scrolling stops at the end of the
        // content with its padding of 60.
        Assert.Equal(500 - 60 - 80, Top(list, 99), 2);

        list.ScrollTo(0, 0, 0, seconds: 0.5f);
        Assert.True(list.IsTravelling);
        scene.Loop.RunUntil(() => !list.IsTravelling, 1);
        Assert.Equal(0, Top(list, 0), 2);
        list.ResetItems(3);
        // The list stood 40 down, past the upper padding; a reset brings it back to its start.
        Assert.Equal(40, Top(list, 0), 2);
    }

    [Fact]
    public void ItemsComeGoAndGrowInPlace()
    {
        var list = NewList();
        var data = new ListData<string>(list.InsertItems, list.RemoveItems);
        for (var i = 0; i < 8; i++) data.Add($"{i}");
        Assert.Equal((8, 800), (list.Count, list.ContentLength));

        data.RemoveAt(1);
        Assert.Equal((100, 600), (Top(list, 1), list.ContentLength - 100));
        list.ResizeItem(1, 250);
        // Item 1 begins at 100 and is now 250 long. Item 3 begins at 450, still in view, and item
        // 4 at 550, outside.
        Assert.Equal(350, Top(list, 2));
        Assert.Equal([0, 1, 2, 3], Indexes(list));
    }

    /// <summary>Their pictures are there already, and would have to be painted anew elsewhere.</summary>
    [Fact]
    public void AfterAResetItemsInViewKeepTheirObjects()
    {
        var list = NewList();
        list.ResetItems(30);
        list.ScrollTo(10);
        var before = list.VisibleHolders.ToDictionary(holder => holder.ItemIndex);
        // Marks the objects, so that the names checked below prove that kept holders were updated
        // again too.
        foreach (var holder in before.Values) holder.Root.Name = "old";
        list.ResetItems(30);
        list.ScrollTo(12);
        Assert.Equal([12, 13, 14, 15, 16], Indexes(list));
        Assert.All(list.VisibleHolders.Take(3), holder => Assert.Same(before[holder.ItemIndex], holder));
        Assert.All(list.VisibleHolders, holder => Assert.Equal($"item {holder.ItemIndex}", holder.Root.Name));
        // Items 12 to 14 keep their holders, and 15 and 16 take over those of 10 and 11.
        Assert.Equal(5, list.Created);
    }

    [Fact]
    public void AGridPutsItemsSideBySide()
    {
        var list = NewList();
        (list.Parameters.Columns, list.Parameters.StretchesItems) = (4, true);
        list.ResetItems(30);
        // 30 items in rows of four need eight rows of 100. Five rows are in view, which makes 20
        // holders, and stretching turns the width of 300 into 400 / 4.
        Assert.Equal(800, list.ContentLength);
        Assert.Equal(20, list.VisibleHolders.Count);
        Assert.Equal((100, 100), (list.HolderOf(5)!.Root.Size.X, Top(list, 5)));
    }
}
