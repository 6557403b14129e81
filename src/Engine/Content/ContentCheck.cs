using System.Text.Json;

namespace Engine;

/// <summary>Loads everything in the content folder and tells all that is wrong with it.</summary>
public static class ContentCheck
{
    public static IReadOnlyList<string> Run()
    {
        var problems = new List<string>();
        Log.Written += Note;
        try
        {
            var files = Directory.GetFiles(GameLoop.Current.Assets.ContentFolder, "*", SearchOption.AllDirectories);
            foreach (var file in files.Order(StringComparer.Ordinal)) Check(file);
            Parallel.ForEach(files.Where(file => file.EndsWith(".svg", StringComparison.Ordinal)), Paint);
        }
        finally
        {
            Log.Written -= Note;
        }
        return problems;

        void Note(LogLevel level, string text)
        {
            if (level == LogLevel.Error) problems.Add(text);
        }
    }

    private static void Check(string file)
    {
        var assets = GameLoop.Current.Assets;
        var key = Path.ChangeExtension(Path.GetRelativePath(assets.ContentFolder, file), null).Replace('\\', '/');
        switch (Path.GetExtension(file))
        {
            case ".xml":
                Guard(file, () => CheckXml(file, key));
                break;
            case ".json":
                Guard(file, () => CheckJson(file, key));
                break;
        }
    }

    /// <summary>The root tells what a file is: an object, a scene, or an asset by the name of its class.</summary>
    private static void CheckXml(string file, string key)
    {
        using var reader = System.Xml.XmlReader.Create(file);
        reader.MoveToContent();
        if (reader.Name == ObjectBuilder.ObjectElement) GameLoop.Current.Assets.Load<Template>(key);
        else if (reader.Name == "Scene") new SceneReader().BuildAsync(key["scenes/".Length..]).GetAwaiter().GetResult();
        else ContentReferences.Load(key, GameLoop.Current.Assets.ReadTypes.FirstOrDefault(type => type.Name == reader.Name) ?? throw new FormatException($"nothing reads <{reader.Name}>."));
    }

    private static void CheckJson(string file, string key)
    {
        using var document = JsonDocument.Parse(File.ReadAllBytes(file), new JsonDocumentOptions { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true });
        // Tables and texts have readers of their own.
        if (document.RootElement.ValueKind != JsonValueKind.Object) return;
        if (document.RootElement.TryGetProperty(ContentReader.TypeName, out _)) GameLoop.Current.Assets.Load<DataAsset>(key);
        else if (document.RootElement.TryGetProperty("Shader", out _)) GameLoop.Current.Assets.Load<Material>(key);
    }

    /// <summary>A broken drawing shows only when it is painted. Files with shared parts have nothing to paint.</summary>
    private static void Paint(string file)
    {
        if (Path.GetFileName(Path.GetDirectoryName(file)) == "pictures") return;
        Guard(file, () =>
        {
            var source = PictureFile.Read(Path.GetFileNameWithoutExtension(file), file);
            using var bitmap = source.Paint(source.Size, 0.1f);
        });
    }

    private static void Guard(string file, Action check)
    {
        try
        {
            check();
        }
        catch (Exception e)
        {
            Log.Error($"{file}: {e.Message}");
        }
    }
}
