using System.Numerics;

namespace Engine;

/// <summary>Moves the bodies and tells them what they have entered. Once a frame and not in each fixed step, so that a ball flies as smoothly as the picture changes.</summary>
internal sealed class PhysicsSystem : IFrameSystem
{
    /// <summary>Whoever is farther away after one frame was put there and did not fly.</summary>
    private const float LongestFlight = 2.5f;

    private readonly List<Collider> colliders = [];
    private readonly List<Rigidbody> bodies = [];

    public void Add(Collider collider) => colliders.Add(collider);

    public void Remove(Collider collider)
    {
        colliders.Remove(collider);
        foreach (var body in bodies) body.Inside.Remove(collider);
    }

    public void Add(Rigidbody body) => bodies.Add(body);

    public void Remove(Rigidbody body) => bodies.Remove(body);

    public void Run()
    {
        for (var i = bodies.Count - 1; i >= 0; i--)
        {
            if (i >= bodies.Count) continue;
            var body = bodies[i];
            // In one stride longer than itself it would be inside a net, or behind it.
            var strides = 1 + (int)(body.Velocity.Length() * Time.Delta / body.Radius);
            for (var stride = 0; stride < strides; stride++) Run(body, Time.Delta / strides);
        }
    }

    /// <summary>The first point of a way that lies in a collider on one of the layers.</summary>
    public Vector3? FirstHit(Vector3 from, Vector3 to, int layerMask)
    {
        float? nearest = null;
        foreach (var collider in colliders)
        {
            if ((layerMask & 1 << collider.Owner.Layer) != 0 && Crossing(collider.Bounds, from, to) is { } part && !(part >= nearest)) nearest = part;
        }
        return nearest is { } hit ? Vector3.Lerp(from, to, hit) : null;
    }

    private void Run(Rigidbody body, float seconds)
    {
        var (from, to) = body.Move(seconds);
        if (Vector3.Distance(from, to) > LongestFlight) from = to;
        var radius = new Vector3(body.Radius);
        // Listeners may switch colliders off.
        for (var i = colliders.Count - 1; i >= 0; i--)
        {
            if (i >= colliders.Count || colliders[i] is not { } collider || collider.Owner == body.Owner) continue;
            var bounds = collider.Bounds;
            if (!collider.IsTrigger)
            {
                if (!body.IsKinematic) body.BounceOff(bounds, collider.Bounce);
                continue;
            }
            var grown = new Bounds(bounds.Min - radius, bounds.Max + radius);
            // What is fast goes through a thin collider within a frame.
            var touches = grown.Contains(to) || Crossing(grown, from, to) is not null;
            if (!touches) body.Inside.Remove(collider);
            else if (body.Inside.Add(collider)) Tell(body, collider);
        }
    }

    private static void Tell(Rigidbody body, Collider collider)
    {
        // Listeners may add components or take them away.
        foreach (var listener in body.Owner.Components.OfType<ITriggerListener>().ToArray())
        {
            try
            {
                listener.OnTriggerEntered(collider);
            }
            catch (Exception e)
            {
                Log.Exception(e, $"{listener.GetType().Name} entering \"{collider.Name}\"");
            }
        }
    }

    /// <summary>Which part of the way lies before the box; null when it misses it.</summary>
    private static float? Crossing(in Bounds box, Vector3 from, Vector3 to)
    {
        var (enter, leave) = (0f, 1f);
        for (var axis = 0; axis < 3; axis++)
        {
            var (start, way) = (from[axis], to[axis] - from[axis]);
            if (way == 0)
            {
                if (start < box.Min[axis] || start > box.Max[axis]) return null;
                continue;
            }
            var (a, b) = ((box.Min[axis] - start) / way, (box.Max[axis] - start) / way);
            (enter, leave) = (MathF.Max(enter, MathF.Min(a, b)), MathF.Min(leave, MathF.Max(a, b)));
        }
        return enter <= leave ? enter : null;
    }
}
