/*
 * Answers what an offer's texts need to know about a product or transaction. Content asks by
 * number through Execute, which finds the method that Register entered for it. Each method gets
 * both ids and uses the one it needs.
 */
namespace Foundation.Promotions;

public delegate string ProductInfoWrapperMethod(string productId, string transactionId);

/// <summary>Texts about what offers sell, by number. The game overrides and adds.</summary>
public class ProductInfoDelegate
{
    private readonly Dictionary<int, ProductInfoWrapperMethod> methods = [];

    /// <summary>
    /// Register runs before a subclass's constructor body, so an override must not depend on what
    /// that body sets.
    /// </summary>
    public ProductInfoDelegate() => Register();

    /// <summary>Nothing for an unknown number.</summary>
    public string Execute(int methodId, string productId, string transactionId) => methods.TryGetValue(methodId, out var method) ? method(productId, transactionId) : "";

    public virtual List<string>? GetTransactionProductIds(string transactionId) => null;

    protected virtual void Register()
    {
        // The methods are virtual, so an override in a subclass is what gets registered under the
        // same number.
        RegisterMethod(0, GetPrice);
        RegisterMethod(1, GetTransactionDescription);
        RegisterMethod(2, GetProductDescription);
        RegisterMethod(3, GetAmount);
        RegisterMethod(4, GetUndiscountedPrice);
        RegisterMethod(5, GetDiscountPercentage);
        RegisterMethod(6, GetAmountAndProductDescription);
    }

    /// <summary>
    /// Throws if the number is taken; new texts need numbers other than 0 to 6.
    /// </summary>
    protected void RegisterMethod(int id, ProductInfoWrapperMethod method) => methods.Add(id, method);

    protected virtual string GetPrice(string productId, string transactionId) => "[Price]";
    protected virtual string GetTransactionDescription(string productId, string transactionId) => Localized(transactionId, "[NoTransactionDescription]");
    protected virtual string GetProductDescription(string productId, string transactionId) => Localized(productId, "[NoProductDescription]");
    protected virtual string GetAmount(string productId, string transactionId) => "[Amount]";
    protected virtual string GetUndiscountedPrice(string productId, string transactionId) => "[UndiscountedPrice]";
    protected virtual string GetDiscountPercentage(string productId, string transactionId) => "[DiscountPercentage]";

    /// <summary>
    /// Built from the other two methods, so overriding either one changes this text as well.
    /// </summary>
    protected virtual string GetAmountAndProductDescription(string productId, string transactionId) =>
        $"{GetAmount(productId, transactionId)} {GetProductDescription(productId, transactionId)}";

    /// <summary>
    /// The bracketed text appears only when the lookup gives null or an empty string. The base
    /// LocalizationDelegate returns the key itself, so there the id is shown.
    /// </summary>
    private static string Localized(string key, string otherwise) => PromoManager.LocalizationDelegate.GetLocalizedString(key) is { Length: > 0 } text ? text : otherwise;
}
