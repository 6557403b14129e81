namespace Engine;

/// <summary>Reads scenes: files in the content's "scenes" folder, named like the scene, with a list of objects.</summary>
public sealed class SceneReader : ISceneSource
{
    public Task<IReadOnlyList<SceneObject>> BuildAsync(string sceneName)
    {
        var file = GameLoop.Current.Assets.FindFile($"scenes/{sceneName}", ".xml") ?? throw new FileNotFoundException($"No scene is called \"{sceneName}\".");
        var root = XmlContent.Read(file, out var problems);
        var builder = new ObjectBuilder(problems);
        List<SceneObject> objects = [.. root.Children.Where(child => child.Text is null).Select(builder.Build).OfType<SceneObject>()];
        builder.Finish();
        return Task.FromResult<IReadOnlyList<SceneObject>>(objects);
    }
}
