using System.Collections;
using System.Globalization;
using Engine;
using Foundation.Ui.Audio;

namespace Game.Footballers;

/// <summary>One power, and what the next level adds to it.</summary>
public sealed class FootballerInfoStatsView : Component
{
    private const float StatsAnimationStepDelay = 0.05f;

    [Serialized] private Label statsText = null!, bonusText = null!;
    [Serialized] private SceneObject bonus = null!;

    /// <summary>Shown once the power has grown.</summary>
    [Serialized] private SceneObject grown = null!;

    private float currentStatValue;

    public void Initialize(float statValue)
    {
        StopRoutines();
        grown.SetActive(false);
        Show(statValue);
    }

    public void UpdateBonus(float value)
    {
        bonus.SetActive(value != 0);
        bonusText.Text = string.Create(CultureInfo.CurrentCulture, $"+{value}");
    }

    /// <summary>Counts up one by one; a second call goes on from what is shown.</summary>
    public void PlayStatsIncreaseAnimation(float toValue)
    {
        // Of a keeper three powers are hidden, and grow unheard.
        if (!IsActiveAndEnabled) return;
        var rises = toValue > currentStatValue;
        // It lights up each time.
        grown.SetActive(false);
        grown.SetActive(rises);
        if (!rises) return;
        AudioEvents.uicollectpointsflyingbottomevent.Trigger();
        StopRoutines();
        StartRoutine(CountUp(toValue));
    }

    private IEnumerator CountUp(float toValue)
    {
        while (currentStatValue < toValue)
        {
            Show(currentStatValue + 1);
            yield return new WaitForSeconds(StatsAnimationStepDelay);
        }
    }

    private void Show(float value)
    {
        currentStatValue = value;
        statsText.Text = value.ToString(CultureInfo.CurrentCulture);
    }
}
