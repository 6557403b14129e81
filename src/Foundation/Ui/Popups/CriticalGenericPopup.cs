namespace Game.App;

/// <summary>The same, above everything else.</summary>
public sealed class CriticalGenericPopup : GenericPopup;
