namespace Engine;

/// <summary>The lengths of a list's items along its axis, and where each one begins.</summary>
public sealed class ItemSizes
{
    private readonly List<float> lengths = [];
    private float[] starts = [0];
    private int known;

    public int Count => lengths.Count;

    /// <summary>Before the first item, after the last, and between two.</summary>
    public float StartPadding, EndPadding, Spacing;

    public float this[int index]
    {
        get => lengths[index];
        set
        {
            if (lengths[index] == value || !float.IsFinite(value)) return;
            lengths[index] = value;
            known = Math.Min(known, index);
        }
    }

    public float TotalLength => Count == 0 ? StartPadding + EndPadding : StartOf(Count) - Spacing + EndPadding;

    /// <summary>Units from the start of the content.</summary>
    public float StartOf(int index)
    {
        if (starts.Length <= Count) Array.Resize(ref starts, Math.Max(starts.Length * 2, Count + 1));
        starts[0] = StartPadding;
        for (; known < index; known++) starts[known + 1] = starts[known] + lengths[known] + Spacing;
        return starts[index];
    }

    /// <summary>The first item that ends behind the given place; the count when none does.</summary>
    public int FirstEndingAfter(float place)
    {
        var (low, high) = (0, Count);
        while (low < high)
        {
            var middle = (low + high) / 2;
            if (StartOf(middle) + lengths[middle] > place) high = middle;
            else low = middle + 1;
        }
        return low;
    }

    internal void Insert(int index, int count, float length)
    {
        lengths.InsertRange(index, Enumerable.Repeat(length, count));
        known = Math.Min(known, index);
    }

    internal void Remove(int index, int count)
    {
        lengths.RemoveRange(index, count);
        known = Math.Min(known, index);
    }

    internal void Forget() => known = 0;
}
