using Foundation.Core;

namespace Game.Progression;

/// <summary>The page of the points bank in the debug panel, for options that somebody needs while he works on it. It has none of its own, and shows once GameInstaller binds it.</summary>
public sealed class PointsBankDebugOptions
{
    public PointsBankDebugOptions() => ZoDebugger.Register(this);
}
