/*
 * Carries the button's colour tint over to a list of graphics, fading them on a state change and
 * setting them back to white at once when the state is cleared.
 */
using Engine;

namespace Foundation.Ui;

/// <summary>A button that tints several graphics with its states.</summary>
public sealed class ZoTintTransitionButton : Button
{
    [Serialized] public List<Graphic?> Graphics { get; private set; } = [];

    protected override void OnStateChanged(WidgetState state, bool instant)
    {
        if (!Owner.ActiveInHierarchy || Transition != StateTransition.ColorTint) return;
        foreach (var graphic in Graphics)
        {
            // An empty slot is logged and skipped, so the graphics after it still get their tint.
            if (graphic is null) Log.Error($"{Name}: Graphic Reference is null");
            else graphic.CrossFadeColor(Colors.Of(state) * Colors.Multiplier, instant ? 0 : Colors.FadeDuration);
        }
    }

    protected override void OnStateCleared()
    {
        base.OnStateCleared();
        foreach (var graphic in Graphics) graphic?.CrossFadeColor(Color.White, 0);
    }
}
