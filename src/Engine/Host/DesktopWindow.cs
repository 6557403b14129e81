using System.Diagnostics;
using System.Numerics;
using Raylib_cs;

namespace Engine;

/// <summary>The game's window: frames, pointer, clipboard and browser.</summary>
public sealed class DesktopWindow : IHost, IDisposable
{
    private const int SmallestWidth = 270, SmallestHeight = 480;

    /// <summary>A game starts in many steps that take frames and show nothing new.</summary>
    private const double StartInSeconds = 2;

    private readonly List<(string File, TaskCompletionSource Done)> screenshots = [];
    private readonly Clicks? clicks;
    private WakefulScreen? wakefulScreen;
    private bool focused = true, isHandShown, isClosed;
    private (string Address, double Time) lastPage = ("", double.NegativeInfinity);

    /// <param name="width">Pixels; 0 for a portrait window that fills nine tenths of the monitor's height.</param>
    /// <param name="smoothEdges">Smooths the edges of 3D bodies; without an answer, where a graphics card makes it cheap.</param>
    public DesktopWindow(string title, int width = 0, int height = 0, bool? smoothEdges = null)
    {
        // Reading the typeface and the first drawing takes as long as opening the window.
        Task.Run(PictureBaker.WarmUp).Forget();
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        // It shows itself with its first picture.
        var flags = ConfigFlags.ResizableWindow | ConfigFlags.VSyncHint | ConfigFlags.AlwaysRunWindow | ConfigFlags.HiddenWindow;
        Raylib.SetConfigFlags(smoothEdges ?? HasGraphicsCard() ? flags | ConfigFlags.Msaa4xHint : flags);
        Raylib.InitWindow(width > 0 ? width : SmallestWidth, height > 0 ? height : SmallestHeight, title);
        if (!Raylib.IsWindowReady()) throw new InvalidOperationException("No window could be opened: is there a screen, and does its driver know OpenGL 3.3?");
        if (width <= 0 || height <= 0) FillMonitor();
        Raylib.SetWindowMinSize(SmallestWidth, SmallestHeight);
        // An unseen picture: the driver takes up the new size with it.
        Raylib.EndDrawing();
        // Escape is the game's back key.
        Raylib.SetExitKey(KeyboardKey.Null);
        Pace.ShortestFrame = 1.0 / (RefreshRate + 1);
        Gpu.Open();
        clicks = Clicks.Open();
        WindowSize = (Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
    }

    /// <summary>False when there is no screen to open a window on.</summary>
    public static bool CanOpen => !OperatingSystem.IsLinux() || XScreen.Answers();

    public (int Width, int Height) WindowSize { get; private set; }

    public (int Width, int Height) ScreenSize => (Raylib.GetMonitorWidth(Raylib.GetCurrentMonitor()), Raylib.GetMonitorHeight(Raylib.GetCurrentMonitor()));

    internal FramePace Pace { get; } = new();

    public int RefreshRate => Raylib.GetMonitorRefreshRate(Raylib.GetCurrentMonitor()) is > 0 and var rate ? rate : 60;

    private static bool IsButtonDown => Raylib.IsMouseButtonDown(MouseButton.Left);

    public string Clipboard
    {
        get => Raylib.GetClipboardText_() ?? "";
        set => Raylib.SetClipboardText(value);
    }

    /// <summary>Steps the loop until the player closes the window or the game quits.</summary>
    public void Run(GameLoop loop)
    {
        using var speakers = AudioDevice.Open(loop.Audio);
        // A frame that is not shown asks for the first pictures, so that the player never sees a half empty screen.
        loop.Step(0);
        // What the game reads meanwhile takes no time from those that the player sees.
        PictureBaker.Current.Finish(seconds: 1, meanwhile: () => loop.Step(0, draws: false));
        // What it took until here belongs to no frame.
        Pace.TakeSeconds();
        while (!App.QuitRequested && !isClosed)
        {
            if (loop.Clock.RealNow < StartInSeconds) StepQuickly(loop);
            else Step(loop, Pace.TakeSeconds());
        }
        loop.ShutDown();
    }

    /// <summary>One frame, shown in the window.</summary>
    public void Step(GameLoop loop, double seconds)
    {
        loop.Step(seconds);
        Show(loop);
    }

    public void Sample(Input input)
    {
        WindowSize = Raylib.IsWindowMinimized() ? default : (Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
        var scale = Raylib.GetScreenWidth() is > 0 and var width && WindowSize.Width > 0 ? (float)WindowSize.Width / width : 1;
        var (place, isDown) = (Raylib.GetMousePosition(), IsButtonDown);
        // When another window takes the focus, the library lets go of a held button: nobody has clicked there.
        var isTakenAway = focused && !Raylib.IsWindowFocused() && input.PointerHeld && !isDown;
        if (clicks?.Take(input.PointerHeld, isDown) is { } click) (place, isDown, isTakenAway) = (click.Place - Raylib.GetWindowPosition(), click.IsDown, false);
        input.SetPointer(isTakenAway ? Input.Nowhere : place * scale, isDown);
        var wheel = clicks?.TakeWheel() ?? Raylib.GetMouseWheelMoveV();
        (input.Wheel, input.SideWheel) = (wheel.Y, wheel.X);
        Keyboard.Sample(input);
    }

    public void Minimise() => Raylib.MinimizeWindow();

    public void ShowHand(bool active)
    {
        if (active != isHandShown) Raylib.SetMouseCursor((isHandShown = active) ? MouseCursor.PointingHand : MouseCursor.Default);
    }

    public void KeepScreenOn() => wakefulScreen ??= new WakefulScreen();

    /// <summary>Only web addresses: anything else would start whatever program the system has for it.</summary>
    public bool OpenInBrowser(string address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri) || (uri.Scheme != Uri.UriSchemeHttps && uri.Scheme != Uri.UriSchemeHttp))
        {
            Log.Warning($"\"{address}\" is no web address and was not opened.");
            return true;
        }
        // A double click opens one page.
        if (address == lastPage.Address && Time.RealNow - lastPage.Time < EventSystem.DoubleClickSeconds) return true;
        lastPage = (address, Time.RealNow);
        try
        {
            using var _ = Process.Start(new ProcessStartInfo(uri.AbsoluteUri) { UseShellExecute = true });
            return true;
        }
        catch (Exception e) when (e is System.ComponentModel.Win32Exception or FileNotFoundException)
        {
            Log.Warning($"No browser opened {uri.AbsoluteUri}: {e.Message}");
            return false;
        }
    }

