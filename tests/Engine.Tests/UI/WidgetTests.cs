/*
 * Checks the ready-made widgets from the outside: input goes in through UIScene or the loop's
 * Input, and the tests read the widget's values and what its listeners heard. Most widgets are
 * components added to an Image, which gives them an area to be hit, and their parts, such as
 * labels, fills or panels, are assigned afterwards. Input is taken up in a step of the loop, so
 * code that sets keys or the wheel directly has to step before it looks at the result.
 */
using System.Numerics;
using Engine;

namespace Engine.Tests.UI;

public class WidgetTests : IDisposable
{
    private readonly UIScene scene = new();

    public void Dispose() => scene.Dispose();

    [Fact]
    public void OneToggleOfAGroupIsOn()
    {
        var group = scene.Add<ToggleGroup>(0, 0, 10, 10);
        var toggles = Enumerable.Range(0, 3).Select(i => scene.Add<Image>(i * 100, 0, 80, 80).Owner.AddComponent<Toggle>()).ToArray();
        var log = new List<string>();
        for (var i = 0; i < 3; i++)
        {
            // A copy for each round: the listener would otherwise share i and write 3 for every
            // toggle.
            var name = $"{i}";
            toggles[i].Group = group;
            toggles[i].Changed += on => log.Add(name + (on ? "+" : "-"));
        }
        toggles[0].SetIsOnWithoutNotify(true);
        scene.Click(100, 0);
        // Setting the first toggle silently left no entry, and it goes off before the clicked one
        // is told to be on.
        Assert.Equal(["0-", "1+"], log);
        // Clicking the toggle that is on leaves it on as long as the group does not allow none.
        scene.Click(100, 0);
        Assert.Same(toggles[1], group.Active);
        group.AllowsNone = true;
        scene.Click(100, 0);
        Assert.Null(group.Active);
    }

    [Fact]
    public void AToggleStaysOnWhileItsPanelIsPressedAndGoesOffWithAnyOtherPress()
    {
        var toggle = scene.Add<Image>(0, 0, 80, 80).Owner.AddComponent<Toggle>();
        toggle.Panel = scene.Add<Image>(0, 200, 300, 100).Owner;
        // Lies in the middle of the panel, so the click at 0, 200 lands on a child of the panel
        // and must still count as a press within it.
        scene.Add<Image>(0, 0, 80, 80, toggle.Panel).Owner.AddComponent<Button>();
        scene.Click(0, 0);
        scene.Click(0, -400);
        Assert.False(toggle.IsOn);
        scene.Click(0, 0);
        scene.Click(0, 200);
        Assert.True(toggle.IsOn);
        scene.Click(0, -400);
        Assert.False(toggle.IsOn);
    }

    /// <summary>Big loud letters stand further apart than their size alone says.</summary>
    [Fact]
    public void ACaptionStandsInTheMiddleOfItsButtonFromTheFirstFrame()
    {
        var owner = scene.Add<Image>(0, 0, 700, 150).Owner;
        owner.AddComponent<Button>();
        var caption = scene.Add<Label>(0, 0, 10, 10, owner);
        caption.Loud = true;
        var face = owner.AddComponent<ButtonFace>();
        (face.Caption, face.Text) = (caption, "Open a popup");
        face.MarkStale();
        // A single step has to be enough for the face to set the letters' size and the caption's
        // place.
        scene.Loop.Step();
        Assert.Equal(60, caption.FontSize);
        // The last argument is a float and so a tolerance in units, not a number of decimals.
        Assert.Equal(0, caption.RectTransform.Position.X, 0.5f);
    }

    [Fact]
    public void ASliderFollowsThePointerAndKeepsItsEnds()
    {
        var slider = scene.Add<Image>(0, 0, 200, 40).Owner.AddComponent<Slider>();
        (slider.Maximum, slider.WholeNumbers) = (10, true);
        slider.Fill = scene.Add<RectTransform>(0, 0, 0, 40, slider.Owner);
        scene.Click(-60, 0);
        // The slider runs from -100 to 100, so -60 is a fifth of the way: 2 out of 10, with a fill
        // of 40 out of 200.
        Assert.Equal(2, slider.Value);
        Assert.Equal(40, slider.Fill.Size.X, 3);
        // The pointer ends far beyond the right edge, and the value stops at the maximum.
        scene.Drag(Vector2.Zero, new Vector2(500, 0));
        Assert.Equal(10, slider.Value);
        slider.Value = float.NaN;
        Assert.Equal(10, slider.Value);
        Assert.Equal(10, slider.Owner.Duplicate().GetComponent<Slider>()!.Value);
    }

