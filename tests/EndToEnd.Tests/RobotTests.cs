/*
 * Lets a robot press its way through a headless game against a newly started server for 60
 * seconds, then checks what it recorded. Dispose puts the shared App.DataFolder back before it
 * deletes the temporary folder.
 */
using Engine;
using LocalServer.Accounts;

namespace EndToEnd.Tests;

public sealed class RobotTests : IDisposable
{
    private readonly string formerFolder = App.DataFolder;
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose()
    {
        App.DataFolder = formerFolder;
        Directory.Delete(folder, true);
    }

    /// <summary>The same robot plays for days when `tests/Robots` is started with "life".</summary>
    [Fact]
    public async Task WhoPressesWhateverHeSeesMeetsNoErrorAndNoDeadEnd()
    {
        await using var server = await TestServer.StartAsync();
        server.Settings = server.Settings with { TeachesNewPlayers = false };
        await server.RestartAsync();
        using var accounts = new AccountStore(Path.Combine(server.Folder, "accounts.db"));
        using var game = new HeadlessGame(folder, server.Server.Invitation) { Speed = 8 };
        // The fixed seed gives the robot the same random numbers in each run.
        var robot = new Robot(game, accounts, new Random(1));
        robot.Play(seconds: 60);
        Assert.Empty(robot.Finds);
        // A robot that pressed nothing would have no finds either.
        Assert.NotEmpty(robot.Pressed);
    }
}
