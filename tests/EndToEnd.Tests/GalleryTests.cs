/*
 * Drives the gallery scene by hand: a test loads it, opens pages and steps the loop a fixed number
 * of times before it looks. One test clicks through the pages and compares the count of graphics
 * before and after each; the other types dates into the campaigns page. The loop and the list of
 * logged errors are shared through fields.
 */
using Engine;

namespace EndToEnd.Tests;

public sealed class GalleryTests : IDisposable
{
    private readonly GameLoop loop = new();
    private readonly List<string> errors = [];

    /// <summary>
    /// Log.Written is static, so without the removal in Dispose it would keep this instance and go
    /// on filling its list.
    /// </summary>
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
            // The array is taken before the first click, because a click may change the tree that
            // is being searched.
            foreach (var button in gallery.Owner.Find("stage")!.GetComponentsInChildren<Button>().ToArray()) button.Click();
            for (var i = 0; i < 30; i++) loop.Step();
            gallery.Close();
            for (var i = 0; i < 3; i++) loop.Step();
            // The page stands on both sides so that a failure names it.
            Assert.Equal((page, before), (page, Count()));
        }
        Assert.Empty(errors);

        int Count() => loop.Scenes.Active.Find<Graphic>(includeInactive: true).Count();
    }

    [Fact]
    public void CampaignsAreTriedOnAnyDate()
    {
        loop.Run(loop.Scenes.LoadAsync("gallery", LoadMode.Single));
        loop.Scenes.FindFirst<Desktop.Gallery>()!.Open("campaigns");
        for (var i = 0; i < 30; i++) loop.Step();
        var page = loop.Scenes.FindFirst<Desktop.DebugNodeView>()!.Owner;
        var (start, date) = (page.Find("start")!.GetComponent<InputField>()!, page.Find("date")!.GetComponent<InputField>()!);

        Write(start, "2020-01-31 08:00");
        page.Find("reset")!.GetComponent<Button>()!.Click();
        Assert.Equal("2020-01-31 08:00", date.Text);
        Write(date, "2020-02-29 10:30");
        Assert.Equal("2020-02-29 10:30", date.Text);
        Write(date, "2020-02-01 00:00");
        // 1 February lies after the start but before the date already reached, so the field
        // returns to 29 February.
        Assert.Equal("2020-02-29 10:30", date.Text);

        static void Write(InputField field, string text)
        {
            field.Text = text;
            field.OnUnselected();
        }
    }

    private void Note(LogLevel level, string text)
    {
        if (level == LogLevel.Error) errors.Add(text);
    }
}
