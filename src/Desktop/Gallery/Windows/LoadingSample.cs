/*
 * Opens the loading window and closes it two seconds after SetUp, which returns without waiting
 * for that.
 */
using Engine;
using Game.App;

namespace Desktop;

public sealed class LoadingSample() : WindowSample<LoadingWindow>("Loading")
{
    protected override Task SetUp(LoadingWindow window)
    {
        CloseLater().Forget();
        return Task.CompletedTask;
    }

    private static async Task CloseLater()
    {
        await Wait.Seconds(2);
        Close();
    }
}
