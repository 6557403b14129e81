/*
 * Holds the outcome of registering products, where the constructor decides success: a failure has
 * an error and null lists, a success has no error and lists that are not null.
 */
namespace Foundation.Economy;

/// <summary>Whether the store knows the game's products now.</summary>
public sealed class RegisterResult
{
    public RegisterResult(string error) => Error = error;

    public RegisterResult(
        IEnumerable<string>? consumableInAppPurchaseIds, IEnumerable<string>? nonConsumableInAppPurchaseIds, IEnumerable<string>? subscriptionInAppPurchaseIds)
    {
        Success = true;
        // Null becomes empty, so a null list marks a failed registration only.
        ConsumableInAppPurchaseIds = consumableInAppPurchaseIds ?? [];
        NonConsumableInAppPurchaseIds = nonConsumableInAppPurchaseIds ?? [];
        SubscriptionInAppPurchaseIds = subscriptionInAppPurchaseIds ?? [];
    }

    public IEnumerable<string>? ConsumableInAppPurchaseIds { get; }
    public IEnumerable<string>? NonConsumableInAppPurchaseIds { get; }
    public IEnumerable<string>? SubscriptionInAppPurchaseIds { get; }
    public bool Success { get; }
    public string? Error { get; }
}
