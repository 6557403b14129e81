namespace Engine;

/// <summary>Once a frame, tells rectangles that their size has changed and arranges the groups in which something has.</summary>
internal sealed class LayoutSystem : IFrameSystem
{
    // A layout that changes what it is made of would never come to rest.
    private const int MostRounds = 8;

    private readonly List<LayoutGroup> stale = [];
    private readonly List<LayoutGroup> now = [];
    private List<RectTransform> resized = [];
    private List<RectTransform> telling = [];

    public void Resized(RectTransform rect) => resized.Add(rect);

    public void MarkStale(LayoutGroup group) => stale.Add(group);

    public void Run()
    {
        for (var round = 0; round < MostRounds && (resized.Count > 0 || stale.Count > 0); round++)
        {
            TellSizes();
            Arrange();
        }
    }

    private void TellSizes()
    {
        (resized, telling) = (telling, resized);
        for (var i = 0; i < telling.Count; i++)
        {
            var rect = telling[i];
            if (!rect.IsDestroyed) rect.TellDimensions();
        }
        telling.Clear();
    }

    private void Arrange()
    {
        now.AddRange(stale);
        stale.Clear();
        // From the top down: a group gives its children the room that they then share out.
        now.Sort(static (a, b) => a.Depth.CompareTo(b.Depth));
        for (var i = 0; i < now.Count; i++)
        {
            var group = now[i];
            if (group.IsActiveAndEnabled) Lifecycle.Guard(group, static g => ((LayoutGroup)g).Arrange());
        }
        now.Clear();
    }
}
