namespace Foundation.Ui;

/// <summary>The same, above everything else.</summary>
public sealed class CriticalGenericPopup : GenericPopup;
