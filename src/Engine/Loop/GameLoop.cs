namespace Engine;

/// <summary>
/// Runs the frames of one engine. The thread that creates it is the main thread. A window drives it in real time;
/// tests step it by hand with a clock of their own, faster than real time and without a window.
/// </summary>
public sealed class GameLoop : IDisposable
{
    private static GameLoop? current;

    private readonly List<IFrameSystem>[] systems = [.. Enum.GetValues<FramePhase>().Select(_ => new List<IFrameSystem>())];
    private readonly SynchronizationContext? formerContext = SynchronizationContext.Current;
    private readonly GameLoop? former = current;
    private readonly Action readInput;
    private double fixedTime;
    private bool shutDown;

    public GameLoop(IHost? host = null)
    {
        current = this;
        Host = host ?? new HeadlessHost();
        readInput = () => Host.Sample(Input);
        MainThread = new MainThread();
        Scenes = new SceneManager();
        Assets = new AssetCatalog();
        UI = new UISystem(this);
        Add(FramePhase.Animation, Tweens);
        Add(FramePhase.Animation, Animators);
        Add(FramePhase.Physics, Physics);
        // Not with the drawing: sounds go on in frames that nobody sees.
        Add(FramePhase.Layout, Audio);
        Created?.Invoke();
    }

    /// <summary>Raised on the new loop's main thread: what belongs to every run is set up here.</summary>
    public static event Action? Created;

    public static GameLoop Current => current ?? throw new InvalidOperationException("No engine is running: create a GameLoop first.");

    public static bool IsRunning => current is { shutDown: false };

    /// <summary>True after its end, too, until the next engine runs. Any thread may ask.</summary>
    public bool IsLatest => current is null || current == this;

    public Clock Clock { get; } = new();

    /// <summary>What <see cref="Engine.Chance"/> draws from. Whoever wants another game each time gives it another seed.</summary>
    public Random Chance { get; set; } = new(1);

    public IHost Host { get; }
    public Input Input { get; } = new();
    public MainThread MainThread { get; }
    public SceneManager Scenes { get; }
    public AssetCatalog Assets { get; }
    public UISystem UI { get; }
    public AudioMixer Audio { get; } = new();
    internal TweenSystem Tweens { get; } = new();
    internal AnimatorSystem Animators { get; } = new();
    internal PhysicsSystem Physics { get; } = new();

    internal WaitQueues Waits { get; } = new();
    internal RoutineRunner Routines { get; } = new();
    internal ComponentRegister Components { get; } = new();
    internal Graveyard Graveyard { get; } = new();

    /// <summary>Raised after every OnAppQuit.</summary>
    public event Action? Quitting;

    public void Add(FramePhase phase, IFrameSystem system) => systems[(int)phase].Add(system);

    /// <summary>Runs one whole frame that covers the given seconds of real time.</summary>
    /// <param name="draws">False for a frame that nobody sees.</param>
    public void Step(double seconds = 1.0 / 60, bool draws = true)
    {
        MainThread.Enter();
        Guard(readInput, "reading input");
        Clock.Advance(seconds);
        Run(FramePhase.Input);

        RunFixedSteps();
        Run(FramePhase.Physics);
        Run(FramePhase.PointerEvents);

        Components.StartNew();
        Components.RunFrame();
        MainThread.RunPosted();
        Waits.Frame.Run(Clock);
        Routines.Run();

        Run(FramePhase.Animation);
        Components.RunLateFrame();
        Run(FramePhase.Layout);
        if (draws) Draw();

        Waits.EndOfFrame.Run(Clock);
        Routines.RunEndOfFrame();
        Graveyard.Empty();
        Input.EndFrame();
    }

    /// <summary>Shows how frames have ended that were not drawn.</summary>
    public void Draw() => Run(FramePhase.Draw);

    /// <summary>Steps until the condition holds; gives up after the given seconds of the loop's own clock.</summary>
    /// <param name="realTime">Set it while the run waits for a socket, a file or another thread: the clock then goes no faster than real time.</param>
    public bool RunUntil(Func<bool> condition, double limit = 60, double step = 1.0 / 60, bool realTime = false)
    {
        var end = Clock.RealNow + limit;
        while (!condition())
        {
            if (Clock.RealNow > end) return false;
            Step(step);
            if (realTime) Thread.Sleep(TimeSpan.FromSeconds(step));
        }
        return true;
    }

    /// <summary>Steps until the task has ended and hands on its failure.</summary>
    public void Run(Task task, double limit = 60, bool realTime = false)
    {
        if (!RunUntil(() => task.IsCompleted, limit, realTime: realTime)) throw new TimeoutException($"The task did not end within {limit} s of game time.");
        task.GetAwaiter().GetResult();
    }

    public T Run<T>(Task<T> task, double limit = 60, bool realTime = false)
    {
        Run((Task)task, limit, realTime);
        return task.Result;
    }

    public void RaiseFocus(bool focused) => Tell(c => c.OnAppFocus(focused));

    /// <summary>Pause, quit, destruction of everything: once.</summary>
    public void ShutDown()
    {
        if (shutDown) return;
        MainThread.Enter();
        Tell(static c => c.OnAppPause(true));
        Tell(static c => c.OnAppQuit());
        Quitting.RaiseGuarded(this);
        MainThread.RunPosted();
        shutDown = true;
        Scenes.DestroyAll();
        Graveyard.Empty();
    }

    public void Dispose()
    {
        ShutDown();
        Assets.Dispose();
        SynchronizationContext.SetSynchronizationContext(formerContext);
        if (current == this) current = former;
    }

    private void RunFixedSteps()
    {
        fixedTime += Clock.Delta;
        while (fixedTime >= Clock.FixedStep)
        {
            fixedTime -= Clock.FixedStep;
            Components.RunFixedStep();
        }
    }

    private void Run(FramePhase phase)
    {
        var list = systems[(int)phase];
        for (var i = 0; i < list.Count; i++)
        {
            try
            {
                list[i].Run();
            }
            catch (Exception e)
            {
                Log.Exception(e, list[i].GetType().Name);
            }
        }
    }

    private void Tell(Action<Component> callback)
    {
        foreach (var component in Components.Active.ToArray()) Lifecycle.Guard(component, callback);
    }

    private static void Guard(Action action, string what)
    {
        try
        {
            action();
        }
        catch (Exception e)
        {
            Log.Exception(e, what);
        }
    }
}
