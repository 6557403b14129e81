/*
 * Passes sessions, purchases, currency shortages, menu changes and played matches on to the
 * offers. Register announces the session and then subscribes to two sources, and Unregister has to
 * undo both before a further Register, or purchases would be reported twice.
 */
using Foundation.Core;
using Foundation.Economy;
using Foundation.Promotions;

namespace Game.Shop;

/// <summary>Tells the offers what happens in the game.</summary>
public sealed class SoccerEventsDelegate(IInAppPurchasesService inAppPurchasesService, IUserService userService) : EventsDelegate
{
    public override void Register()
    {
        SendCreatedSessionSuccessfulEvent();
        inAppPurchasesService.OnPurchaseComplete += OnPurchaseComplete;
        GlobalEventDispatcher.AddSubscriber<WyxHelperEvents.OnNotEnoughCurrencyEvent>(missing => SendNotEnoughCurrencyEvent(missing.ProductId), this);
    }

    public override void Unregister()
    {
        inAppPurchasesService.OnPurchaseComplete -= OnPurchaseComplete;
        GlobalEventDispatcher.RemoveSubscriber(this);
    }

    public void OnMainMenuStateEnter() => OnMenuStateEnter("MAIN_MENU");

    public void OnMenuStateEnter(string menuState) => SendMenuStateEnterEvent(menuState);

    public void OnMatchPlayed() => PublishEvent("MATCH_PLAYED");

    private void OnPurchaseComplete(InAppPurchases.Transaction transaction)
    {
        // Marked before the event is sent, so that whatever reacts to it already finds a payer.
        // Absent data and known payers are left alone.
        if (userService.UserData is { IsPayer: false } user) userService.UserData = new UserData(user) { IsPayer = true };
        SendPurchaseCompleteEvent();
    }
}
