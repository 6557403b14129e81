/*
 * The event has no fields of its own, so the asset builds it bare.
 */
namespace Foundation.Analytics;

/// <summary>The program ends.</summary>
public sealed class AppTermination() : OberranEvent("app_termination", []);

public abstract class AppTerminationDataAsset : EventDataAsset<AppTermination>
{
    protected override AppTermination Build() => new();
}
