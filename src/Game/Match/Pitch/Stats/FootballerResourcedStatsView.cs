using System.Globalization;
using Engine;
using Rules.Footballers;

namespace Game.Match.Pitch;

/// <summary>Shows what is left of a stat, and what a duel has just taken from it.</summary>
public sealed class FootballerResourcedStatsView : BaseFootballerStatsView
{
    [Serialized] private SceneObject exhaustionIndication = null!;
    [Serialized] private Image icon = null!;
    [Serialized] private Label loss = null!;
    [Serialized] private Picture attack = null!, defend = null!, block = null!;

    private float shownMaximum, shownValue;

    public ResourcedStat? StatsToView { get; private set; }

    /// <summary>It has something to show, and has not stepped back.</summary>
    public bool Counts => StatsToView is not null && StatsConflictColorChanger is not { IsDimmed: true };

    public void UpdateView()
    {
        StatText.Text = "";
        exhaustionIndication.SetActive(StatsToView is { IsMinimumValue: true });
        if (StatsToView is not { } stat) return;
        if (!stat.IsMinimumValue) StatText.Text = stat.CurrentValue.ToString(CultureInfo.InvariantCulture);
        if (stat.TotalValue == shownMaximum && stat.CurrentValue < shownValue) ShowLoss(shownValue - stat.CurrentValue);
        (shownMaximum, shownValue) = (stat.TotalValue, stat.CurrentValue);
    }

    /// <summary>Else the loss would rise once more with the next round's number.</summary>
    protected override void OnDeactivated() => loss.Owner.SetActive(false);

    protected override void InternalInitialise(Stat stat)
    {
        StatsToView = stat as ResourcedStat;
        (shownMaximum, shownValue) = (0, 0);
        icon.Picture = stat switch { AttackPower => attack, DefendPower => defend, _ => block };
        exhaustionIndication.SetActive(false);
    }

    private void ShowLoss(float amount)
    {
        loss.Text = string.Create(CultureInfo.InvariantCulture, $"–{amount}");
        // It rises whenever it appears.
        loss.Owner.SetActive(false);
        loss.Owner.SetActive(true);
    }
}