    /// <summary>What task bars and window lists show.</summary>
    public async Task SetIconAsync(Picture picture)
    {
        using var painted = await Task.Run(() => picture.Paint(64 / picture.Size.X));
        SetIcon(painted);
    }

    /// <summary>Saves the next frame as a PNG file.</summary>
    public Task SaveScreenshotAsync(string file)
    {
        var done = new TaskCompletionSource();
        screenshots.Add((file, done));
        return done.Task;
    }

    public void Dispose()
    {
        clicks?.Dispose();
        wakefulScreen?.Dispose();
        Gpu.Close();
        Raylib.CloseWindow();
    }

    /// <summary>Without one the processor draws, and on Linux this can be told beforehand.</summary>
    private static bool HasGraphicsCard() =>
        !OperatingSystem.IsLinux() || (Directory.Exists("/dev/dri") && Environment.GetEnvironmentVariable("LIBGL_ALWAYS_SOFTWARE") is null or "0");

    private static void FillMonitor()
    {
        var monitor = Raylib.GetCurrentMonitor();
        var (width, height) = (Raylib.GetMonitorWidth(monitor), Raylib.GetMonitorHeight(monitor));
        // In whole steps of its shape: no line of the window stays without a picture.
        var step = (int)MathF.Min(height * 0.9f / 16, width * 0.95f / 9);
        var (own, ownHeight) = (step * 9, step * 16);
        if (own < SmallestWidth) return;
        Raylib.SetWindowSize(own, ownHeight);
        var corner = Raylib.GetMonitorPosition(monitor);
        // Above the middle: a taskbar, which Windows shows over the window's lower end, is higher than a title.
        Raylib.SetWindowPosition((int)corner.X + (width - own) / 2, (int)corner.Y + (height - ownHeight) * 2 / 5);
    }

