/*
 * Plays the flight of energy bolts from one place of the screen to another. Play counts all bolts
 * as under way at once and launches them one after another; each landing lowers the count and
 * tells the caller.
 */
using System.Numerics;
using Engine;
using Foundation.Ui.Audio;

namespace Game.Match.Show;

/// <summary>What a sold footballer brings: a bolt for each energy springs out of the sale and flies into the counter.</summary>
public sealed class FlyingEnergy : Component
{
    private const float Flight = 0.5f, Gap = 0.07f;

    [Serialized] private Template bolt = null!;
    [Serialized] private Transform from = null!, to = null!;

    private int underWay;

    public bool IsPlaying => underWay > 0;

    /// <param name="amount">How much energy.</param>
    /// <param name="landed">Called for each.</param>
    public void Play(int amount, Action landed)
    {
        AudioEvents.uicollectpointsflyingbottomevent.Trigger(1, 0);
        underWay += amount;
        for (var i = 0; i < amount; i++) Launch(i, landed);
    }

    protected override void OnDestroyed() => Tween.KillAll(this);

    private void Launch(int number, Action landed)
    {
        var (flying, start, end) = (bolt.Copy(Owner), ((RectTransform)from).WorldCenter, ((RectTransform)to).WorldCenter);
        // Three columns and two heights: bolt 0 goes to (-70, 120), 1 to (0, 160), 2 to (70, 120),
        // and from bolt 6 on the places repeat.
        var aside = start + new Vector3((number % 3 - 1) * 70, 120 + number % 2 * 40, 0);
        flying.Transform.Position = start;
        // At t = 0.4 the way aside is complete, while the pull to the end is only 0.064.
        Tween.To(() => 0f, t => flying.Transform.Position = Vector3.Lerp(Vector3.Lerp(start, aside, MathF.Min(1, t * 2.5f)), end, t * t * t), 1, Flight)
            .SetTarget(this).SetDelay(number * Gap).SetEase(Ease.Linear).OnComplete(() =>
            {
                flying.Destroy();
                // Lowered first, so that the last callback finds IsPlaying false.
                underWay--;
                landed();
            });
    }
}
