using System.Diagnostics;
using System.Numerics;
using Desktop;
using Engine;
using Foundation.Ui;
using Game.App;
using Game.Match.Board;
using LocalServer;
using LocalServer.Accounts;
using Options = Desktop.Options;

namespace Shared;

/// <summary>
/// Somebody at the whole game in a real window, with mouse and keys alone. Every screen is kept as a picture in the folder "screens" beside
/// the tests' program.
/// </summary>
public abstract class Player : IDisposable
{
    protected const string Title = "Ten Plus One";

    private readonly string formerFolder = App.DataFolder;
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;
    private readonly string pictures = Path.Combine(AppContext.BaseDirectory, "screens");
    private readonly int port;
    private readonly VirtualScreen screen = new(540, 960);
    private readonly bool isNew;
    private GameServer server;
    private GameRun run = null!;
    private DesktopWindow window = null!;
    private GameLoop loop = null!;
    private long lastFrame;

    /// <param name="isNew">He has to learn the game first.</param>
    protected Player(bool isNew = false)
    {
        this.isNew = isNew;
        Log.Written += Note;
        server = StartServer(0);
        port = new Uri("tls://" + server.Invitation).Port;
        Directory.CreateDirectory(pictures);
        OpenGame();
    }

    public virtual void Dispose()
    {
        Log.Written -= Note;
        CloseGame();
        screen.Dispose();
        StopServer();
        App.DataFolder = formerFolder;
        Directory.Delete(folder, true);
        GC.SuppressFinalize(this);
    }

    /// <summary>Frames of the game for each picture: more than one lets time pass that nobody has to watch.</summary>
    protected int Haste { get; set; } = 1;

    protected List<string> Errors { get; } = [];

    /// <summary>Comes back at the same address.</summary>
    protected void RestartServer() => server = StartServer(port);

    protected void StopServer() => Task.Run(async () => await server.DisposeAsync()).Wait();

    private GameServer StartServer(int port) =>
        Task.Run(() => GameServer.StartAsync(new ServerSettings(Path.Combine(folder, "visited"), AssetCatalog.FindContentFolder()) { Port = port, TeachesNewPlayers = isNew })).Result;

    /// <summary>Changes what the server knows of a player, while it is stopped.</summary>
    protected void ChangeAccount(string player, Action<AccountRecord> change) => StoredAccounts.Change(Path.Combine(folder, "visited"), player, change);

    protected void OpenGame()
    {
        run = GameRun.Prepare(Options.Read(["--data", Path.Combine(folder, "player"), "--server", server.Invitation, "--fake-login", "ann"])!, out _)!;
        window = new DesktopWindow(Title, 540, 960);
        loop = new GameLoop(window);
        lastFrame = Stopwatch.GetTimestamp();
        run.BeginAsync(loop).Forget();
    }

    protected void CloseGame()
    {
        loop.Dispose();
        window.Dispose();
        run.Dispose();
    }

    /// <param name="held">Seconds; with 0 the click begins and ends between two frames, and the hand goes on at once.</param>
    protected void Click(string name, double held = 0.1) => Click(() => FindButton(name), name, held);

    protected void Click(Func<Button?> find, string name, double held = 0.1)
    {
        Button? button = null;
        Assert.True(RunUntil(() => (button = find()) is not null, 10), $"There is no button \"{name}\" to press.");
        RunUntil(() => RestsFor(button!, 0.1), 5);
        MoveMouse(PlaceOf(button!));
        screen.PressMouse();
        if (held > 0) RunFor(held);
        screen.ReleaseMouse();
        if (held == 0) screen.MoveMouse(0, 0);
    }

    /// <param name="picture">Of the moment before the release. Without one all of it happens between two frames.</param>
    protected void Drag(Vector2 from, Vector2 to, string? picture = null)
    {
        const int Steps = 6;
        MoveMouse(from);
        screen.PressMouse();
        for (var i = 1; i <= Steps && picture is not null; i++) MoveMouse(Vector2.Lerp(from, to, (float)i / Steps));
        screen.MoveMouse((int)to.X, (int)to.Y);
        if (picture is not null) Keep(picture);
        screen.ReleaseMouse();
        if (picture is null) screen.MoveMouse(0, 0);
    }

    protected static Vector2 PlaceOf(Component widget)
    {
        var center = ((RectTransform)widget.Transform).WorldCenter;
        return Screen.ToWindow(new Vector2(center.X, center.Y));
    }

    /// <summary>Of something in the 3D world.</summary>
    protected static Vector2 PlaceOf(Node thing) => Camera.Main!.WorldToWindow(thing.Transform.Position);

    protected static Vector2 PlaceOf(Transform thing) => thing is RectTransform ? PlaceOf((Component)thing) : Camera.Main!.WorldToWindow(thing.Position);

    protected void PressKey(string name) => screen.PressKey(Title, name);

    /// <summary>Keeps what the window shows.</summary>
    protected string Keep(string name)
    {
        var file = Path.Combine(pictures, name + ".png");
        var picture = window.SaveScreenshotAsync(file);
        RunUntil(() => picture.IsCompleted, 5);
        return file;
    }

    protected void Tap(Vector2 place)
    {
        MoveMouse(place);
        screen.PressMouse();
        RunFor(0.1);
        screen.ReleaseMouse();
    }

    private void MoveMouse(Vector2 place)
    {
        screen.MoveMouse((int)place.X, (int)place.Y);
        RunFor(0.05);
    }

    /// <summary>Nobody aims at what is still on its way. One long frame of a busy machine tells nothing: it takes several.</summary>
    private bool RestsFor(Button button, double seconds)
    {
        const int Frames = 5;
        var place = button.RectTransform.WorldCenter;
        return Enumerable.Range(0, Frames).All(_ => !RunUntil(() => button.RectTransform.WorldCenter != place, seconds / Frames));
    }

    private Button? FindButton(string name) => loop.Scenes.FindAll<Button>().LastOrDefault(button => button.Owner.Name == name && button.IsInteractable);

    /// <summary>Waits until the window has been the foremost one for a while, and keeps its picture.</summary>
    protected void Expect<T>(string name) where T : UIComponent
    {
        var opened = RunUntil(() => IsInFront<T>() && !RunUntil(() => !IsInFront<T>(), 1.5), 30);
        var file = Keep(name);
        Assert.True(opened, $"{typeof(T).Name} did not open: see {file}\n{string.Join("\n", Errors)}");
    }

    /// <summary>The splash covers them all, and header and footer stand above all tabs of the menu.</summary>
    private bool IsInFront<T>() where T : UIComponent =>
        GameUIManager.Instance is { } windows && windows.GetTopMostInstance() is var top && loop.Scenes.FindFirst<SplashLoadingWindow>() is null
        && (top is T || (top is MainMenuHeaderWindow or MainMenuFooterWindow && windows.IsUIOpen(typeof(T))));

    protected void RunFor(double seconds) => RunUntil(() => false, seconds);

    protected bool RunUntil(Func<bool> condition, double seconds)
    {
        var start = Stopwatch.GetTimestamp();
        while (!condition())
        {
            if (Stopwatch.GetElapsedTime(start).TotalSeconds > seconds) return false;
            var now = Stopwatch.GetTimestamp();
            window.Step(loop, Stopwatch.GetElapsedTime(lastFrame, now).TotalSeconds);
            lastFrame = now;
            for (var i = 1; i < Haste; i++) loop.Step(1 / 30.0, draws: false);
        }
        return true;
    }

    private void Note(LogLevel level, string text)
    {
        if (level == LogLevel.Error) Errors.Add(text);
    }
}
