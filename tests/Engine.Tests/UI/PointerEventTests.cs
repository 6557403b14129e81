/*
 * Checks which widget gets the pointer when several lie under it, and what turns a press into a
 * click. Buttons built by AddButton write their names into the shared log in the order in which
 * they are clicked, so a test reads its outcome from that list. The pointer is moved through
 * UIScene, whose Point steps the loop once per call, so a click takes two frames. xUnit makes a
 * new instance for each test, which gives it its own scene and an empty log.
 */
using System.Numerics;
using Engine;

namespace Engine.Tests.UI;

public class PointerEventTests : IDisposable
{
    private readonly UIScene scene = new();
    private readonly List<string> log = [];

    public void Dispose() => scene.Dispose();

    /// <summary>
    /// Stands on the parent of a button and notes the order of the drag calls, to show that a drag
    /// begun over the child climbs up to it.
    /// </summary>
    private sealed class Dragged : Component, IPointerBeginDragHandler, IPointerDragHandler, IPointerEndDragHandler
    {
        public List<string> Log = [];
        public void OnPointerBeginDrag(PointerEvent e) => Log.Add("begin");
        public void OnPointerDrag(PointerEvent e) => Log.Add("drag");
        public void OnPointerEndDrag(PointerEvent e) => Log.Add("end");
    }

    /// <summary>
    /// The place is the button's middle, from its parent's middle: at 0 it covers -50 to 50.
    /// Without a parent it hangs on the scene's canvas.
    /// </summary>
    private Button AddButton(float x, float y, string name, SceneObject? parent = null)
    {
        var button = scene.Add<Image>(x, y, 100, 100, parent).Owner.AddComponent<Button>();
        button.Clicked += () => log.Add(name);
        return button;
    }

    [Fact]
    public void AClickNeedsPressAndReleaseOnTheSameInteractableButton()
    {
        var a = AddButton(0, 0, "a");
        AddButton(200, 0, "b");
        scene.Click(0, 0);
        Assert.Equal(["a"], log);
        Assert.Same(a.Owner, EventSystem.Current!.Selected);

        // Pressed over one button and let go over the other, neither counts as clicked.
        scene.Point(0, 0, true);
        scene.Point(200, 0, false);
        Assert.Equal(["a"], log);

        scene.Point(0, 0, true);
        // Switched off between press and release: the button must still be interactable when the
        // pointer is let go.
        a.Interactable = false;
        scene.Point(0, 0, false);
        Assert.Equal(["a"], log);
    }

    [Fact]
    public void SignsInTheWorldLieBehindTheWidgetsOfTheScreen()
    {
        AddButton(0, 0, "widget");
        new SceneObject("camera") { Tag = "MainCamera" }.AddComponent<Camera>();
        var sign = new SceneObject("sign").AddComponent<Canvas>();
        sign.Space = CanvasSpace.World;
        (sign.Transform.LocalPosition, sign.Transform.LocalScale) = (new Vector3(0, 0, 10), new Vector3(0.01f));
        sign.RectTransform.SizeDelta = new Vector2(400, 400);
        AddButton(0, 0, "sign", sign.Owner).RectTransform.SizeDelta = new Vector2(400, 400);

        scene.Click(0, 0);
        // The widget ends at x = 50, so this click misses it and reaches the sign. At 0 both lie
        // under the pointer and the widget wins.
        scene.Click(120, 0);
        Assert.Equal(["widget", "sign"], log);
    }

    [Fact]
    public void TheForemostObjectTakesThePointerAndThoseThatLetItThroughDoNot()
    {
        AddButton(0, 0, "behind");
        // Added later under the same canvas, so it lies in front. It handles no click, yet still
        // keeps the button from getting one.
        var cover = scene.Add<Image>(0, 0, 100, 100);
        scene.Click(0, 0);
        Assert.Empty(log);

        cover.TakesPointer = false;
        scene.Click(0, 0);
        // Takes the pointer again, so that the next click can pass through because of the group
        // alone.
        cover.TakesPointer = true;
        var group = cover.Owner.AddComponent<CanvasGroup>();
        group.BlocksPointer = false;
        scene.Click(0, 0);
        Assert.Equal(["behind", "behind"], log);
    }

    [Fact]
    public void AHigherCanvasLiesInFront()
    {
        AddButton(0, 0, "low");
        var high = new SceneObject("high").AddComponent<Canvas>();
        high.SortingOrder = 5;
        AddButton(0, 0, "high", high.Owner);
        scene.Click(0, 0);
        scene.Canvas.SortingOrder = 6;
        scene.Click(0, 0);
        Assert.Equal(["high", "low"], log);
    }

    [Fact]
    public void EventsGoToTheNearestHandlerAboveAndADragIsNoClick()
    {
        var view = scene.Add<Image>(0, 0, 600, 600).Owner.AddComponent<Dragged>();
        AddButton(0, 0, "clicked", view.Owner);
        scene.Click(0, 0);
        // Holds the pointer at x = 0, 10, 20, 30 and 40 and lets go at 40, still over the button:
        // it is the drag, not leaving the button, that prevents a click.
        scene.Drag(Vector2.Zero, new Vector2(40, 0), 4);
        Assert.Equal(["clicked"], log);
        Assert.Equal("begin", view.Log[0]);
        Assert.Equal("end", view.Log[^1]);
    }

    [Fact]
    public void AGroupThatIsNotInteractableDisablesAllBelowIt()
    {
        var group = scene.Add<CanvasGroup>(0, 0, 500, 500);
        var button = AddButton(0, 0, "clicked", group.Owner);
        group.Interactable = false;
        Assert.Equal(WidgetState.Disabled, button.CurrentState);
        scene.Click(0, 0);
        group.Interactable = true;
        Assert.NotEqual(WidgetState.Disabled, button.CurrentState);
        scene.Click(0, 0);
        Assert.Equal(["clicked"], log);
    }

    [Fact]
    public void WhatAClipAreaHidesTakesNoPointer()
    {
        var area = scene.Add<ClipArea>(0, 0, 100, 100);
        // Covers x from 40 to 140, while the area ends at 50: 120 is on the hidden part, 45 on the
        // visible one.
        AddButton(90, 0, "clicked", area.Owner);
        scene.Click(120, 0);
        Assert.Empty(log);
        scene.Click(45, 0);
        Assert.Equal(["clicked"], log);
    }

    [Fact]
    public void ButtonsShowTheirStateByTintAndAFailingListenerHidesNoOther()
    {
        var button = AddButton(0, 0, "first");
        button.Clicked += () => throw new InvalidOperationException("on purpose");
        button.Clicked += () => log.Add("last");
        button.Colors.Pressed = Color.Black;
        // With no fade the tint is reached within the single step of Point; otherwise the asserts
        // could meet a colour in between.
        button.Colors.FadeDuration = 0;
        var image = button.GetComponent<Image>()!;
        scene.Point(0, 0, true);
        Assert.Equal(Color.Black, image.Tint);
        scene.Point(0, 0, false);
        Assert.Equal(Color.White, image.Tint);
        Assert.Equal(["first", "last"], log);
    }
}
