using Engine;

namespace Game.App;

/// <summary>What the menu is made of is read piece by piece while the game waits for its server.</summary>
internal static class MenuContent
{
    /// <summary>Seconds. By then the menu holds its windows itself, or something else has come.</summary>
    private const double LongestWay = 5;

    private static readonly string[] Templates = ["windows/main-menu-header", "windows/main-menu-footer", "windows/home"];

    public static async Task ReadAheadAsync()
    {
        await Wait.NextFrame();
        PictureBaker.Current.MakeRoom();
        var read = new List<AssetHandle<Template>>();
        foreach (var template in Templates)
        {
            await Wait.NextFrame();
            read.Add(GameLoop.Current.Assets.Load<Template>(template));
        }
        await Wait.Seconds(LongestWay);
        foreach (var template in read) GameLoop.Current.Assets.Release(template);
    }
}
