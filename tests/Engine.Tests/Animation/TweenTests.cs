/*
 * Checks tweens, sequences and the AnimationSequencer component against exact values per frame.
 * Frames drives the game loop in steps of 0.25 seconds and returns what the field value held after
 * each, while ToOne makes the linear tween that writes to that field. Callbacks add words to
 * heard, so their order can be compared as well. A new tween's first frame shows time 0, which
 * means that n frames bring it to (n - 1) * 0.25 seconds.
 */
using System.Numerics;
using Engine;

namespace Engine.Tests.Animation;

public sealed class TweenTests : IDisposable
{
    private readonly GameLoop loop = new();
    private readonly List<string> heard = [];
    private float value;

    public void Dispose() => loop.Dispose();

    /// <summary>
    /// The start is not fixed here: the getter is asked later, so a test may still set value after
    /// this call.
    /// </summary>
    private Tween ToOne(float seconds) => Tween.To(() => value, v => value = v, 1, seconds).SetEase(Ease.Linear);

    private float[] Frames(int count) => [.. Enumerable.Range(0, count).Select(_ =>
    {
        loop.Step(0.25);
        return value;
    })];

    /// <summary>
    /// The 0.4 set after creation is the start. Frames stand at 0, 0.25, 0.5, 0.75 and 1; less the
    /// delay, the third is 0.25 / 0.6 of the way: 0.4 + 0.6 * 0.4167 = 0.65. The fifth would
    /// overshoot, 0.75 against 0.6, and is held at 1. The 5 written afterwards stays, because a
    /// finished tween writes no more.
    /// </summary>
    [Fact]
    public void ATweenShowsItsStartInTheFirstFrameAndEndsOnTheEnd()
    {
        ToOne(0.6f).SetDelay(0.25f).OnComplete(() => heard.Add("done")).OnKill(() => heard.Add("gone"));
        value = 0.4f;
        Assert.Equal([0.4f, 0.4f, 0.65f, 0.9f, 1], Frames(5), (a, b) => MathF.Abs(a - b) < 1e-5f);
        Assert.Equal(["done", "gone"], heard);
        value = 5;
        Assert.Equal([5], Frames(1));
    }

    [Fact]
    public void LoopsGoThereAndBack()
    {
        // Two loops are one way there and one way back, 0.5 seconds each, so the value is 0 again
        // in the fifth frame and rests there.
        ToOne(0.5f).SetLoops(2, LoopType.Yoyo);
        Assert.Equal([0, 0.5f, 1, 0.5f, 0, 0], Frames(6));
    }

    [Theory]
    [InlineData(false, 0.5f, "gone")]
    [InlineData(true, 1f, "done,gone")]
    public void KillingLeavesTheValueOrJumpsToTheEnd(bool complete, float expected, string callbacks)
    {
        ToOne(0.5f).SetTarget(this).OnComplete(() => heard.Add("done")).OnKill(() => heard.Add("gone"));
        Frames(2);
        // After two frames the tween is at 0.25 of 0.5 seconds, hence 0.5. Completing writes the
        // end value and calls OnComplete before OnKill; a plain kill calls OnKill alone. The two
        // frames that follow show that nothing moves any more.
        Tween.KillAll(this, complete);
        Frames(2);
        Assert.Equal(expected, value);
        Assert.Equal(callbacks, string.Join(",", heard));
    }

    [Fact]
    public void WhoWaitsForATweenGoesOnThoughItsCallbackFails()
    {
        var tween = ToOne(0.25f).OnComplete(() => throw new InvalidOperationException("on purpose"));
        // Asked for before the tween ends; the second frame reaches 0.25 seconds, where the
        // callback throws and the task must still complete successfully.
        var ended = tween.CompletionAsync();
        Frames(2);
        Assert.True(ended.IsCompletedSuccessfully);
    }

    [Fact]
    public void TweensGoWithTheirTargetAndAFailingOneStopsNoOther()
    {
        var thing = new SceneObject("thing");
        var moving = thing.Transform.MoveLocalTo(new Vector3(4, 0, 0), 1);
        // The setter throws when it is called, in the same frames in which the tween after it has
        // to reach 0.25.
        Tween.To(() => 0, _ => throw new InvalidOperationException("on purpose"), 1, 1);
        ToOne(1);
        thing.Destroy();
        Assert.Equal(0.25f, Frames(2)[1]);
        Assert.False(moving.IsActive);
    }

