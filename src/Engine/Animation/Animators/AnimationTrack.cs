/*
 * Gives the value of one animated quantity, up to four numbers, at any time. The constructor reads
 * and checks the keys, then works out a slope for each, which needs its neighbours. At finds the
 * two keys around a time and blends them by the ease of the later one; only smooth keys use the
 * slopes.
 */
using System.Globalization;
using System.Numerics;

namespace Engine;

/// <summary>
/// One value of a clip over time: keys of [time, numbers…, "ease"]. The ease belongs to the key it leads to; without one the curve runs
/// smoothly through all keys and is flat at its peaks.
/// </summary>
internal sealed class AnimationTrack
{
    /// <summary>
    /// Strictly ascending, which ReadKey enforces. The arrays run in parallel, one place for each
    /// key.
    /// </summary>
    private readonly float[] times;
    private readonly Vector4[] values, slopes;
    private readonly TrackEase[] eases;

    public AnimationTrack(ContentNode keys, bool loops, float length)
    {
        var count = keys.Children.Count;
        if (count == 0) throw new FormatException($"line {keys.Line}: \"{keys.Name}\" has no keys.");
        (times, values, slopes, eases) = (new float[count], new Vector4[count], new Vector4[count], new TrackEase[count]);
        for (var i = 0; i < count; i++) ReadKey(keys.Children[i], i);
        for (var i = 0; i < count; i++)
            for (var part = 0; part < 4; part++) slopes[i][part] = Slope(i, part, loops, length);
    }

    public float First => times[0];
    public float Last => times[^1];

    /// <summary>
    /// Before the first key and after the last the value stands still. With keys at 0, 1 and 2,
    /// time 1 lies at the start of the second span, with u = 0.
    /// </summary>
    public Vector4 At(float time)
    {
        var next = 0;
        while (next < times.Length && times[next] <= time) next++;
        if (next == 0) return values[0];
        if (next == times.Length) return values[^1];
        var (from, to, span) = (values[next - 1], values[next], times[next] - times[next - 1]);
        var u = (time - times[next - 1]) / span;
        return eases[next] switch
        {
            TrackEase.Smooth => Hermite(from, to, slopes[next - 1] * span, slopes[next] * span, u),
            TrackEase.Hold => from,
            var ease => from + (to - from) * Progress(ease, u),
        };
    }

    /// <summary>
    /// Leads from 0 to 1 in each case. Back passes its aim on the way: at u = 0.6 it is 1 - 0.173 +
    /// 0.272, about 1.1.
    /// </summary>
    private static float Progress(TrackEase ease, float u) => ease switch
    {
        TrackEase.In => u * u,
        TrackEase.Out => 1 - (1 - u) * (1 - u),
        TrackEase.Both => u * u * (3 - 2 * u),
        TrackEase.Back => 1 + 2.7f * MathF.Pow(u - 1, 3) + 1.7f * (u - 1) * (u - 1),
        _ => u,
    };

    private static Vector4 Hermite(Vector4 from, Vector4 to, Vector4 leaving, Vector4 arriving, float u)
    {
        var (u2, u3) = (u * u, u * u * u);
        return (2 * u3 - 3 * u2 + 1) * from + (u3 - 2 * u2 + u) * leaving + (3 * u2 - 2 * u3) * to + (u3 - u2) * arriving;
    }

    private void ReadKey(ContentNode key, int place)
    {
        var parts = key.Children;
        var count = parts.Count;
        // Parsing an enum accepts digits as well, so a last number such as 2 would pass for an
        // ease without the check for a letter.
        if (count > 0 && Enum.TryParse<TrackEase>(parts[^1].Text, ignoreCase: true, out var ease) && char.IsLetter(parts[^1].Text![0])) (eases[place], count) = (ease, count - 1);
        if (count is < 2 or > 5) throw new FormatException($"line {key.Line}: a key is a time, one to four numbers and perhaps one of {string.Join(", ", Enum.GetNames<TrackEase>())}.");
        times[place] = Number(parts[0]);
        // Numbers that aren't given stay 0: [0.5, 1, 2, "out"] gives (1, 2, 0, 0) at 0.5 seconds.
        for (var i = 1; i < count; i++) values[place][i - 1] = Number(parts[i]);
        if (place > 0 && times[place] <= times[place - 1]) throw new FormatException($"line {key.Line}: keys stand in the order of their times.");
    }

    private static float Number(ContentNode node) =>
        float.TryParse(node.Text, CultureInfo.InvariantCulture, out var number) ? number : throw new FormatException($"line {node.Line}: \"{node.Text}\" is no number.");

    /// <summary>
    /// Takes the slope between both neighbours, but at most three times the flatter side, so that
    /// the curve doesn't swing past its keys. Values 0, 1, 10 a second apart rise by 1 and then by
    /// 9; the mean of 5 is cut to 3.
    /// </summary>
    private float Slope(int i, int part, bool loops, float length)
    {
        var (last, goesRound) = (times.Length - 1, loops && times.Length > 2);
        if ((i == 0 || i == last) && !goesRound) return 0;
        // In a loop the first and last key count as the same moment, so the neighbour beyond
        // either end is the one next to the other end, moved by a round. With length 2 and keys at
        // 0, 1.5 and 2, the key before the first is at -0.5.
        var (before, timeBefore) = i > 0 ? (values[i - 1][part], times[i - 1]) : (values[last - 1][part], times[last - 1] - length);
        var (after, timeAfter) = i < last ? (values[i + 1][part], times[i + 1]) : (values[1][part], times[1] + length);
        var (rise, fall) = ((values[i][part] - before) / (times[i] - timeBefore), (after - values[i][part]) / (timeAfter - times[i]));
        // A peak, a valley or a level stretch on either side: the curve is flat here.
        if (rise * fall <= 0) return 0;
        var limit = 3 * MathF.Min(MathF.Abs(rise), MathF.Abs(fall));
        return Math.Clamp((after - before) / (timeAfter - timeBefore), -limit, limit);
    }
}

internal enum TrackEase
{
    /// <summary>
    /// Must stay first: as the value 0 it applies to keys that name no ease.
    /// </summary>
    Smooth,
    Lin,
    In,
    Out,
    Both,

    /// <summary>Goes a little too far and comes back.</summary>
    Back,
    Hold,
}
