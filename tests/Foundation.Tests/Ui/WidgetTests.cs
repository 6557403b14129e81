/*
 * Tests single UI widgets on small scene trees built by hand: colour tweakers, switches, toggles,
 * copied rectangles, material replacement and object paths. The game loop made for each test
 * supplies the running engine and is disposed of afterwards. Widgets get their settings through
 * With, which takes a field's name and value, so renaming such a field means changing the string
 * here too.
 */
using System.Numerics;
using Engine;
using Foundation.Ui;

namespace Foundation.Tests.Ui;

public sealed class WidgetTests : IDisposable
{
    private readonly GameLoop loop = new();

    public void Dispose() => loop.Dispose();

    private static SceneObject Child(SceneObject parent, string name = "child")
    {
        var child = new SceneObject(name);
        child.SetParent(parent);
        return child;
    }

    [Fact]
    public void TweakersSwitchAWholeTreeAndBack()
    {
        var card = new SceneObject("card");
        var shown = Child(card).AddComponent<Image>();
        var hidden = Child(card).AddComponent<Image>();
        hidden.Owner.SetActive(false);
        foreach (var image in new[] { shown, hidden }) image.Owner.AddComponent<GraphicColorInstantTweaker>().SetTo(Color.Black);
        // Red is set after the tweakers got their black, so red is the colour the tree has to
        // return to.
        hidden.Color = shown.Color = new Color(1, 0, 0);

        var controller = card.AddComponent<GraphicColorTweakerController>();
        // Before Initialise the controller knows no tweakers, and Enable changes nothing.
        controller.Enable();
        Assert.Equal(new Color(1, 0, 0), shown.Color);

        controller.Initialise();
        controller.Enable();
        // The inactive image turns black too, so Initialise also finds tweakers on inactive
        // objects.
        Assert.Equal((Color.Black, Color.Black), (shown.Color, hidden.Color));
        // Waking the image in between must not make it take black for its own colour.
        hidden.Owner.SetActive(true);
        controller.Disable();
        Assert.Equal((new Color(1, 0, 0), new Color(1, 0, 0)), (shown.Color, hidden.Color));
    }

    [Fact]
    public void ASwitchTellsOnlyWhatThePlayerDid()
    {
        var heard = new List<bool>();
        var owner = new SceneObject("switch");
        var button = owner.AddComponent<Button>();
        var (on, off) = (Child(owner), Child(owner));
        var onOff = owner.AddComponent<OnOffSwitch>().With("button", button).With("onState", on).With("offState", off);
        onOff.OnValueChangedEvent += heard.Add;
        loop.Step();

        // A change made by code switches the two state objects but is not told. The clicks then
        // turn the switch off and on again, which gives false and true.
        onOff.IsOn = true;
        Assert.Equal((true, false), (on.ActiveSelf, off.ActiveSelf));
        button.Click();
        button.Click();
        Assert.Equal([false, true], heard);
    }

    [Fact]
    public void AToggleShowsItsStateWithoutTellingWhenAskedTo()
    {
        // The object stays inactive until objectOn is set, so the toggle wakes with its field
        // filled and hides the object at once.
        var owner = new SceneObject("toggle", active: false);
        var toggle = owner.AddComponent<ZoToggle>().With("objectOn", Child(owner).AddComponent<RectTransform>());
        owner.SetActive(true);
        // Fails the test if the silent change below raises the event after all.
        toggle.Toggle.Changed += _ => Assert.Fail("told");
        Assert.False(owner.Children[0].ActiveSelf);
        toggle.SetIsOnWithoutNotify(true);
        Assert.True(owner.Children[0].ActiveSelf);
    }

    [Fact]
    public void ACopiedRectangleLandsOnTheSamePlaceOfTheScreen()
    {
        var (left, right) = (new SceneObject("left"), new SceneObject("right"));
        // The parents stand apart, so copying the local numbers would miss. Left lies 400 further
        // along x and 33 along y than right, so the copy needs 405 and 39 where the original has 5
        // and 6.
        left.AddComponent<RectTransform>().AnchoredPosition = new Vector2(300, 40);
        right.AddComponent<RectTransform>().AnchoredPosition = new Vector2(-100, 7);
        var original = Child(left).AddComponent<RectTransform>();
        (original.AnchoredPosition, original.SizeDelta) = (new Vector2(5, 6), new Vector2(70, 80));

        var copy = Child(right);
        copy.AddComponent<RectTransform>();
        copy.AddComponent<CopyRectTransform>().AdjustRectTo(original);
        Assert.Equal(original.Position, copy.Transform.Position);
        Assert.Equal(original.Size, ((RectTransform)copy.Transform).Size);
    }

    [Fact]
    public void LockedTreesTurnGreyAndBack()
    {
        var tree = new SceneObject("stadium");
        // The materials are compared by identity alone, so they need no shader.
        var (own, grey) = (new Material(null!), new Material(null!));
        var images = Enumerable.Range(0, 3).Select(_ => Child(tree).AddComponent<Image>()).ToArray();
        images[0].Material = own;
        // With excludeList set, targetTransforms names what to leave alone, here the third image.
        var replacer = tree.AddComponent<MaterialReplacer>().With("materialToApply", grey).With("excludeList", true)
            .With("targetTransforms", new Transform[] { images[2].Transform });
        replacer.ResetTargets();

        replacer.ApplyMaterial();
        // The second call must not take grey for the images' own material, or the reset could not
        // bring back the first image's material and the second's null.
        replacer.ApplyMaterial();
        Assert.Equal([grey, grey, null], images.Select(image => image.Material));
        replacer.ResetTargets();
        Assert.Equal([own, null, null], images.Select(image => image.Material));
        Assert.False(replacer.IsMaterialApplied);
    }

    [Fact]
    public void PathsCountFromTheRootOrFromBelowAnObject()
    {
        var canvas = new SceneObject("Canvas");
        var button = Child(Child(canvas, "Footer"), "PlayButton");
        Assert.Equal("Canvas/Footer/PlayButton", button.Transform.GetPath());
        // Counted from an ancestor, the path leaves that ancestor out; counted from the object
        // itself, it is empty.
        Assert.Equal("Footer.PlayButton", button.Transform.GetPath(canvas.Transform, "."));
        Assert.Equal("", canvas.Transform.GetPath(canvas.Transform));
    }
}
