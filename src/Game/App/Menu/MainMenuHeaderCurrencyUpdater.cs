/*
 * Shows one currency in the header and leads to its part of the shop when pressed. On activation
 * it shows either the wallet's present amount or, with delaySetup, the amount before the last
 * recorded change, so that the gain can be counted in later. Once that count starts, the history
 * is forgotten and an increase launches the flight of the gain.
 */
using Engine;
using Engine.Container;
using Foundation.Economy;
using Foundation.Promotions;
using Foundation.Ui;

namespace Game.App;

/// <summary>A counter of the header. It can open with the amount before the last gain and count up from there.</summary>
public sealed class MainMenuHeaderCurrencyUpdater : CurrencyUpdater
{
    private const int ShopCoinsDisplayTypeId = 70;
    private const int ShopCashDisplayTypeId = 80;
    private const string Cash = "cash";

    [Serialized] private bool delaySetup;
    [Serialized] private string productId = "";
    [Serialized] private Button button = null!;
    [Serialized] private GainFlight gainFlight = null!;
    [Inject] private WalletHistoryManager walletHistoryManager = null!;

    private Action<DisplayType?>? clickCallback;

    protected override string ProductId => productId;

    public void SetClickCallback(Action<DisplayType?>? callback) => clickCallback = callback;

    public void SetButtonActive(bool active) => button.Owner.SetActive(active);

    /// <summary>
    /// Any product other than cash leads to the coins section. Without a callback a press does
    /// nothing.
    /// </summary>
    public override void OnClick() => clickCallback?.Invoke(new DisplayType(productId == Cash ? ShopCashDisplayTypeId : ShopCoinsDisplayTypeId));

    protected override void OnCreated()
    {
        base.OnCreated();
        button.Clicked += OnClick;
    }

    protected override void OnActivated()
    {
        SubscribeToUpdates();
        if (delaySetup) DelayValueUpdate(walletHistoryManager.GetProductHistory(productId)?.LastOrDefault());
        else SetInitialValue();
        UpdateText(CurrencyCurrentValue);
    }

    protected override void OnDeactivated()
    {
        OnCurrencyUpdateEnded();
        base.OnDeactivated();
        SetInitialValue();
    }

    protected override void OnCurrencyUpdateStarted(bool isIncreasing)
    {
        // Forgotten at the start, so the next activation does not replay the same change.
        walletHistoryManager.ForgetProductHistory(productId);
        if (isIncreasing) gainFlight.Launch();
    }

    protected override void OnCurrencyUpdateEnded() { }

    /// <summary>
    /// With a last change from 100 to 150, a counter not yet at 150 is set back to 100, and
    /// AmountChange keeps the change. No history, or a cash change below 1, shows the present
    /// amount at once.
    /// </summary>
    private void DelayValueUpdate(IProductPropertyValueChange? lastChange)
    {
        AmountChange = lastChange;
        if (lastChange is null || (productId == Cash && lastChange.DeltaValue < 1)) SetInitialValue();
        else if (CurrencyCurrentValue != lastChange.Value) CurrencyCurrentValue = lastChange.FromValue;
    }
}
