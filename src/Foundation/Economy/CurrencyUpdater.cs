using System.Collections;
using Engine;
using Foundation.Config;
using Foundation.Core;

namespace Foundation.Economy;

/// <summary>Shows how much the player holds of a product. A change is counted out when somebody announces it, so that it can wait for the moment it belongs to.</summary>
public abstract class CurrencyUpdater : Component
{
    public const string CurrencyUpdateEventId = "currency_updater";

    private const long NotRead = long.MinValue;

    [Serialized] private Label currencyText = null!;
    [Serialized] private int maxCurrencyDigits = 5;

    private RoutineHandle? currencyEnumerator;

    /// <summary>A count has begun, and its end was not told yet. One that was hidden meanwhile goes no further.</summary>
    private bool isCounting;

    protected long CurrencyCurrentValue { get; set; } = NotRead;

    /// <summary>The latest change that was not shown yet.</summary>
    protected IProductPropertyValueChange? AmountChange { get; set; }

    protected abstract string ProductId { get; }

    /// <summary>The moment has come: every counter shows what its product's latest change made of it.</summary>
    public static void Announce() => EventDispatcher.GlobalInstance.Publish(CurrencyUpdateEventId);

    public abstract void OnClick();

    protected override void OnCreated() => Wallet.Implementation.OnChanged += OnWalletChanged;

    protected override void OnActivated()
    {
        SubscribeToUpdates();
        SetInitialValue();
        UpdateText(CurrencyCurrentValue);
    }

    protected override void OnDeactivated()
    {
        EventDispatcher.GlobalInstance.RemoveSubscriber(this);
        AmountChange = null;
        CurrencyCurrentValue = NotRead;
    }

    protected override void OnDestroyed() => Wallet.Implementation.OnChanged -= OnWalletChanged;

    protected void SubscribeToUpdates() => EventDispatcher.GlobalInstance.AddSubscriber(
        CurrencyUpdateEventId, (type, args) => OnUpdateCurrencyValues(type, args), this, ThreadPreference.MainThread);

    /// <summary>Reads the wallet, unless a value is shown already.</summary>
    protected void SetInitialValue()
    {
        if (CurrencyCurrentValue == NotRead) CurrencyCurrentValue = WyxHelper.GetProductAmountInWallet(ProductId);
    }

    protected virtual void UpdateText(long currencyValue) => currencyText.Text = LocalizationService.ShortenAmount(currencyValue, maxCurrencyDigits);

    protected virtual void OnUpdateCurrencyValues(object type, object?[] args)
    {
        if (AmountChange is not { } change) return;
        currencyEnumerator?.Stop();
        if (isCounting) OnCurrencyUpdateEnded();
        currencyEnumerator = StartRoutine(UpdateCurrency(change.Value));
    }

    protected abstract void OnCurrencyUpdateStarted(bool isIncreasing);

    protected abstract void OnCurrencyUpdateEnded();

    protected void OnWalletChanged(IWallet wallet, IProductPropertyContainer<IProductPropertyValueChange> changes) =>
        AmountChange = changes.GetValues().FirstOrDefault(change => change.Product.Name == ProductId) ?? AmountChange;

    private IEnumerator UpdateCurrency(long toValue)
    {
        isCounting = true;
        var fromValue = CurrencyCurrentValue;
        OnCurrencyUpdateStarted(toValue > fromValue);
        AmountChange = null;
        for (var t = 0.0; CurrencyCurrentValue != toValue;)
        {
            t += Engine.Time.Delta;
            CurrencyCurrentValue = t >= 1 ? toValue : fromValue + (long)((toValue - fromValue) * t);
            UpdateText(CurrencyCurrentValue);
            yield return null;
        }
        isCounting = false;
        OnCurrencyUpdateEnded();
    }
}
