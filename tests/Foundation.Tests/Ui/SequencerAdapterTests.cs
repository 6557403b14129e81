/*
 * Checks that playing one SingleAnimationSequencerAdapter stops the one that was playing before,
 * and that a delayed rewind leaves an adapter playing until its delay is over.
 */
using Engine;
using Foundation.Ui;

namespace Foundation.Tests.Ui;

public sealed class SequencerAdapterTests
{
    private static SingleAnimationSequencerAdapter NewAdapter()
    {
        var owner = new SceneObject("card");
        var sequencer = owner.AddComponent<AnimationSequencer>();
        return owner.AddComponent<SingleAnimationSequencerAdapter>().With("animationSequencerController", sequencer);
    }

    [Fact]
    public void OnlyOneSingleAdapterPlaysAndPlayingTwicePlaysOnce()
    {
        using var loop = new GameLoop();
        var (a, b) = (NewAdapter(), NewAdapter());
        a.Play();
        loop.Step();
        Assert.True(a.IsPlaying());
        b.Play();
        Assert.Equal((false, true), (a.IsPlaying(), b.IsPlaying()));
        // The delay is in milliseconds: after 0.4 seconds the adapter is still playing, and after
        // 0.6 it has stopped.
        b.RewindWithDelay(500);
        loop.Run(Wait.Seconds(0.4));
        Assert.True(b.IsPlaying());
        loop.Run(Wait.Seconds(0.2));
        Assert.False(b.IsPlaying());
    }
}
