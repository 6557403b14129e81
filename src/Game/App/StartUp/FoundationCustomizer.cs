/*
 * Lets the start-up choose its configuration loader; the default one reads JSON from the
 * "Configurations" catalog.
 */
using Foundation.Config;

namespace Game.App;

public interface IFoundationCustomizer
{
    IConfigurationLoader CreateConfigLoader();
}

public sealed class FoundationDefaultCustomizer : IFoundationCustomizer
{
    public IConfigurationLoader CreateConfigLoader() => new JsonConfigurationLoader(new AssetCatalogReader("Configurations"));
}
