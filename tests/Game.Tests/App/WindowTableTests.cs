using Engine;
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
}
