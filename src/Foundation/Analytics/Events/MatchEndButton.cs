/*
 * Describes an event with a single required text, the button, and an asset type whose Build copies
 * its own Button into a new event.
 */
namespace Foundation.Analytics;

/// <summary>A button after a match was pressed.</summary>
public sealed class MatchEndButton() : OberranEvent("match_end_button", Fields)
{
    private static readonly EventField[] Fields =
    [
        new("Button", "button", FieldKind.Required, 50),
    ];

    /// <summary>
    /// Null or empty is logged as an error and not stored; more than 50 characters only bring a
    /// warning when the event is queued.
    /// </summary>
    public string Button { get => Text(0); set => Set(0, value); }
}

public abstract class MatchEndButtonDataAsset : EventDataAsset<MatchEndButton>
{
    public abstract string Button { get; }

    protected override MatchEndButton Build() => new()
    {
        Button = Button,
    };
}
