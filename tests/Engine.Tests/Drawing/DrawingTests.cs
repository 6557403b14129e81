/*
 * Checks text layout, the camera's projection, the mapping between window and stage, and the
 * batching of quads, all without a real window. The loop provides a headless host, whose window
 * size a test may set. Text tests measure a string on one line first and derive the box from that
 * width, so they don't depend on the exact widths of the font.
 */
using System.Numerics;
using Engine;

namespace Engine.Tests.Drawing;

public class DrawingTests : IDisposable
{
    private readonly GameLoop loop = new();

    public void Dispose() => loop.Dispose();

    [Fact]
    public void TextIsMeasuredWithoutAWindow()
    {
        var style = new TextStyle(Size: 40, Weight: 500);
        var single = TextBlock.Measure("a b", style);
        // The box is 5 units too narrow for one line, so the text must break at its only space.
        var text = new TextBlock { Text = "a b", Style = style with { Wrap = true }, Box = new Vector2(single.X - 5, 200) };

        Assert.Equal(2, text.LineCount);
        Assert.Equal(single.Y * 2, text.TextSize.Y, 2);
    }

    [Fact]
    public void LongNamesShrinkUntilTheyFit()
    {
        var text = new TextBlock { Text = "Bartholomew Featherstone", Style = new TextStyle(Size: 60, Loud: true) { SmallestSize = 10 }, Box = new Vector2(200, 80) };
        // The lower bound matters as much as the upper: text that shrinks further than it needs to
        // would fail here.
        Assert.InRange(text.TextSize.X, 180, 201);
        Assert.True(text.ActualSize < 60);
    }

    [Fact]
    public void LongSentencesWrapAndShrinkUntilTheyFit()
    {
        const string Words = "Wraps and shrinks until each of its words has found room in here";
        var text = new TextBlock { Text = Words, Style = new TextStyle(Size: 50) { Wrap = true, SmallestSize = 10 }, Box = new Vector2(300, 150) };
        Assert.InRange(text.TextSize.Y, 120, 150.5f);
        Assert.InRange(Enumerable.Range(0, Words.Length).Max(letter => text.CaretAt(letter).X), 200, 300);
    }

    /// <summary>
    /// The first text has room for 90% of its length in a line, yet no line may exceed 60%, so
    /// filling the first line and leaving the rest over fails. In the second, one long word takes
    /// up most of the length and can't be split, so its line may be nearly as wide as the box.
    /// </summary>
    [Theory]
    [InlineData("one two three four five six", 0.9f, 0.6f)]
    [InlineData("incomprehensibilities ab", 0.95f, 0.95f)]
    public void LinesOfACentredTextAreAboutEquallyLongAndWordsStayWhole(string words, float box, float widest)
    {
        var style = new TextStyle(Size: 40) { Wrap = true, Align = TextAlign.Center };
        var whole = TextBlock.Measure(words, style).X;
        var text = new TextBlock { Text = words, Style = style, Box = new Vector2(whole * box, 200) };
        Assert.Equal(2, text.LineCount);
        Assert.InRange(text.TextSize.X, whole * 0.5f, whole * widest);
    }

    [Fact]
    public void ALongLineLeavesNoWordOfTheNextParagraphAlone()
    {
        const string Words = "one two three four five six";
        var style = new TextStyle(Size: 40) { Wrap = true, Align = TextAlign.Center };
        var whole = TextBlock.Measure(Words, style).X;
        var text = new TextBlock { Text = $"one two three four fiv\n{Words}", Style = style, Box = new Vector2(whole * 0.9f, 300) };
        var (end, line) = text.CaretAt(text.Text.Length);
        Assert.Equal(2, line);
        // In a centred line the space on both sides is equal, so its width is twice the caret's X
        // at its end minus the box's width: in a box of 500, an end at 400 means a line of 300. A
        // last line with only "six" would be too short.
        Assert.True(2 * end - text.Box.X > whole * 0.4f);
    }

    /// <summary>
    /// A lone "&lt;", a closing tag that nothing opened and a tag whose value can't be used stay as
    /// plain text. NaN, 9e9 and -4 can be read as numbers but are no usable sizes.
    /// </summary>
    [Theory]
    [InlineData("<b>7</b> < 8", "7 < 8")]
    [InlineData("<color=#FF0000>a<size=50%>b</size></color>c", "abc")]
    [InlineData("</b> <color=red> <size=x>", "</b> <color=red> <size=x>")]
    [InlineData("<size=NaN> <size=9e9> <size=-4>", "<size=NaN> <size=9e9> <size=-4>")]
    public void OnlyKnownTagsLeaveTheText(string rich, string plain) =>
        Assert.Equal(plain, new TextBlock { Text = rich, Style = new TextStyle { Rich = true } }.PlainText);

    [Fact]
    public void CameraLooksAlongForwardWithRightOnTheRight()
    {
        var camera = new SceneObject("camera").AddComponent<Camera>();
        camera.Transform.Position = new Vector3(0, 1, -10);
        var view = camera.WorldToViewport(new Vector3(1, 2, 0));

        Assert.True(view is { X: > 0.5f, Y: > 0.5f, Z: > 9.9f });
        // There and back again: the ray through the point's place in the window must pass through
        // the point at its distance from the ray's origin, which holds only if the ray's direction
        // has length 1.
        var ray = camera.WindowToRay(camera.WorldToWindow(new Vector3(1, 2, 0)));
        Assert.True(Vector3.Distance(ray.At(Vector3.Distance(ray.Origin, new Vector3(1, 2, 0))), new Vector3(1, 2, 0)) < 0.01f);
    }

    [Theory]
    [InlineData(1600, 900)]
    [InlineData(541, 1200)]
    public void TheStageStandsInTheMiddleOfAnyWindow(int width, int height)
    {
        ((HeadlessHost)loop.Host).WindowSize = (width, height);
        Assert.Equal(Vector2.Zero, Vector2.Round(Screen.ToStage(new Vector2(width, height) / 2)));
        var corner = new Vector2(-540, 960);
        Assert.True(Vector2.Distance(corner, Screen.ToStage(Screen.ToWindow(corner))) < 0.01f);
        Assert.InRange(Screen.ToWindow(corner).X, -1, width);
    }

    [Fact]
    public void RunsOfOneTextureAreDrawnTogether()
    {
        var batcher = new Batcher();
        var (world, other) = (Matrix4x4.Identity, Texture.Create(4, 4, []));
        batcher.Begin(world, 1);
        for (var i = 0; i < 100; i++) batcher.Fill(new Rect(i, 0, 1, 1), world, Color.White);
        batcher.Draw(other, new Rect(0, 0, 1, 1), new Rect(0, 0, 1, 1), world, Color.White);
        batcher.Fill(new Rect(0, 0, 1, 1), world, Color.White.WithAlpha(0));
        batcher.End();
        // 100 fills and one textured quad make 101; the invisible fill is dropped. Had it counted,
        // it would also have caused a third batch and a second texture change.
        Assert.Equal((101, 2, 1), (batcher.Counters.Quads, batcher.Counters.Batches, batcher.Counters.TextureChanges));
    }

    [Fact]
    public void ACameraKnowsWhatLiesBehindIt()
    {
        var camera = new SceneObject("camera").AddComponent<Camera>();
        Assert.True(camera.Sees(new Bounds(new Vector3(-1, -1, 9), new Vector3(1, 1, 11))));
        // The same box mirrored behind the camera: only the sign of Z differs, which a projection
        // that ignores the sign of the depth would miss.
        Assert.False(camera.Sees(new Bounds(new Vector3(-1, -1, -11), new Vector3(1, 1, -9))));
    }
}
