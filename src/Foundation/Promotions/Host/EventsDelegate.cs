/*
 * Gives game events one form of name and publishes them through PromoManager; subclasses decide in
 * Register and Unregister what they listen to.
 */
namespace Foundation.Promotions;

/// <summary>Turns what happens in the game into events that offers wait for.</summary>
public abstract class EventsDelegate
{
    public abstract void Register();
    public abstract void Unregister();

    /// <summary>
    /// The whole name is put in capitals: currency "gems" gives "ON_NOT_ENOUGH_GEMS_EVENT", and an
    /// offer must wait for exactly that.
    /// </summary>
    public void PublishEvent(string eventName) => PromoManager.Publish($"ON_{eventName}_EVENT".ToUpperInvariant());

    public virtual void SendNotEnoughCurrencyEvent(string currencyId) => PublishEvent($"NOT_ENOUGH_{currencyId}");
    public virtual void SendPurchaseCompleteEvent() => PublishEvent("IN_APP_PURCHASE_COMPLETE");
    public virtual void SendCreatedSessionSuccessfulEvent() => PublishEvent("CREATE_SESSION_SUCCESS");
    public virtual void SendMenuStateEnterEvent(string menuState) => PublishEvent($"{menuState}_ENTER");
}
