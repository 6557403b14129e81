/*
 * Checks that each row of the window table names a template carrying a component of the row's
 * type, and that a failed load does not spoil later ones.
 */
using Engine;
using Foundation.Ui;
using Game.App;

namespace Game.Tests.App;

public class WindowTableTests
{
    [Fact]
    public void EveryTemplateCarriesItsWindow()
    {
        using var loop = new GameLoop();
        Assert.All(WindowTable.Rows, row => Assert.Contains(loop.Assets.Load<Template>("windows/" + row.Template).Result!.Copy().Components, row.Type.IsInstanceOfType));
    }

    [Fact]
    public void AWindowWhoseFileCouldNotBeReadOpensAtTheNextTry()
    {
        using var windows = new GameWindows();
        var assets = windows.Loop.Assets;
        var content = assets.ContentFolder;
        assets.ContentFolder = Path.Combine(content, "nowhere");
        Assert.ThrowsAny<Exception>(Open);
        assets.ContentFolder = content;
        // Same stage and same window as the failed try, so a remembered failure would show here.
        Assert.NotNull(Open());

        GenericPopup Open() => windows.Open<GenericPopup>(_ => Task.CompletedTask);
    }
}
