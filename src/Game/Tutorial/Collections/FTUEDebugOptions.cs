using Foundation.Core;

namespace Game.Tutorial;

/// <summary>The tutorial's page of the debug panel, for options that somebody needs while he works on a lesson. It has none of its own.</summary>
public sealed class FTUEDebugOptions
{
    public FTUEDebugOptions() => ZoDebugger.Register(this);
}