    [Fact]
    public void ASequencePlaysItsPartsAtTheirTimes()
    {
        var sequence = new Sequence();
        // Insert takes the tween over: on its own it would start at once and show 0.5 in the
        // second frame instead of the fourth.
        sequence.Insert(0.5f, ToOne(0.5f).OnComplete(() => heard.Add("one")));
        sequence.InsertCallback(0.25f, () => heard.Add("early")).InsertCallback(1.5f, () => heard.Add("late"));
        sequence.OnComplete(() => heard.Add("end"));
        Assert.Equal([0, 0, 0, 0.5f, 1, 1], Frames(6));
        Assert.Equal(["early", "one"], heard);
        // Six frames stand at 1.25 seconds, short of the callback at 1.5. Completing still runs
        // what is left, in order, and then the sequence's own OnComplete.
        sequence.Kill(complete: true);
        Assert.Equal(["early", "one", "late", "end"], heard);
    }

    /// <summary>
    /// From is an offset for the move: 20 - 40 = -20, seen as soon as Play returns. Two frames
    /// later the move is halfway, at 0, and the fade still waits at alpha 0; three more bring both
    /// to their ends. The turn of zero length, marked Together, delays nothing. The second round
    /// starts from -20 again, so offsets do not add up, and Rewind restores the alpha of 1 from
    /// before the first Play.
    /// </summary>
    [Fact]
    public void ASequencerStartsAtFromEndsAtItsOwnAndCanBePlayedAgain()
    {
        var owner = new SceneObject("panel", active: false);
        var rect = owner.AddComponent<RectTransform>();
        rect.AnchoredPosition = new Vector2(10, 20);
        var group = owner.AddComponent<CanvasGroup>();
        var sequencer = owner.AddComponent<AnimationSequencer>();
        // The list is set by its serialized name, while the owner is still inactive. Single throws
        // if no member, or more than one, is called "steps".
        SerializedMembers.Of(typeof(AnimationSequencer)).Single(m => m.Name == "steps").Set(sequencer, new List<SequenceStep>
        {
            new MoveStep { From = new Vector2(0, -40), Seconds = 0.5f, Ease = Ease.Linear },
            new TurnStep { Seconds = 0, Together = true },
            new FadeStep { From = 0, To = 0.5f, Seconds = 0.5f, Ease = Ease.Linear },
        });
        owner.SetActive(true);
        for (var round = 0; round < 2; round++)
        {
            sequencer.Play(() => heard.Add("done"));
            Assert.Equal((-20f, 0f), State());
            Frames(2);
            Assert.Equal((0f, 0f), State());
            Assert.True(sequencer.IsPlaying);
            Frames(3);
            Assert.Equal((20f, 0.5f), State());
            Assert.False(sequencer.IsPlaying);
            Assert.Equal(round + 1, heard.Count);
        }
        sequencer.Rewind();
        Assert.Equal((20f, 1f), State());

        (float, float) State() => (rect.AnchoredPosition.Y, group.Alpha);
    }

    /// <summary>
    /// With FollowsClock the place comes from the loop's clock, not from the moment of Play. The
    /// fourth frame stands at 0.75 seconds, giving 75 at speed 1 and 37.5 at half speed; two frames
    /// later, 1.25 seconds give 125, wrapped to 25, and 62.5.
    /// </summary>
    [Fact]
    public void EndlessMotionGoesOnWhileItsWindowIsClosed()
    {
        Frames(3);
        var (first, second) = (Start(speed: 1), Start(speed: 0.5f));
        Frames(1);
        Assert.Equal((75, 37.5f), (first.AnchoredPosition.X, second.AnchoredPosition.X));
        Frames(2);
        Assert.Equal((25, 62.5f), (first.AnchoredPosition.X, second.AnchoredPosition.X));

        // Somebody never closes the game: a month later each frame still counts.
        loop.Clock.MaximumStep = 3_000_000;
        // Whole seconds change nothing in a round of one second: 1.25 + 1/64 = 1.265625 leaves
        // 26.5625. A float near 3,000,000 has steps of 0.25 and would lose the 1/64, so the time
        // has to be kept more finely than that.
        loop.Step(3_000_000);
        loop.Step(1 / 64.0);
        Assert.Equal(26.5625f, first.AnchoredPosition.X);

        RectTransform Start(float speed)
        {
            var owner = new SceneObject("cloud", active: false);
            var rect = owner.AddComponent<RectTransform>();
            var sequencer = owner.AddComponent<AnimationSequencer>();
            (sequencer.Speed, sequencer.FollowsClock) = (speed, true);
            SerializedMembers.Of(typeof(AnimationSequencer)).Single(m => m.Name == "steps").Set(sequencer, new List<SequenceStep>
            {
                new MoveStep { To = new Vector2(100, 0), Seconds = 1, Ease = Ease.Linear, Loops = -1, LoopType = LoopType.Restart },
            });
            owner.SetActive(true);
            sequencer.Play();
            return rect;
        }
    }
}
