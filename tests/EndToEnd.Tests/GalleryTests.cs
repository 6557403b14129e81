using Engine;

namespace EndToEnd.Tests;

public sealed class GalleryTests : IDisposable
{
    private readonly GameLoop loop = new();
    private readonly List<string> errors = [];

    public GalleryTests() => Log.Written += Note;

    public void Dispose()
    {
        Log.Written -= Note;
        loop.Dispose();
    }

    [Fact]
    public void EveryPageOpensAndLeavesNothingBehind()
    {
        loop.Run(loop.Scenes.LoadAsync("gallery", LoadMode.Single));
        var gallery = loop.Scenes.FindFirst<Desktop.Gallery>()!;
        foreach (var page in Desktop.Gallery.Pages)
        {
            var before = Count();
            gallery.Open(page);
            for (var i = 0; i < 30; i++) loop.Step();
            foreach (var button in gallery.Owner.Find("stage")!.GetComponentsInChildren<Button>().ToArray()) button.Click();
            for (var i = 0; i < 30; i++) loop.Step();
            gallery.Close();
            for (var i = 0; i < 3; i++) loop.Step();
            Assert.Equal((page, before), (page, Count()));
        }
        Assert.Empty(errors);

        int Count() => loop.Scenes.Active.Find<Graphic>(includeInactive: true).Count();
    }

    private void Note(LogLevel level, string text)
    {
        if (level == LogLevel.Error) errors.Add(text);
    }
}
