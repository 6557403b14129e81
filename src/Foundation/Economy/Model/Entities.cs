namespace Foundation.Economy;

public interface IBaseEntity : IEquatable<IBaseEntity>
{
    string Name { get; }
}

public interface IProduct : IBaseEntity
{
    string? Type { get; }
    string? ExternalId { get; }
    string? AnalyticsTag { get; }
}

public interface IProperty : IBaseEntity;

/// <summary>What a transaction grants.</summary>
public interface IBundle : IBaseEntity
{
    IProductPropertyContainer<IProductPropertyValue> ProductPropertyValues { get; }
}

/// <summary>What a transaction takes: paid out of the wallet or in a store.</summary>
public interface ICost : IBaseEntity;

public interface IProductCost : ICost
{
    IProductPropertyContainer<IProductPropertyValue> ProductPropertyValues { get; }
}

public interface IInAppPurchaseCost : ICost
{
    IInAppPurchase? InAppPurchase { get; }
}

public enum InAppPurchaseType { Consumable, NonConsumable, Subscription, Unknown }

public interface IInAppPurchase : IBaseEntity
{
    InAppPurchaseType Type { get; }
    IBundle DefaultBundle { get; }

    /// <summary>The price in US dollars.</summary>
    double GetAmount();

    /// <summary>0 when the price tier has no price in that currency.</summary>
    double GetAmountForCurrency(string currencyCode);
}

public interface ITransaction : IBaseEntity
{
    IBundle Bundle { get; }
    ICost Cost { get; }
    string? AnalyticsTag { get; }
    string? ConditionExpression { get; }
    string? BundleOverrideExpression { get; }
    string? CostOverrideExpression { get; }

    /// <summary>How often the player may run it; none: without limit.</summary>
    int? ClaimsLimit { get; }
}
