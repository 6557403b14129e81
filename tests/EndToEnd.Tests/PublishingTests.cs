using System.Diagnostics;

namespace EndToEnd.Tests;

/// <summary>Games keep what they have downloaded, so the tool that publishes content must find each mistake before.</summary>
public sealed class PublishingTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, true);

    [Fact]
    public void OnlyContentThatGamesCanLoadIsPublishedAndNothingOfTheServer()
    {
        // The tool takes the content above it, although on Windows its own folder has the same name.
        Folders.Copy(AppContext.BaseDirectory, Path.Combine(folder, "tools", "content", "bin"));
        Folders.Copy(TestServer.ContentFolder, Path.Combine(folder, "content"));
        var version = Path.Combine(folder, "published", "2");

        // Of all checks only that of the tables finds this.
        var cells = Path.Combine(folder, "content", "Configurations", "table_+abtest+DeckSettings.json");
        File.WriteAllText(cells, """[{ "column": "max_deck_size", "pk": { "id": 0 }, "segment_values": { "default": "many" } }]""");
        Assert.Contains("DeckSettings", Publish(), StringComparison.Ordinal);
        Assert.False(Directory.Exists(version));

        File.Delete(cells);
        Assert.Equal("", Publish());
        Assert.True(Directory.Exists(Path.Combine(version, "Configurations")));
        Assert.False(Directory.Exists(Path.Combine(version, "server")));
    }

    /// <returns>What is wrong.</returns>
    private string Publish()
    {
        var start = new ProcessStartInfo("dotnet", [Path.Combine(folder, "tools", "content", "bin", "Content.dll"), "publish", "2", Path.Combine(folder, "published")]) { RedirectStandardError = true };
        using var tool = Process.Start(start)!;
        var problems = tool.StandardError.ReadToEnd();
        tool.WaitForExit();
        Assert.Equal(problems.Length > 0, tool.ExitCode != 0);
        return problems;
    }
}
