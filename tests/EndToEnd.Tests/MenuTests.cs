using Desktop;
using Engine;
using Engine.Container;
using Game.Accounts;
using Game.App;
using Game.Core;

/// <summary>The whole game without a window: a new player signs in, and leaves the menu and comes back.</summary>
public sealed class MenuTests : IDisposable
{
    private readonly string formerFolder = App.DataFolder;
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;
    private readonly GameRun run;
    private readonly GameLoop loop;
    private readonly List<string> errors = [];

    public MenuTests()
    {
        Log.Written += Note;
        run = GameRun.Prepare(Options.Read(["--data", folder])!)!;
        loop = new GameLoop();
    }

    public void Dispose()
    {
        Log.Written -= Note;
        loop.Dispose();
        run.Dispose();
        App.DataFolder = formerFolder;
        Directory.Delete(folder, true);
    }

    [Fact]
    public void TheMenuCanBeLeftAndEnteredAgain()
    {
        loop.Run(run.BeginAsync(loop), realTime: true);
        var states = loop.Scenes.FindAll<ZoStatesManager>().First(machine => machine.Owner.Name == "MainStatesManager");
        WaitFor<LoginState>();
        GameInstaller.ResolveDependency<LoginManager>().OnGuestLogin();
        WaitFor<MainMenuState>();
        var before = Count();

        states.TransitionTo<LoginState>();
        WaitFor<LoginState>();
        WaitFor<MainMenuState>();
        Assert.Equal(before, Count());
        loop.ShutDown();
        Assert.Empty(errors);

        int Count()
        {
            // The first seconds belong to animations.
            loop.RunUntil(() => false, limit: 3);
            return loop.Scenes.FindAll<Component>(includeInactive: true).Count();
        }

        void WaitFor<T>() => Assert.True(loop.RunUntil(() => states.ActiveStateType == typeof(T), limit: 30, realTime: true), $"{typeof(T).Name} was not reached.");
    }

    private void Note(LogLevel level, string text)
    {
        if (level == LogLevel.Error) errors.Add(text);
    }
}