    /// <summary>As many frames as fit in the time for which the monitor shows a picture. How they end is shown.</summary>
    private void StepQuickly(GameLoop loop)
    {
        loop.Step(Pace.TakeSeconds(), draws: false);
        while (!Pace.IsTimeToDraw)
        {
            // Other threads read and paint what the frames wait for.
            Thread.Yield();
            ReadDevices();
            // Windows open only when their pictures are there.
            PictureBaker.Current.Upload();
            loop.Step(Pace.TakeSeconds(), draws: false);
        }
        Pace.Draw(loop);
        Show(loop);
    }

    private void Show(GameLoop loop)
    {
        if (focused != Raylib.IsWindowFocused()) loop.RaiseFocus(focused = !focused);
        TakeScreenshots();
        var isFirst = Raylib.IsWindowHidden();
        if (isFirst) Raylib.ClearWindowState(ConfigFlags.HiddenWindow);
        wakefulScreen?.Tell();
        EndFrame();
        if (isFirst) Log.Info($"First frame {(TimeProvider.System.GetLocalNow() - Process.GetCurrentProcess().StartTime).TotalSeconds:0.00} s after the start.");
    }

    /// <summary>Shows the picture and reads the devices. The library's own end of a frame would also save pictures when F12 is pressed.</summary>
    private void EndFrame()
    {
        Rlgl.DrawRenderBatchActive();
        Raylib.SwapScreenBuffer();
        Pace.EndFrame();
        ReadDevices();
    }

    /// <summary>The library tells only once that the player has closed the window.</summary>
    private void ReadDevices()
    {
        Raylib.PollInputEvents();
        clicks?.Listen();
        isClosed |= Raylib.WindowShouldClose();
    }

    private static unsafe void SetIcon(SkiaSharp.SKBitmap painted)
    {
        using var icon = new SkiaSharp.SKBitmap(painted.Info.WithAlphaType(SkiaSharp.SKAlphaType.Unpremul));
        painted.PeekPixels().ReadPixels(icon.Info, icon.GetPixels(), icon.RowBytes);
        Raylib.SetWindowIcon(new Raylib_cs.Image { Data = (void*)icon.GetPixels(), Width = icon.Width, Height = icon.Height, Mipmaps = 1, Format = PixelFormat.UncompressedR8G8B8A8 });
    }

    private void TakeScreenshots()
    {
        if (screenshots.Count == 0) return;
        var (width, height) = WindowSize;
        using var picture = ReadWindow(width, height);
        foreach (var (file, done) in screenshots.ToArray())
        {
            try
            {
                using var stream = File.Create(file);
                picture.Encode(stream, SkiaSharp.SKEncodedImageFormat.Png, 100);
                done.SetResult();
            }
            catch (Exception e)
            {
                done.SetException(e);
            }
        }
        screenshots.Clear();
    }

    private static unsafe SkiaSharp.SKBitmap ReadWindow(int width, int height)
    {
        var bitmap = new SkiaSharp.SKBitmap(width, height, SkiaSharp.SKColorType.Rgba8888, SkiaSharp.SKAlphaType.Opaque);
        var pixels = Rlgl.ReadScreenPixels(width, height);
        System.Buffer.MemoryCopy(pixels, (void*)bitmap.GetPixels(), bitmap.ByteCount, (long)width * height * 4);
        Raylib.MemFree(pixels);
        return bitmap;
    }
}
