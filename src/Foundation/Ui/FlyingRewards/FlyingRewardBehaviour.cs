/*
 * Plays one timed sequence per flight, in which icons grow, scatter, fly to the end point, pop and
 * shrink away. Setup must come first, since it supplies the templates, settings and both
 * transforms that StartAnimation reads. Each icon adds its own tweens to the shared sequence and
 * may leave a landing effect behind. When the sequence is killed, EndFlight waits for the final
 * effect and the landings, and only then is OnAnimationEndEvent raised. The landing counters link
 * the ShowLanding routines to that wait.
 */
using System.Collections;
using System.Numerics;
using Engine;

namespace Foundation.Ui;

/// <summary>Lets reward icons spring out of one place, scatter, fly to another and vanish there. Set up once, it may fly again and again.</summary>
public sealed class FlyingRewardBehaviour : Component
{
    [Serialized] private Template flyingRewardTemplate = null!;
    [Serialized] private Template? onDestroyAnimationTemplate;
    [Serialized] private Template? landingObjectTemplate;

    /// <summary>
    /// Landing effects still on show. They hang under the end point's owner, so this object has to
    /// remove them itself.
    /// </summary>
    private readonly List<SceneObject> landings = [];
    private FlyingRewardAnimationSettings settings = new();
    private float onDestroyAnimationDuration;
    private float landingObjectAnimationDuration;

    // These count all flights of this object.
    private int numberOfLandingObjectsInstantiated;
    private int numberOfLandingObjectsDestroyed;
    private float smallerFlyingDuration = float.MaxValue;

    /// <summary>Icons and effects have gone.</summary>
    public event Action? OnAnimationEndEvent;

    public Transform StartTransform { get; private set; } = null!;

    public Transform EndTransform { get; private set; } = null!;

    private Vector3 ObjectsScale => flyingRewardTemplate.Root.Transform.LocalScale;

    public void Setup(FlyingRewardCollectionItem flyingReward, Transform startTransform, Transform endTransform)
    {
        (StartTransform, EndTransform) = (startTransform, endTransform);
        Setup(flyingReward);
    }

    /// <summary>
    /// Leaves StartTransform and EndTransform as they are; only the other overload sets them, so it
    /// has to be called at least once before a flight.
    /// </summary>
    public void Setup(FlyingRewardCollectionItem flyingReward)
    {
        flyingRewardTemplate = flyingReward.FlyingRewardTemplate;
        // An item without its own effect keeps the one already held, from the serialized field or
        // an earlier Setup.
        onDestroyAnimationTemplate = flyingReward.OnDestroyAnimationTemplate ?? onDestroyAnimationTemplate;
        landingObjectTemplate = flyingReward.LandingObjectTemplate ?? landingObjectTemplate;
        settings = flyingReward.FlyingRewardAnimationSettings;
        if (onDestroyAnimationTemplate is not null) onDestroyAnimationDuration = DurationOf(onDestroyAnimationTemplate);
        if (landingObjectTemplate is not null) landingObjectAnimationDuration = DurationOf(landingObjectTemplate);
    }

    /// <param name="onEachFlyingRewardSpawn">Called before each icon appears.</param>
    /// <param name="callback">Called when the fastest icon arrives.</param>
    public void StartAnimation(Action? onEachFlyingRewardSpawn = null, Action? callback = null)
    {
        var flight = new Sequence();
        flight.SetTarget(this);
        var icons = new List<SceneObject>();
        SceneObject? finalEffect = null;
        for (var i = 0; i < settings.NumberOfObjects; i++)
        {
            onEachFlyingRewardSpawn.RaiseGuarded(this);
            icons.Add(LaunchIcon(flight));
        }
        // Without icons the shortest flying time may still be float.MaxValue, so the callback then
        // comes right after the setup time.
        var firstArrival = settings.SetupDuration + (icons.Count > 0 ? smallerFlyingDuration : 0);
        flight.InsertCallback(firstArrival, () =>
        {
            callback.RaiseGuarded(this);
            finalEffect = onDestroyAnimationTemplate?.Copy(EndTransform.Position, parent: EndTransform.Owner);
        });
        flight.OnKill(() =>
        {
            // Takes away icons that had not landed when the flight was cut short.
            foreach (var icon in icons) icon.Destroy();
            // The final effect gets its full duration only after a completed flight; a flight cut
            // short waits for landings alone. An inactive component skips the waiting and ends at
            // once.
            if (IsActiveAndEnabled) StartRoutine(EndFlight(finalEffect, flight.IsComplete ? onDestroyAnimationDuration : 0));
            else End(finalEffect);
        });
    }

