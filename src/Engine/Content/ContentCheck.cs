/*
 * Goes through the content folder, loads or parses the files it recognises by extension and
 * content, and returns the errors met on the way. Run listens to the log while CheckAll works:
 * Note puts every error logged meanwhile into the problems list, whether a loader wrote it or Tell
 * did. Guard turns an exception into such an error, so one broken file does not end the run.
 * GameLoop.Current must exist before Run is called.
 */
using System.Text.Json;
using System.Xml;

namespace Engine;

/// <summary>Loads everything in the content folder and tells all that is wrong with it, each cause once.</summary>
public sealed class ContentCheck
{
    private readonly AssetCatalog assets = GameLoop.Current.Assets;
    private readonly List<string> problems = [];

    private ContentCheck() { }

    public static IReadOnlyList<string> Run()
    {
        var check = new ContentCheck();
        Log.Written += check.Note;
        try
        {
            check.CheckAll();
        }
        finally
        {
            // The log outlives this check: without this it would keep the object alive and go on
            // filling a list that the caller already holds.
            Log.Written -= check.Note;
        }
        return check.problems;
    }

    private void Note(LogLevel level, string text)
    {
        if (level != LogLevel.Error) return;
        // Pictures are painted on several threads, and each may log an error.
        lock (problems) problems.Add(text);
    }

    private void CheckAll()
    {
        // Ordinal order keeps the sequence of the XML and JSON checks independent of the machine's
        // language and file system.
        var files = Directory.GetFiles(assets.Folder, "*", SearchOption.AllDirectories).Order(StringComparer.Ordinal).ToArray();
        foreach (var file in files)
        {
            // The key is the path inside the folder, without extension and with forward slashes:
            // "scenes\cave\hall.xml" becomes "scenes/cave/hall".
            var key = Path.ChangeExtension(Path.GetRelativePath(assets.Folder, file), null).Replace('\\', '/');
            if (file.EndsWith(".xml", StringComparison.Ordinal)) Guard(file, () => CheckXml(file, key));
            if (file.EndsWith(".json", StringComparison.Ordinal)) Guard(file, () => CheckJson(file, key));
        }
        // Only the folder directly around a file counts: "pictures/parts.svg" is passed over,
        // "pictures/ui/key.svg" is painted.
        Parallel.ForEach(files.Where(IsPicture), file => Guard(file, () => Paint(file)));
    }

    /// <summary>The root tells what a file is: an object, a scene, or an asset by the name of its class.</summary>
    private void CheckXml(string file, string key)
    {
        using var text = File.OpenText(file);
        using var reader = XmlReader.Create(text);
        reader.MoveToContent();
        // A scene's key must begin with "scenes/", which is cut off for the reader:
        // "scenes/cave/hall" is built as "cave/hall". Any other root name must match a type that
        // the catalog reads, or the exception reaches Guard as this file's problem.
        if (reader.Name == ObjectBuilder.ObjectElement) Tell(file, MissingIn(assets.Load<Template>(key).Result?.Root));
        else if (reader.Name == "Scene") Tell(file, new SceneReader().BuildAsync(key["scenes/".Length..]).GetAwaiter().GetResult().SelectMany(MissingIn));
        else ContentReferences.Load(key, assets.ReadTypes.FirstOrDefault(type => type.Name == reader.Name) ?? throw new FormatException($"Nothing reads <{reader.Name}>."));
    }

    private void CheckJson(string file, string key)
    {
        using var document = JsonDocument.Parse(File.ReadAllBytes(file), new JsonDocumentOptions { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true });
        // Tables and texts have readers of their own.
        if (document.RootElement.ValueKind != JsonValueKind.Object) return;
        // The first property that matches decides how the file is loaded; an object with none of
        // them is only parsed.
        if (document.RootElement.TryGetProperty(ContentReader.TypeName, out _))
        {
            var asset = assets.Load<DataAsset>(key).Result;
            Tell(file, asset is null ? [] : MissingMembers.In(asset, asset.GetType().Name));
        }
        else if (document.RootElement.TryGetProperty("Shader", out _)) assets.Load<Material>(key);
        else if (document.RootElement.TryGetProperty("tracks", out _) || document.RootElement.TryGetProperty("mirror", out _)) assets.Load<AnimationClip>(key);
    }

    /// <summary>Files directly in "pictures" hold parts for the others and nothing to paint.</summary>
    private static bool IsPicture(string file) =>
        file.EndsWith(".svg", StringComparison.Ordinal) && Path.GetFileName(Path.GetDirectoryName(file)) != "pictures";

    /// <summary>A broken drawing shows only when it is painted.</summary>
    private static void Paint(string file)
    {
        // The bitmap is dropped at once: what counts is whether reading or painting throws.
        var source = PictureFile.Read(Path.GetFileNameWithoutExtension(file), file);
        using var bitmap = source.Paint(source.Size, 0.1f);
    }

    private void Guard(string file, Action check)
    {
        try
        {
            check();
        }
        catch (Exception e)
        {
            bool isKnown;
            // Looks for the message inside the noted text because a file name, and perhaps a line,
            // stands before it: "a.xml(3): No x" already covers a later "No x".
            lock (problems) isKnown = problems.Exists(problem => problem.Contains(e.Message));
            // Whoever uses a broken file has met its error before.
            if (!isKnown) Tell(file, [e.Message]);
        }
    }

    private static IEnumerable<string> MissingIn(SceneObject? root) => root is null ? [] : MissingMembers.In(root);

    private void Tell(string file, IEnumerable<string> all)
    {
        var told = new ContentProblems(Path.GetRelativePath(assets.Folder, file));
        foreach (var problem in all) told.Add(0, problem);
    }
}
