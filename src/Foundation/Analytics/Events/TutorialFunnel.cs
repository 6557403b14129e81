/*
 * Describes an event that carries one required text, the step reached, and an asset type whose
 * Build copies its own Step into a new event.
 */
namespace Foundation.Analytics;

/// <summary>A step of the tutorial was reached.</summary>
public sealed class TutorialFunnel() : OberranEvent("tutorial_funnel", Fields)
{
    private static readonly EventField[] Fields =
    [
        new("Step", "step", FieldKind.Required, 50),
    ];

    /// <summary>
    /// Setting it a second time logs a warning and replaces the first value.
    /// </summary>
    public string Step { get => Text(0); set => Set(0, value); }
}

public abstract class TutorialFunnelDataAsset : EventDataAsset<TutorialFunnel>
{
    public abstract string Step { get; }

    protected override TutorialFunnel Build() => new()
    {
        Step = Step,
    };
}
