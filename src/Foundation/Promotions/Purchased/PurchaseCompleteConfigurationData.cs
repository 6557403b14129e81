using Engine;

namespace Foundation.Promotions;

/// <summary>How a kind of product looks among those that were bought.</summary>
[Serialized]
public sealed class PurchaseCompleteConfigurationData
{
    [Serialized] private Template template = null!;

    /// <summary>Under these names the card's promotion set learns what it shows.</summary>
    [Serialized] private string labelToInjectProductId = "ProductId", labelToInjectTransactionId = "TransactionId";

    /// <summary>What else it is told.</summary>
    [Serialized] private Dictionary<string, string> configurationData = [];

    public Template Template => template;

    public float CardWidth => ((RectTransform)template.Root.Transform).Size.X;

    /// <summary>For one card.</summary>
    public Dictionary<string, object> Describe(string transactionId, string productId)
    {
        var data = configurationData.ToDictionary(static entry => entry.Key, static entry => (object)entry.Value);
        (data[labelToInjectTransactionId], data[labelToInjectProductId]) = (transactionId, productId);
        return data;
    }
}

public sealed class PurchaseCompleteScrollParams : ListParameters
{
    /// <summary>The first that fits counts.</summary>
    public Dictionary<string, PurchaseCompleteConfigurationData> ParamsConfiguration = [];

    /// <summary>For products that none fits.</summary>
    public PurchaseCompleteConfigurationData DefaultConfigurationData = new();
}
