/*
 * Lends out drawing targets and keeps them for reuse. Get hands out a free one of the same size
 * and depth or makes another; Return frees it early, and EndFrame frees all that are left.
 * EndFrame also disposes of targets that have gone unused, so nobody may hold one beyond its
 * frame.
 */
namespace Engine;

/// <summary>Drawing targets that live for a frame and are used again by the next.</summary>
internal sealed class TargetPool : IDisposable
{
    /// <summary>Few: while the window's edge is dragged, every frame needs others.</summary>
    private const int FramesToKeep = 3;

    private readonly List<Entry> entries = [];

    public RenderTarget Get(int width, int height, bool withDepth)
    {
        foreach (var entry in entries)
        {
            // Only an exact match will do. Nothing is cleared here, so the borrower must fill the
            // target.
            if (entry.Taken || entry.WithDepth != withDepth || entry.Target.Width != width || entry.Target.Height != height) continue;
            (entry.Taken, entry.Idle) = (true, 0);
            return entry.Target;
        }
        var made = new Entry(new RenderTarget(Math.Max(1, width), Math.Max(1, height), withDepth), withDepth);
        entries.Add(made);
        return made.Target;
    }

    public void Return(RenderTarget target)
    {
        foreach (var entry in entries)
            if (entry.Target == target) entry.Taken = false;
    }

    public void EndFrame()
    {
        for (var i = entries.Count - 1; i >= 0; i--)
        {
            entries[i].Taken = false;
            // The frame of use itself counts as 1, so a target goes at the end of the third frame
            // in a row without it.
            if (++entries[i].Idle <= FramesToKeep) continue;
            entries[i].Target.Dispose();
            entries.RemoveAt(i);
        }
    }

    public void Dispose()
    {
        foreach (var entry in entries) entry.Target.Dispose();
        entries.Clear();
    }

    private sealed class Entry(RenderTarget target, bool withDepth)
    {
        public readonly RenderTarget Target = target;
        public readonly bool WithDepth = withDepth;
        public bool Taken = true;
        public int Idle;
    }
}
