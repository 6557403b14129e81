/*
 * Decides where the configuration is read from; the default reads JSON from "Configurations" in
 * the asset catalog.
 */
using Foundation.Config;

namespace Foundation.StartUp;

public interface IFoundationCustomizer
{
    IConfigurationLoader CreateConfigLoader();
}

public sealed class FoundationDefaultCustomizer : IFoundationCustomizer
{
    public IConfigurationLoader CreateConfigLoader() => new JsonConfigurationLoader(new AssetCatalogReader("Configurations"));
}
