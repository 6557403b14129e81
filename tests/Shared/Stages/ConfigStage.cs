/*
 * Copies the configuration tables and two catalog files into a temporary folder and points the
 * loop's assets and the configuration service there, so that a test can change tables without
 * touching the real content.
 */
using Engine;
using Foundation.Config;

namespace Shared;

/// <summary>A game with a small content of its own: the tables and what the catalog needs.</summary>
public abstract class ConfigStage : IDisposable
{
    private readonly string formerFolder = App.DataFolder;
    private readonly string data = Directory.CreateTempSubdirectory().FullName;

    protected ConfigStage()
    {
        App.DataFolder = data;
        ZoAssetCatalog.Reset();
        // Must be read before ContentFolder is replaced below, or the copies would have no source.
        GameContent = Loop.Assets.ContentFolder;
        Content = Path.Combine(data, "content");
        Directory.CreateDirectory(Path.Combine(Content, "Configurations"));
        // The path below the content folder is kept, so a table lands in "Configurations" again.
        // That folder is made first, as File.Copy creates none.
        foreach (var file in (string[])[.. Directory.GetFiles(Path.Combine(GameContent, "Configurations")), Path.Combine(GameContent, "zo_settings.json"), Path.Combine(GameContent, "names.json")])
            File.Copy(file, Path.Combine(Content, Path.GetRelativePath(GameContent, file)));
        Loop.Assets.ContentFolder = Content;
        ConfigurationService.Setup(new JsonConfigurationLoader(new AssetCatalogReader("Configurations")));
    }

    protected GameLoop Loop { get; } = new();

    protected string Content { get; }

    /// <summary>The real one, to take files from.</summary>
    protected string GameContent { get; }

    protected static string Table(string folder, string name) => Path.Combine(folder, "Configurations", $"table_{name}.json");

    public virtual void Dispose()
    {
        Loop.Dispose();
        App.DataFolder = formerFolder;
        Directory.Delete(data, true);
        GC.SuppressFinalize(this);
    }
}
