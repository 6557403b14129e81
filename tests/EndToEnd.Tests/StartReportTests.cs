using Engine;
using Game.Core;

/// <summary>What the player's server hears of a start.</summary>
public sealed class StartReportTests : WholeGame
{
    private static string Telemetry => Path.Combine(App.DataFolder, "../server/telemetry");

    [Fact]
    public void TheServerHearsOfThePlayerAndOfEachStepToTheMenu()
    {
        SignIn();
        var player = UserService.UserData!.UserId!;
        string[] expected =
        [
            "BootstrapState", "ConfigurationLoadState", "LoginState", "ConnectingState", "MainMenuState", "tenplusone.login", "client_init\"", "client_init_extended", player,
        ];
        var missing = expected;
        Loop.RunUntil(() => (missing = [.. expected.Where(text => !Read().Contains(text, StringComparison.Ordinal))]).Length == 0, limit: 30, realTime: true);
        Assert.Empty(missing);

        // The first session counts for the new player, not for nobody.
        Assert.Equal(1, PersistenceService.Get("stats_tracker_session_count", null, PersistenceScope.User, player, 0));
        Assert.Empty(Errors);
    }

    private static string Read() => !Directory.Exists(Telemetry) ? "" : string.Concat(
        Directory.EnumerateFiles(Telemetry, "*.json*", SearchOption.AllDirectories).Select(file =>
        {
            using var reader = new StreamReader(new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.ReadWrite));
            return reader.ReadToEnd();
        }));
}
