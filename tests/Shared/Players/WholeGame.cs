/*
 * Runs client and server without a window in one temporary folder, so that tests can sign in,
 * point and press. The constructor calls Start, which sets the run, the loop and the state machine
 * that the helpers use; End tears them down, and Restart does both around a change of the stored
 * account. The game advances as WaitFor and Point run or step the loop. Errors is kept across
 * restarts.
 */
using System.Numerics;
using Desktop;
using Engine;
using Foundation.Core;
using Game.Accounts;
using Game.App;
using Game.Match.Board;
using LocalServer;
using LocalServer.Accounts;
using Options = Desktop.Options;

namespace Shared;

/// <summary>The whole game without a window, with its own server and a data folder for each test.</summary>
public abstract class WholeGame : IDisposable
{
    /// <summary>
    /// Read before the constructor's body, so before Start names another folder; Dispose puts it
    /// back.
    /// </summary>
    private readonly string formerFolder = App.DataFolder;
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;
    private GameRun run = null!;

    /// <param name="options">As a developer would give them.</param>
    protected WholeGame(params string[] options)
    {
        // Options and listener must be in place before Start, which reads the one and may already
        // log errors.
        StartOptions = options;
        Log.Written += Note;
        Start();
    }

    public virtual void Dispose()
    {
        Log.Written -= Note;
        End();
        App.DataFolder = formerFolder;
        Directory.Delete(folder, true);
        GC.SuppressFinalize(this);
    }

    protected List<string> Errors { get; } = [];

    /// <summary>Of this test alone.</summary>
    protected string DataFolder => folder;

    /// <summary>Of the next start, as a developer would give them.</summary>
    protected string[] StartOptions { get; set; }

    protected GameLoop Loop { get; private set; } = null!;

    protected ZoStatesManager States { get; private set; } = null!;

    protected GameServer Server => run.Server.GetAwaiter().GetResult();

    protected void Start()
    {
        run = GameRun.Prepare(Options.Read(["--data", folder, "--no-tutorial", .. StartOptions])!, out _)!;
        Loop = new GameLoop();
        Loop.Run(run.BeginAsync(Loop), realTime: true);
        States = Loop.Scenes.FindAll<ZoStatesManager>().First(machine => machine.Owner.Name == "MainStatesManager");
    }

    protected void End()
    {
        Loop.Dispose();
        run.Dispose();
        // On a busy machine the server may go on writing for longer than the game waits for it.
        SpinWait.SpinUntil(IsServerGone, TimeSpan.FromSeconds(30));
    }

    protected void WaitFor<T>() where T : ZoState =>
        Assert.True(Loop.RunUntil(() => States.ActiveStateType == typeof(T), limit: 30, realTime: true), $"{typeof(T).Name} was not reached, but {States.ActiveStateType?.Name}. {string.Join(Environment.NewLine, Errors)}");

    protected void SignIn()
    {
        PlayAsGuest();
        WaitFor<MainMenuState>();
    }

    protected void PlayAsGuest()
    {
        WaitFor<LoginState>();
        GameInstaller.ResolveDependency<LoginManager>().OnGuestLogin();
    }

    /// <summary>Starts the game again, after a change of what the server knows of the player.</summary>
    protected void Restart(Action<AccountRecord>? change = null)
    {
        // Read while the game still runs. The account is changed only after End has waited for the
        // server to let go of its folder.
        var player = UserService.UserData!.UserId!;
        End();
        if (change is not null) StoredAccounts.Change(Path.Combine(folder, "server"), player, change);
        Start();
        WaitFor<MainMenuState>();
    }

    protected static Vector2 PlaceOf(Component widget)
    {
        var center = ((RectTransform)widget.Transform).WorldCenter;
        return Screen.ToWindow(new Vector2(center.X, center.Y));
    }

    protected static Vector2 PlaceOf(Node node) => Camera.Main!.WorldToWindow(node.Transform.Position);

    protected void Press(Vector2 place)
    {
        // One frame with the pointer up, then one with it down, so that the press begins at this
        // place. It lasts until Release.
        Point(place, held: false);
        Point(place, held: true);
    }

    protected void Move(Vector2 place)
    {
        var from = Loop.Input.Pointer;
        // From x 0 to 100 the pointer passes 20, 40, 60, 80 and 100, a frame each. It is held
        // throughout, so without Press before, the press would begin at 20.
        for (var i = 1; i <= 5; i++) Point(Vector2.Lerp(from, place, i / 5f), held: true);
    }

    protected void Release() => Point(Loop.Input.Pointer, held: false);

    protected void Point(Vector2 place, bool held)
    {
        Loop.Input.SetPointer(place, held);
        Loop.Step(1 / 60.0);
    }

    /// <summary>
    /// True when the file is missing or opens without sharing, which fails while somebody else has
    /// it open. Should it vanish after the check, that is an IOException too, and the next poll
    /// finds it missing.
    /// </summary>
    private bool IsServerGone()
    {
        var inUse = Path.Combine(folder, "server", "in-use");
        if (!File.Exists(inUse)) return true;
        try
        {
            using var own = new FileStream(inUse, FileMode.Open, FileAccess.ReadWrite, FileShare.None);
            return true;
        }
        catch (IOException)
        {
            return false;
        }
    }

    private void Note(LogLevel level, string text)
    {
        if (level == LogLevel.Error) Errors.Add(text);
    }
}
