using System.Numerics;

namespace Engine;

/// <summary>The streak behind a fast thing: its places of the last moments, joined by a band that narrows and fades.</summary>
public sealed class TrailRenderer : LineRenderer
{
    private readonly List<(double Time, Vector3 Place)> places = [];
    private Vector3[] path = [];

    public TrailRenderer() => (Taper, EndColor) = (0, Color.White.WithAlpha(0));

    /// <summary>Seconds that a place stays.</summary>
    [Serialized] public float Duration { get; set; } = 0.2f;

    /// <summary>While off, the streak that is there runs out.</summary>
    [Serialized] public bool IsEmitting { get; set; } = true;

    /// <summary>For things that are put elsewhere: no streak joins the two places.</summary>
    public void Clear() => places.Clear();

    protected internal override void OnLateFrame()
    {
        while (places.Count > 0 && places[^1].Time < Time.Now - Duration) places.RemoveAt(places.Count - 1);
        if (IsEmitting) places.Insert(0, (Time.Now, Transform.Position));
        if (path.Length < places.Count) path = new Vector3[places.Count * 2];
        for (var i = 0; i < places.Count; i++) path[i] = places[i].Place;
        SetPoints(path.AsSpan(0, places.Count));
    }
}
