/*
 * Gives derived tests a temporary copy of the tables and catalog files, so that they can change
 * content without touching the real one. The constructor points the static data folder and the
 * loop's content folder there and sets up the configuration service; Dispose puts the data folder
 * back and deletes the copy. Tables are not loaded here: a derived class preloads them when it
 * needs them.
 */
using Engine;
using Foundation.Config;

/// <summary>A game with a small content of its own: the tables and what the catalog needs.</summary>
public abstract class ConfigStage : IDisposable
{
    private readonly string formerFolder = App.DataFolder;
    private readonly string data = Directory.CreateTempSubdirectory().FullName;

    protected ConfigStage()
    {
        App.DataFolder = data;
        ZoAssetCatalog.Reset();
        Content = Path.Combine(data, "content");
        // Must be read before the loop's content folder is changed below, as it is the source of
        // the copy.
        var real = Loop.Assets.ContentFolder;
        Directory.CreateDirectory(Path.Combine(Content, "Configurations"));
        // The relative path keeps each file in its place below Content. File.Copy makes no
        // folders, so Configurations is created first.
        foreach (var file in (string[])[.. Directory.GetFiles(Path.Combine(real, "Configurations")), Path.Combine(real, "zo_settings.json"), Path.Combine(real, "names.json")])
            File.Copy(file, Path.Combine(Content, Path.GetRelativePath(real, file)));
        Loop.Assets.ContentFolder = Content;
        ConfigurationService.Setup(new JsonConfigurationLoader(new AssetCatalogReader("Configurations")));
    }

    protected GameLoop Loop { get; } = new();

    protected string Content { get; }

    protected static string Table(string folder, string name) => Path.Combine(folder, "Configurations", $"table_{name}.json");

    public virtual void Dispose()
    {
        Loop.Dispose();
        App.DataFolder = formerFolder;
        Directory.Delete(data, true);
        GC.SuppressFinalize(this);
    }
}