    protected override void OnDestroyed()
    {
        Tween.KillAll(this);
        foreach (var landing in landings) landing.Destroy();
    }

    /// <summary>
    /// Adds one icon's tweens to the flight. With the default settings and 2 s of flying, it
    /// scatters until 0.5 s, arrives at 2.5 s, has popped at 2.6 s and is gone at 2.7 s.
    /// </summary>
    private SceneObject LaunchIcon(Sequence flight)
    {
        var icon = flyingRewardTemplate.Copy(StartTransform.Position, parent: Owner);
        var transform = icon.Transform;
        if (settings.ShouldOverrideRotation) transform.Rotation = settings.RotationToOverride;

        transform.LocalScale = Vector3.Zero;
        var scattered = transform.LocalPosition + new Vector3(InsideUnitCircle() * settings.RandomDistributionRadius, 0);
        flight.Insert(0, transform.ScaleTo(ObjectsScale, settings.SetupDuration));
        flight.Insert(0, transform.MoveLocalTo(scattered, settings.SetupDuration));

        var seconds = FlyingSeconds();
        smallerFlyingDuration = Math.Min(smallerFlyingDuration, seconds);
        var arrival = settings.SetupDuration + seconds;
        // The icon is a child of this object, so the end point is converted to local space. This
        // happens at launch: an end point that moves later is not followed.
        flight.Insert(settings.SetupDuration, transform.MoveLocalTo(Transform.ToLocal(EndTransform.Position), seconds).SetEase(Ease.InQuad));
        flight.Insert(arrival, transform.ScaleTo(ObjectsScale * settings.ScaleMultiplier, settings.ScaleDuration));
        flight.Insert(arrival + settings.ScaleDuration, transform.ScaleTo(Vector3.Zero, settings.ScaleDuration).OnComplete(() =>
        {
            icon.Destroy();
            Land();
        }));
        return icon;
    }

    /// <summary>
    /// The speed varies per icon and depth is left out of the distance. By default it lies between
    /// 14 and 26, so a way of 28 units takes about 1.1 to 2 s.
    /// </summary>
    private float FlyingSeconds()
    {
        var way = EndTransform.Position - StartTransform.Position;
        var velocity = settings.FlyingVelocity + Chance.Between(-1, 1) * settings.RandomVelocityDelta;
        // A delta as large as the speed itself must not leave an icon hanging in the air.
        return new Vector2(way.X, way.Y).Length() / Math.Max(velocity, settings.FlyingVelocity / 10);
    }

    private void Land()
    {
        // The limit holds for all flights together, as the counter is not reset. With the default
        // of 2, the third icon and those after it land without an effect.
        if (landingObjectTemplate is null || numberOfLandingObjectsInstantiated >= settings.MaximumNumberOfLandingObjects) return;
        numberOfLandingObjectsInstantiated++;
        var landing = landingObjectTemplate.Copy(EndTransform.Position, parent: EndTransform.Owner);
        landings.Add(landing);
        StartRoutine(ShowLanding(landing));
    }

    private IEnumerator ShowLanding(SceneObject landing)
    {
        yield return new WaitForSeconds(landingObjectAnimationDuration);
        landing.Destroy();
        landings.Remove(landing);
        // EndFlight waits for this count to catch up with the number of landings started.
        numberOfLandingObjectsDestroyed++;
    }

    private IEnumerator EndFlight(SceneObject? finalEffect, float seconds)
    {
        if (seconds > 0) yield return new WaitForSeconds(seconds);
        yield return new WaitUntil(() => numberOfLandingObjectsDestroyed >= numberOfLandingObjectsInstantiated);
        End(finalEffect);
    }

    private void End(SceneObject? finalEffect)
    {
        finalEffect?.Destroy();
        OnAnimationEndEvent.RaiseGuarded(this);
    }

    /// <summary>
    /// The longest particle duration in the template. DefaultIfEmpty yields 0 for a template
    /// without particles, where Max alone would throw.
    /// </summary>
    private static float DurationOf(Template effect) =>
        effect.Root.GetComponentsInChildren<IParticleEffect>().Select(particles => particles.Kind?.Duration ?? 0).DefaultIfEmpty().Max();

    /// <summary>
    /// The root spreads the points evenly over the area; a plain random radius would crowd them at
    /// the centre. A draw of 0.25 gives radius 0.5, and that inner circle holds a quarter of the
    /// area.
    /// </summary>
    private static Vector2 InsideUnitCircle()
    {
        var (sin, cos) = MathF.SinCos(Chance.Unit() * MathF.Tau);
        return new Vector2(cos, sin) * MathF.Sqrt(Chance.Unit());
    }
}
