/*
 * Checks the shipped content without playing: everything in it must load, and each caption key
 * used in windows, cards and data must have an English text.
 */
using System.Text.Json;
using System.Text.RegularExpressions;
using Engine;

namespace EndToEnd.Tests;

public class ContentTests
{
    [Fact]
    public void EverythingInTheContentFolderLoads()
    {
        using var loop = new GameLoop();
        Assert.NotEmpty(Desktop.Gallery.Pages);
        var problems = ContentCheck.Run();
        Assert.True(problems.Count == 0, string.Join('\n', problems));
    }

    [Fact]
    public void EveryCaptionHasItsText()
    {
        var content = AssetCatalog.FindContentFolder();
        using var texts = JsonDocument.Parse(File.ReadAllText(Path.Combine(content, "en_text.json")));
        var used = new[] { "windows", "cards", "data" }.SelectMany(folder => Directory.GetFiles(Path.Combine(content, folder), "*", SearchOption.AllDirectories))
            .SelectMany(file => Regex.Matches(File.ReadAllText(file), "\"@(\\w+)\"").Select(match => match.Groups[1].Value)).ToArray();
        // Without this, a search that finds nothing would pass the check below.
        Assert.NotEmpty(used);
        Assert.Equal([], used.Where(key => !texts.RootElement.TryGetProperty(key, out _)));
    }
}
