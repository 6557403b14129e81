/*
 * Follows reward icons from a start to an end transform and checks their callbacks, positions and
 * clean-up. The constructor sets up one behaviour with eight icons and notes its end event in
 * heard, the list that also takes the callbacks and so shows their order. Fly or single steps then
 * move time on. The last test goes through FlyingRewardsController, which makes a behaviour of its
 * own from a template.
 */
using System.Numerics;
using Engine;
using Foundation.Ui;

namespace Foundation.Tests.Ui;

public sealed class FlyingRewardTests : IDisposable
{
    private readonly GameLoop loop = new();
    private readonly SceneObject start = new("start");
    private readonly SceneObject end = new("end");
    private readonly FlyingRewardBehaviour behaviour = new SceneObject("flight").AddComponent<FlyingRewardBehaviour>();
    private readonly List<string> heard = [];

    public FlyingRewardTests()
    {
        end.Transform.Position = new Vector3(10, 0, 0);
        behaviour.Setup(Item(), start.Transform, end.Transform);
        behaviour.OnAnimationEndEvent += () => heard.Add("end");
    }

    public void Dispose() => loop.Dispose();

    private static Template Thing(string name) => new(new SceneObject(name, inert: true));

    /// <summary>
    /// Eight icons fly without a random change to their velocity, which keeps the moments checked
    /// below the same from run to run.
    /// </summary>
    private static FlyingRewardCollectionItem Item() => new()
    {
        FlyingRewardTemplate = Thing("icon"),
        OnDestroyAnimationTemplate = Thing("final"),
        LandingObjectTemplate = Thing("landing"),
        FlyingRewardAnimationSettings = new FlyingRewardAnimationSettings { NumberOfObjects = 8, RandomVelocityDelta = 0 },
    };

    /// <summary>
    /// The condition is never true, so this runs the given seconds in steps of 0.02.
    /// </summary>
    private void Fly(double seconds) => loop.RunUntil(() => false, limit: seconds, step: 0.02);

    [Fact]
    public void IconsScatterFlyPopAndVanishAndTheFlightEndsOnce()
    {
        behaviour.StartAnimation(() => heard.Add("icon"), () => heard.Add("arrival"));
        // The first callback comes once per icon and before any step, so heard begins with eight
        // "icon" entries, which the later checks skip with [8..].
        Assert.Equal(8, heard.Count);
        // A copy of the list, because the behaviour's children are gone by the end of the test.
        var icons = behaviour.Owner.Children.ToArray();

        Fly(0.5);
        // At half a second the icons have grown to full size and are still within 6 of the start,
        // which lies at the origin. The extra 0.01 allows for rounding.
        Assert.All(icons, icon => Assert.True(icon.Transform.Position.Length() <= 6.01f && icon.Transform.LocalScale.X > 0.99f));
        Fly(0.46);
        // Nothing has arrived at 0.96 seconds, but all icons are there at 1.06, and the arrival is
        // told once for the whole flight, not per icon.
        Assert.DoesNotContain("arrival", heard);
        Fly(0.1);
        Assert.All(icons, icon => Assert.Equal(10, icon.Transform.Position.X, 0.01));
        Assert.Equal(["arrival"], heard[8..]);
        Assert.Equal(["final"], end.Children.Select(child => child.Name));

        Fly(1);
        Assert.Equal(["arrival", "end"], heard[8..]);
        Assert.Empty(behaviour.Owner.Children);
        Assert.Empty(end.Children);
    }

    [Fact]
    public void OnlyTwoLandingEffectsInTheLifeOfTheObject()
    {
        var landings = new HashSet<SceneObject>();
        for (var flight = 0; flight < 2; flight++)
        {
            behaviour.StartAnimation();
            // 200 steps of 0.02 are four seconds, well past the end of a flight.
            for (var i = 0; i < 200; i++)
            {
                loop.Step(0.02);
                // The children are gathered after each step, since a landing effect may be gone
                // again before the flight ends. The set counts each object once.
                landings.UnionWith(end.Children.Where(child => child.Name == "landing"));
            }
        }
        // Sixteen icons land in two flights, yet there are only two effects in all.
        Assert.Equal(2, landings.Count);
        Assert.Equal(["end", "end"], heard);
    }

    [Fact]
    public void AFlightWhoseObjectGoesTakesEverythingAlongAndSaysSo()
    {
        behaviour.StartAnimation();
        // At 0.6 seconds the icons are still under way, so the destroy cuts the flight short. The
        // end event has to come all the same, or whoever waits for it would wait forever.
        Fly(0.6);
        behaviour.Owner.Destroy();
        loop.Step();
        loop.Step();
        Assert.Equal(["end"], heard);
        Assert.Empty(end.Children);
    }

    [Fact]
    public void AThrowAwayFlightRemovesItself()
    {
        var root = new SceneObject("flight", inert: true);
        root.AddComponent<FlyingRewardBehaviour>();
        var parent = new SceneObject("parent");
        var controller = new SceneObject("controller").AddComponent<FlyingRewardsController>().With("flyingRewardBehaviourTemplate", new Template(root));
        var icons = 0;
        controller.Animate(Item(), parent.Transform, start.Transform, end.Transform, () => heard.Add("start"), () => icons++);
        // heard holds only "start", because "end" is noted for the behaviour of the constructor
        // and not for the one the controller makes under parent.
        Assert.Equal((8, "start", 1), (icons, heard.Single(), parent.Children.Count));
        Fly(3);
        Assert.Empty(parent.Children);
    }
}
