using Foundation.Config;
using Foundation.Economy;

namespace Desktop;

/// <summary>Lets pages show what the game's tables know, to a player whose wallet is empty at first.</summary>
internal sealed class GalleryWallet : IDisposable
{
    private readonly ConfigurationWyxDataModelEntityProvider model = new();

    public GalleryWallet()
    {
        ConfigurationService.Setup(new JsonConfigurationLoader(new AssetCatalogReader("Configurations")));
        Contents = new DefaultExternalWallet(model);
        (Wallet.Implementation, WyxDataModelEntityProvider.Implementation) = (Contents, model);
    }

    public DefaultExternalWallet Contents { get; }

    public IProductPropertyValue Held(string product, string property, long value) =>
        new DefaultProductPropertyValue(model.GetProduct(product)!, model.GetProperty(property)!, value);

    public void Dispose() => model.Dispose();
}
