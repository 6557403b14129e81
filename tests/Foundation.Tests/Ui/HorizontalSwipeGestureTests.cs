/*
 * Feeds touches to a HorizontalSwipeGesture and compares the callbacks noted in heard. Positions
 * are given as fractions, beginning at 0.5, and the loop supplies the time between Begin and End.
 * The cases cover distance, slope and duration, a touch that was ruled out early, and what one
 * touch leaves for the next.
 */
using System.Numerics;
using Engine;
using Foundation.Ui;

namespace Foundation.Tests.Ui;

public class HorizontalSwipeGestureTests : IDisposable
{
    private readonly GameLoop loop = new();
    private readonly HorizontalSwipeGesture gesture = new();
    private readonly List<string> heard = [];

    public void Dispose() => loop.Dispose();

    /// <summary>
    /// Plays one touch: Begin, an Update for each position including the first, then the wait, then
    /// End. The seconds are therefore the length of the touch, and heard keeps only this touch.
    /// </summary>
    private void Touch(double seconds, params Vector2[] path)
    {
        heard.Clear();
        gesture.Begin(() => heard.Add("begin"), position => heard.Add($"drag {position.X:0.00}"), direction => heard.Add($"{direction}"), path[0]);
        foreach (var position in path) gesture.Update(position);
        loop.Step(seconds);
        gesture.End();
    }

    /// <summary>
    /// A short way of 0.06 counts in 0.3 seconds but not in 0.7, while 0.3 counts even when slow.
    /// The last two rise more than they go sideways, so they do not even begin.
    /// </summary>
    [Theory]
    [InlineData(0.3, 0.06f, 0f, "begin,drag 0.56,Right")]
    [InlineData(0.7, 0.06f, 0f, "begin,drag 0.56")]
    [InlineData(0.7, -0.3f, 0.1f, "begin,drag 0.20,Left")]
    [InlineData(0.3, 0.04f, 0.2f, "")]
    [InlineData(0.3, 0.3f, 0.4f, "")]
    public void DistanceDirectionAndTimeMakeASwipe(double seconds, float x, float y, string expected)
    {
        Touch(seconds, new Vector2(0.5f), new Vector2(0.5f + x, 0.5f + y));
        Assert.Equal(expected, string.Join(",", heard));
    }

    [Fact]
    public void ATouchThatWentUpFirstIsNoSwipe()
    {
        // The touch rises 0.2 against 0.06 sideways and is ruled out. Going far to the right later
        // does not revive it, but the next touch starts afresh.
        Touch(0.1, new Vector2(0.5f), new Vector2(0.56f, 0.7f), new Vector2(0.9f, 0.5f));
        Assert.Empty(heard);
        Touch(0.1, new Vector2(0.5f), new Vector2(0.9f, 0.5f));
        Assert.Equal("Right", heard[^1]);
    }

    [Theory]
    [InlineData(0.4, false)]
    [InlineData(0.5, true)]
    public void ASwipeRightAfterAnotherDoesNotCount(double secondsBetween, bool counts)
    {
        Touch(0.1, new Vector2(0.5f), new Vector2(0.9f, 0.5f));
        // The second touch takes 0.1 seconds itself, so secondsBetween runs from the end of one to
        // the end of the other.
        loop.Step(secondsBetween - 0.1);
        Touch(0.1, new Vector2(0.5f), new Vector2(0.9f, 0.5f));
        Assert.Equal(counts, heard.Contains("Right"));
    }

    [Fact]
    public void ATouchWhoseEndWasNeverHeardLeavesNothingBehind()
    {
        // This touch is ruled out by its rise and never ended, so only the next Begin can clear
        // that verdict. The callbacks may be null.
        gesture.Begin(null, null, null, new Vector2(0.5f));
        gesture.Update(new Vector2(0.56f, 0.9f));
        Touch(0.1, new Vector2(0.5f), new Vector2(0.9f, 0.5f));
        Assert.Equal("Right", heard[^1]);
    }
}
