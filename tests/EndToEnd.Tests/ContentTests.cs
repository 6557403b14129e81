using Engine;

public class ContentTests
{
    [Fact]
    public void EverythingInTheContentFolderLoads()
    {
        using var loop = new GameLoop();
        Assert.NotEmpty(Desktop.Gallery.Pages);
        Assert.Equal([], ContentCheck.Run());
    }
}
