using System.Globalization;
using Engine;
using Foundation.Ui;

namespace Game.Accounts;

/// <summary>Two accounts meet at one login: the player chooses whose progress goes on.</summary>
public sealed class LoginConflictPopup : UIFoundationComponent
{
    [Serialized] private Button useDeviceButton = null!;
    [Serialized] private Label localCoinAmount = null!;
    [Serialized] private Label localCashAmount = null!;
    [Serialized] private Button useCloudButton = null!;
    [Serialized] private Label cloudCoinAmount = null!;
    [Serialized] private Label cloudCashAmount = null!;

    protected override BlurExtent BlurBehind => BlurExtent.Everything;

    public Task SetupAsync(LoginConflictPopupData data)
    {
        // A second set-up must not make one press count twice.
        IgnorePresses();
        useDeviceButton.Clicked += () => Choose(data.OnUseDeviceCallback);
        useCloudButton.Clicked += () => Choose(data.OnUseCloudCallback);
        Show(data.DeviceData, localCoinAmount, localCashAmount);
        Show(data.CloudData, cloudCoinAmount, cloudCashAmount);
        return Task.CompletedTask;
    }

    /// <summary>Only a choice closes it: the link waits for one.</summary>
    public override bool TryCustomBackButtonBehaviour() => true;

    /// <summary>Once: whoever took both would lose one of his accounts.</summary>
    private void Choose(Action? choice)
    {
        IgnorePresses();
        choice?.Invoke();
    }

    private void IgnorePresses()
    {
        useDeviceButton.RemoveAllListeners();
        useCloudButton.RemoveAllListeners();
    }

    private static void Show(LoginConflictOptionData progress, Label coins, Label cash)
    {
        coins.Text = progress.Coins.ToString(CultureInfo.InvariantCulture);
        cash.Text = progress.Cash.ToString(CultureInfo.InvariantCulture);
    }
}
