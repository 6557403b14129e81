using System.Numerics;
using Desktop;
using Engine;
using Game.Accounts;
using Game.App;
using Game.Core;
using Game.Ui;

/// <summary>The whole game without a window, from its start to the menu.</summary>
public sealed class MenuTests : IDisposable
{
    private readonly string formerFolder = App.DataFolder;
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;
    private readonly List<string> errors = [];
    private GameRun run = null!;
    private GameLoop loop = null!;
    private ZoStatesManager states = null!;

    public MenuTests()
    {
        Log.Written += Note;
        Start();
    }

    public void Dispose()
    {
        Log.Written -= Note;
        End();
        App.DataFolder = formerFolder;
        Directory.Delete(folder, true);
    }

    private void Start()
    {
        run = GameRun.Prepare(Options.Read(["--data", folder])!)!;
        loop = new GameLoop();
        loop.Run(run.BeginAsync(loop), realTime: true);
        states = loop.Scenes.FindAll<ZoStatesManager>().First(machine => machine.Owner.Name == "MainStatesManager");
    }

    private void End()
    {
        loop.Dispose();
        run.Dispose();
    }

    private void WaitFor<T>() where T : ZoState =>
        Assert.True(loop.RunUntil(() => states.ActiveStateType == typeof(T), limit: 30, realTime: true), $"{typeof(T).Name} was not reached.");

    private void SignIn()
    {
        WaitFor<LoginState>();
        GameInstaller.ResolveDependency<LoginManager>().OnGuestLogin();
        WaitFor<MainMenuState>();
    }

    [Fact]
    public void TheMenuCanBeLeftAndEnteredAgain()
    {
        SignIn();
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
    }

    [Fact]
    public void TheNextStartKnowsThePlayerAndADamagedFileOnlyAsksWhoHeIs()
    {
        SignIn();
        var player = UserService.UserData!.UserId;
        End();
        Start();
        WaitFor<MainMenuState>();
        Assert.Equal(player, UserService.UserData!.UserId);
        Assert.Empty(errors);
        End();
        File.WriteAllText(Path.Combine(App.DataFolder, "vy1/_/ds"), "damaged");
        Start();
        WaitFor<LoginState>();
        Assert.Contains("was put aside", Assert.Single(errors), StringComparison.Ordinal);
    }

    [Fact]
    public void ASwipeLeadsToTheNextTabAndEscapeBackHome()
    {
        SignIn();
        WaitForWindow<MainMenuWindow>();
        for (var x = 300; x >= -300; x -= 100)
        {
            loop.Input.SetPointer(Screen.ToWindow(new Vector2(x, 0)), held: x > -300);
            loop.Step();
        }
        WaitForWindow<ClubsWindow>();
        loop.RunUntil(() => false, limit: 0.5);
        loop.Input.Press(Key.Escape);
        loop.Step();
        WaitForWindow<MainMenuWindow>();
        Assert.Empty(errors);

        void WaitForWindow<T>() =>
            Assert.True(loop.RunUntil(() => GameUIManager.Instance.IsUIOpen(typeof(T)), limit: 5), $"{typeof(T).Name} did not open.");
    }

    /// <summary>Somebody who presses whatever he finds, faster than windows open.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void NoButtonFails(int seed)
    {
        SignIn();
        var chance = new Random(seed);
        for (var i = 0; i < 150; i++)
        {
            loop.RunUntil(() => false, limit: chance.NextDouble());
            Button[] buttons = [.. loop.Scenes.FindAll<Button>()];
            if (buttons.Length > 0) buttons[chance.Next(buttons.Length)].Click();
        }
        Assert.Empty(errors);
    }

    private void Note(LogLevel level, string text)
    {
        if (level == LogLevel.Error) errors.Add(text);
    }
}
