/*
 * Loads SVG pictures through the loop's assets and checks that they can be drawn or say why not. A
 * failure can show up in two places: in loading, or later in FindProblem of a picture that did
 * load. Tests with files of their own write them to a temporary folder and point ContentFolder
 * there before loading.
 */
using System.Numerics;
using Engine;

namespace Engine.Tests.Drawing;

public class PictureTests : IDisposable
{
    private readonly GameLoop loop = new();
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose()
    {
        // Tests may have pointed the loop's assets at this folder, so the loop ends before the
        // folder goes.
        loop.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void EveryPictureOfTheContentCanBeDrawn()
    {
        var pictures = Path.Combine(loop.Assets.ContentFolder, "pictures");
        // Only folders below pictures are searched. Files directly in it, such as the parts.svg
        // written in a test below, hold shared parts and needn't be drawable alone.
        var keys = Directory.GetDirectories(pictures).SelectMany(sub => Directory.GetFiles(sub, "*.svg", SearchOption.AllDirectories))
            .Select(file => Path.ChangeExtension(Path.GetRelativePath(loop.Assets.ContentFolder, file), null)).ToArray();
        // Without this, a search that finds nothing would pass as a content without faults.
        Assert.True(keys.Length > 50);

        var broken = keys.Select(key => (key, loop.Assets.Load<Picture>(key)))
            .Select(load => (load.key, Problem: load.Item2.Error?.Message ?? load.Item2.Result!.FindProblem()))
            .Where(load => load.Problem is not null);
        Assert.Empty(broken);
    }

    [Fact]
    public void AnIconIsAPictureOfItsOwn()
    {
        var icon = loop.Assets.Load<Picture>("pictures/icons#i-coin").Result!;
        Assert.Equal(new Vector2(96), icon.Size);
        Assert.Null(icon.FindProblem());
    }

    [Fact]
    public void APictureIsFoundInAFolderNamedLikeADownload()
    {
        // Treated as a URL, "%20" would turn into a space and the folder would not be found. The
        // picture also needs "#dot" from parts.svg one folder up, so that lookup must cope with
        // the path as well.
        loop.Assets.ContentFolder = Path.Combine(folder, "Téléchargements", "Ten%20Plus%20One");
        var pictures = Directory.CreateDirectory(Path.Combine(loop.Assets.ContentFolder, "pictures", "some")).Parent!.FullName;
        File.WriteAllText(Path.Combine(pictures, "parts.svg"), "<svg xmlns=\"http://www.w3.org/2000/svg\"><defs><rect id=\"dot\" width=\"9\" height=\"9\"/></defs></svg>");
        File.WriteAllText(Path.Combine(pictures, "some", "one.svg"), "<svg xmlns=\"http://www.w3.org/2000/svg\" width=\"9\" height=\"9\"><use href=\"#dot\"/></svg>");

        Assert.Null(loop.Assets.Load<Picture>("pictures/some/one").Result!.FindProblem());
    }

    [Theory]
    [InlineData("<svg width=\"10\"", "broken")]
    [InlineData("<svg xmlns=\"http://www.w3.org/2000/svg\"><rect/></svg>", "viewBox")]
    [InlineData("<svg xmlns=\"http://www.w3.org/2000/svg\" width=\"9\" height=\"9\"><rect width=\"{v-1}\"/></svg>", "\"v\"")]
    [InlineData("<svg xmlns=\"http://www.w3.org/2000/svg\" width=\"9\" height=\"9\"><use href=\"#i-nothing\"/></svg>", "i-nothing")]
    public void ABrokenPictureSaysWhatIsWrong(string text, string expected)
    {
        File.WriteAllText(Path.Combine(folder, "broken.svg"), text);
        loop.Assets.ContentFolder = folder;
        var log = new List<string>();
        void Listen(LogLevel level, string line) => log.Add(line);
        Log.Written += Listen;
        var load = loop.Assets.Load<Picture>("broken");
        // Log.Written is static: a listener left on it would hear the lines of later tests too.
        Log.Written -= Listen;

        // If loading failed there is no Result, and the reason must be the one line in the log.
        Assert.Contains(expected, load.Result?.FindProblem() ?? Assert.Single(log));
    }
}
