using System.Diagnostics;
using System.Net;
using System.Numerics;
using Desktop;
using Engine;
using Foundation.Core;
using Foundation.Ui;
using Game.Accounts;
using Game.App;
using LocalServer;

/// <summary>
/// Somebody plays: the whole game in a real window, led by mouse and keys alone. Every screen is kept as a picture in the folder "screens"
/// beside the tests' program.
/// </summary>
public sealed class PlayerTests : IDisposable
{
    private const string Title = "Ten Plus One";

    private readonly string formerFolder = App.DataFolder;
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;
    private readonly string pictures = Path.Combine(AppContext.BaseDirectory, "screens");
    private readonly List<string> errors = [];
    private readonly VirtualScreen screen = new(540, 960);
    private GameServer server;
    private GameRun run = null!;
    private DesktopWindow window = null!;
    private GameLoop loop = null!;
    private long lastFrame;

    public PlayerTests()
    {
        Log.Written += Note;
        server = StartServer(0);
        Directory.CreateDirectory(pictures);
        OpenGame();
    }

    public void Dispose()
    {
        Log.Written -= Note;
        CloseGame();
        screen.Dispose();
        StopServer();
        App.DataFolder = formerFolder;
        Directory.Delete(folder, true);
    }

    [Fact]
    public void FromTheFirstStartThroughEveryScreenAndBack()
    {
        Expect<LoginWindow>("login");
        Click("guest");
        Expect<MainMenuWindow>("home");
        Click("Club");
        Expect<ClubsWindow>("clubs");
        Click("Event", held: 0);
        Expect<EventsWindow>("events");
        screen.PressKey(Title, "Escape");
        Expect<MainMenuWindow>("home again");

        Click("settings");
        Expect<SettingsWindow>("settings");
        Click("credits");
        Expect<CreditsWindow>("credits");
        Click("Close");
        Expect<SettingsWindow>("settings again");
        screen.PressKey(Title, "Escape");
        Expect<MainMenuWindow>("home after the settings");

        Click("settings");
        Click("facebook");
        Expect<MainMenuWindow>("home of a linked account");
        Click("settings");
        Expect<SettingsWindow>("settings of a linked account");
        Click("facebook");
        Expect<LoginWindow>("logged out");
        Click("facebook");
        Expect<MainMenuWindow>("home by the linked account");
        Assert.Empty(errors);

        var port = new Uri("tls://" + server.Invitation).Port;
        StopServer();
        Expect<CriticalGenericPopup>("the server is gone");
        server = StartServer(port);
        Click("Primary");
        Expect<MainMenuWindow>("home with the server back");

        var player = UserService.UserData!.UserId;
        CloseGame();
        errors.Clear();
        OpenGame();
        Expect<MainMenuWindow>("home at the next start");
        Assert.Equal(player, UserService.UserData!.UserId);
        Assert.Empty(errors);
    }

    private GameServer StartServer(int port) =>
        Task.Run(() => GameServer.StartAsync(new ServerSettings(Path.Combine(folder, "visited"), AssetCatalog.FindContentFolder()) { Port = port })).Result;

    private void StopServer() => Task.Run(async () => await server.DisposeAsync()).Wait();

    private void OpenGame()
    {
        run = GameRun.Prepare(Options.Read(["--data", Path.Combine(folder, "player"), "--server", server.Invitation, "--fake-login", "ann"])!, out _)!;
        window = new DesktopWindow(Title, 540, 960);
        loop = new GameLoop(window);
        lastFrame = Stopwatch.GetTimestamp();
        run.BeginAsync(loop).Forget();
    }

    private void CloseGame()
    {
        loop.Dispose();
        window.Dispose();
        run.Dispose();
    }

    /// <param name="held">Seconds; with 0 the click begins and ends between two frames.</param>
    private void Click(string name, double held = 0.1)
    {
        Button? button = null;
        Assert.True(RunUntil(() => (button = FindButton(name)) is not null, 10), $"There is no button \"{name}\" to press.");
        var place = Screen.ToWindow(new Vector2(button!.RectTransform.WorldCenter.X, button.RectTransform.WorldCenter.Y));
        screen.MoveMouse((int)place.X, (int)place.Y);
        RunFor(0.1);
        screen.PressMouse();
        if (held > 0) RunFor(held);
        screen.ReleaseMouse();
    }

    private Button? FindButton(string name) => loop.Scenes.FindAll<Button>().LastOrDefault(button => button.Owner.Name == name && button.IsInteractable);

    /// <summary>Waits until the window has been the foremost one for a while, and keeps its picture.</summary>
    private void Expect<T>(string name) where T : UIComponent
    {
        var opened = RunUntil(() => IsInFront<T>() && !RunUntil(() => !IsInFront<T>(), 1.5), 30);
        var file = Path.Combine(pictures, name + ".png");
        var picture = window.SaveScreenshotAsync(file);
        RunUntil(() => picture.IsCompleted, 5);
        Assert.True(opened, $"{typeof(T).Name} did not open: see {file}\n{string.Join("\n", errors)}");
    }

    /// <summary>The splash covers them all, and header and footer stand above all tabs of the menu.</summary>
    private bool IsInFront<T>() where T : UIComponent =>
        GameUIManager.Instance is { } windows && windows.GetTopMostInstance() is var top && loop.Scenes.FindFirst<SplashLoadingWindow>() is null
        && (top is T || (top is MainMenuHeaderWindow or MainMenuFooterWindow && windows.IsUIOpen(typeof(T))));

    private void RunFor(double seconds) => RunUntil(() => false, seconds);

    private bool RunUntil(Func<bool> condition, double seconds)
    {
        var start = Stopwatch.GetTimestamp();
        while (!condition())
        {
            if (Stopwatch.GetElapsedTime(start).TotalSeconds > seconds) return false;
            var now = Stopwatch.GetTimestamp();
            window.Step(loop, Stopwatch.GetElapsedTime(lastFrame, now).TotalSeconds);
            lastFrame = now;
        }
        return true;
    }

    private void Note(LogLevel level, string text)
    {
        if (level == LogLevel.Error) errors.Add(text);
    }
}