    [Fact]
    public void AnInputFieldTakesKeysWhileItIsSelected()
    {
        var field = scene.Add<Image>(0, 0, 300, 80).Owner.AddComponent<InputField>();
        field.Label = scene.Add<Label>(0, 0, 280, 60, field.Owner);
        field.CharacterLimit = 5;
        // Nothing is selected yet, so these letters must reach no field.
        Type("lost");
        Assert.Equal("", field.Text);

        scene.Click(0, 0);
        Type("abcd");
        scene.Loop.Input.Press(Key.Left);
        scene.Loop.Step();
        Type("xyz");
        // The caret stood before the d, and with a limit of five only the x finds room.
        Assert.Equal("abcxd", field.Text);
        scene.Loop.Input.Press(Key.Backspace);
        scene.Loop.Step();
        Assert.Equal("abcd", field.Label.Text);

        scene.Loop.Host.Clipboard = "⚽\n🏆";
        scene.Loop.Input.Press(Key.Paste);
        scene.Loop.Step();
        // One place is free. The ball fills it, and neither the line break nor the cup gets in.
        Assert.Equal("abc⚽d", field.Text);
        scene.Loop.Input.Press(Key.Backspace);
        scene.Loop.Step();

        var submitted = "";
        field.Submitted += text => submitted = text;
        // A press elsewhere takes the selection from the field, and that submits its text.
        scene.Click(0, 500);
        Assert.Equal("abcd", submitted);

        // Hands over the text for one frame and steps, so the field has taken it when this
        // returns.
        void Type(string text)
        {
            scene.Loop.Input.TypedText = text;
            scene.Loop.Step();
        }
    }

    [Fact]
    public void AnOptionListOpensAndChoosesByClick()
    {
        var list = scene.Add<Image>(0, 0, 200, 50).Owner.AddComponent<OptionList>();
        list.Caption = scene.Add<Label>(0, 0, 200, 50, list.Owner);
        list.List = scene.Add<VerticalLayout>(0, -100, 200, 150, list.Owner).Owner;
        list.Item = scene.Add<Image>(0, 0, 200, 50, list.List).Owner;
        list.Item.AddComponent<Button>();
        scene.Add<Label>(0, 0, 200, 50, list.Item);
        // The list was added before its parts were set; switching it off and on enables it once
        // more with the parts in place.
        list.Enabled = false;
        list.Enabled = true;
        list.SetOptions(["Local", "Test", "Live"]);
        Assert.Equal("Local", list.Caption.Text);

        scene.Click(0, 0);
        scene.Loop.Step();
        Assert.True(list.IsOpen);
        // The open list reaches from -25 to -175, so with options 50 high this is the middle of
        // the second one.
        scene.Click(0, -100);
        Assert.Equal((1, "Test", false), (list.SelectedIndex, list.Caption.Text, list.IsOpen));

        // An option is pressed and let go beside the list: the next press elsewhere closes it.
        scene.Click(0, 0);
        scene.Loop.Step();
        scene.Drag(new Vector2(0, -100), new Vector2(0, -300));
        Assert.True(list.IsOpen);
        scene.Click(0, -400);
        Assert.False(list.IsOpen);
    }

    [Fact]
    public void AScrollViewFollowsTheDragSwingsOnAndComesBackFromBeyondItsEnd()
    {
        var view = scene.Add<Image>(0, 0, 400, 600).Owner.AddComponent<ScrollView>();
        view.Content = scene.Add<RectTransform>(0, 0, 400, 2000, view.Owner);
        view.VerticalPosition = 1;
        // 2000 of content in a view of 600 leaves 1400 hidden. Position 1 is the top, where the
        // offset is 0.
        Assert.Equal((0, 1400), (view.Offset.Y, view.Hidden.Y));

        // Dragging up by 300 moves the content along and raises the offset by about as much; the
        // range leaves room for the first frames of the swing.
        scene.Drag(new Vector2(0, -200), new Vector2(0, 100));
        Assert.InRange(view.Offset.Y, 290, 330);
        Assert.True(view.Velocity.Y > 0);
        scene.Loop.RunUntil(() => view.Velocity == Vector2.Zero, 10);
        Assert.InRange(view.Offset.Y, 400, 1400);

        (scene.Loop.Input.Wheel, scene.Loop.Input.SideWheel) = (1, -3);
        var before = view.Offset.Y;
        // The wheel's way is spread over frames. It comes to 140 towards the top, and the side
        // wheel adds nothing to it.
        for (var i = 0; i < 60; i++) scene.Loop.Step();
        Assert.Equal(before - 140, view.Offset.Y, 1);

        // On a slow machine a flick is over within a frame.
        view.VerticalPosition = 1;
        scene.Drag(new Vector2(0, -200), new Vector2(0, 100), frames: 1);
        Assert.InRange(view.Offset.Y, 290, 1400);

        view.VerticalPosition = 0;
        scene.Drag(new Vector2(0, -200), new Vector2(0, 200));
        // Dragged up from the very end, the content goes past its limit of 1400 and must then
        // return to exactly that.
        Assert.True(view.Offset.Y > 1400);
        scene.Loop.RunUntil(() => view.Offset.Y == 1400, 5);
        Assert.Equal((1400, 0), (view.Offset.Y, view.VerticalPosition));
    }
}
