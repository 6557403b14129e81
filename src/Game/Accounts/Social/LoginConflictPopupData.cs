namespace Game.Accounts;

public sealed class LoginConflictPopupData
{
    public Action? OnUseDeviceCallback { get; init; }
    public Action? OnUseCloudCallback { get; init; }
    public required LoginConflictOptionData DeviceData { get; init; }
    public required LoginConflictOptionData CloudData { get; init; }
}

/// <summary>What an account owns.</summary>
public sealed class LoginConflictOptionData
{
    public int Coins { get; init; }
    public int Cash { get; init; }
}
