using System.Numerics;
using Engine;

namespace Bench.Objects;

/// <summary>5,000 live objects that each do a little every frame, beside the same work in a plain loop.</summary>
internal sealed class ObjectsBenchmark : IBenchmark
{
    private const int Count = 5000;

    public void Run(Measure measure)
    {
        using var loop = new GameLoop();
        for (var i = 0; i < Count; i++) new SceneObject($"{i}").AddComponent<Walker>();
        var plain = new Vector3[Count];

        measure.Compare("5,000 objects with OnFrame", () => loop.Step(), () =>
        {
            for (var i = 0; i < plain.Length; i++) plain[i] += new Vector3(0.1f, 0, 0);
        }, 100);
    }

    private sealed class Walker : Component
    {
        protected internal override void OnFrame() => Transform.LocalPosition += new Vector3(0.1f, 0, 0);
    }
}
