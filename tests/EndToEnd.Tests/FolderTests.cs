/*
 * Gives the program a temporary data folder that it cannot use and checks which localized sentence
 * a label then shows. In one test GameRun.Prepare returns null and its refusal is handed to
 * GameRun.RefuseAsync; in the other Prepare succeeds and the failure comes up while BeginAsync
 * runs. The folder belongs to the test instance and goes with Dispose.
 */
using Desktop;
using Engine;
using Foundation.Config;

namespace EndToEnd.Tests;

/// <summary>What a player sees whose data folder cannot be used.</summary>
public sealed class FolderTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, true);

    [Theory]
    [InlineData(true, "start_twice")]
    [InlineData(false, "start_without_folder")]
    public void TheSplashTellsWhy(bool isInUse, string sentence)
    {
        // With true, "in-use" is a file held open without sharing, as by a running program; with
        // false, a directory has its name, so no file can be opened there.
        var inUse = Path.Combine(folder, "in-use");
        if (!isInUse) Directory.CreateDirectory(inUse);
        using var other = isInUse ? new FileStream(inUse, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None) : null;
        Assert.Null(GameRun.Prepare(Options.Read(["--data", folder])!, out var refusal));

        using var loop = new GameLoop();
        loop.Run(GameRun.RefuseAsync(loop, refusal), realTime: true);
        // The condition never holds, so the loop runs for the whole limit.
        loop.RunUntil(() => false, limit: 2);
        Assert.Contains(loop.Scenes.FindAll<Label>(), label => label.Text == LocalizationService.GetLocalizedText(sentence));
        Assert.NotEqual(sentence, LocalizationService.GetLocalizedText(sentence));
    }

    [Fact]
    public void TheSplashTellsThatTheDiskIsFull()
    {
        // Whatever is written there finds no room.
        const string fullDisk = "/dev/full";
        // Where the device does not exist, the test ends here without checking anything.
        if (!File.Exists(fullDisk)) return;
        File.CreateSymbolicLink(Path.Combine(Directory.CreateDirectory(Path.Combine(folder, "server")).FullName, "server.pfx.new"), fullDisk);
        using var run = GameRun.Prepare(Options.Read(["--data", folder])!, out _)!;
        using var loop = new GameLoop();
        run.BeginAsync(loop).Forget();
        Assert.True(loop.RunUntil(() => loop.Scenes.FindAll<Label>().Any(label => label.Text == LocalizationService.GetLocalizedText("start_on_full_disk")), limit: 30, realTime: true));
    }
}
