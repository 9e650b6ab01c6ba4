using System.Diagnostics;
using Engine.Desktop.Interface;
using Engine.Desktop.Picture;
using Engine.Hosting;
using Engine.Interface;
using Raylib_cs;

namespace Engine.Desktop;

/// <summary>The window, and the drawing of the current world into it.</summary>
public sealed class GameWindow : IDisposable
{
    const int FramesBetweenLooksAtTheScreen = 100;

    readonly Measures? measures;
    int frames;

    /// <summary>The world that has been told about the graphics card. A window may be older than its world.</summary>
    World? described;

    /// <param name="title">What the window is called.</param>
    /// <param name="isPlayed">
    /// False for a window that only takes pictures: it may have any size and never waits.
    /// </param>
    /// <param name="measures">Gets the time of every drawing.</param>
    /// <exception cref="PlatformNotSupportedException">No window could be opened.</exception>
    public GameWindow(string title, bool isPlayed, Measures? measures = null)
    {
        this.measures = measures;
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        // Elsewhere a window is measured in real pixels, and the library's scaling only misplaces the pointer.
        var isInPoints = isPlayed && OperatingSystem.IsMacOS();
        Raylib.SetConfigFlags(ConfigFlags.ResizableWindow | ConfigFlags.AlwaysRunWindow
            | (isInPoints ? ConfigFlags.HighDpiWindow : 0)
            | (isPlayed && measures is null ? ConfigFlags.VSyncHint : 0));
        WindowOpening.Open(title);
        Raylib.SetExitKey(KeyboardKey.Null);
        if (!isPlayed) return;

        WindowOpening.FitToScreen();
        if (!OperatingSystem.IsMacOS() && World.Current.Options.Content.Locate("images/icon.png") is { } icon)
            WindowOpening.SetIcon(icon);
    }

    /// <summary>In real pixels, also on a high-density screen.</summary>
    public static Vector2 Size => new(Raylib.GetRenderWidth(), Raylib.GetRenderHeight());

    /// <summary>How often its screen refreshes in a second; 0 while nobody knows.</summary>
    public int RefreshRate { get; private set; }

    /// <summary>Draws a frame of play, at whatever quality keeps it quick.</summary>
    /// <param name="beforeShowing">Called when the picture is done. A window that measures skips it.</param>
    public void Draw(Action beforeShowing)
    {
        // The window may have moved to another screen, but asking for it takes a while.
        if (frames++ % FramesBetweenLooksAtTheScreen == 0)
            RefreshRate = Raylib.GetMonitorRefreshRate(Raylib.GetCurrentMonitor());
        DrawFrame(null, measures is null ? beforeShowing : null);
    }

    /// <summary>Draws the present frame at full quality and at the world's screen size into a PNG file.</summary>
    public void TakePicture(string file)
    {
        Resize(World.Current.ScreenSize);
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
        DrawFrame(file);
    }

    /// <summary>Times frames with nothing in them, and with the last one's bare triangles, beside the game's.</summary>
    public void MeasureYardsticks()
    {
        if (measures is null) return;
        for (var i = 0; i < 20; i++)
        {
            var start = Stopwatch.GetTimestamp();
            Show(() => Raylib.ClearBackground(Raylib_cs.Color.Black));
            measures.DrawnEmpty(Stopwatch.GetElapsedTime(start));
        }

        // In turns, so that both meet the same machine.
        measures.BareRatio = MiddleOfFive(
            () => WorkOf(() => DrawWorld(isAskedFor: false)) / WorkOf(World.Local<WorldRenderer>().DrawBare));
    }

    /// <summary>Draws the present moment as in play, and tells the processor time of a frame on all threads.</summary>
    public TimeSpan MeasureWork()
    {
        WorkOf(() => DrawWorld(isAskedFor: false)); // Shaders and meshes come first.
        return TimeSpan.FromMilliseconds(MiddleOfFive(() => WorkOf(() => DrawWorld(isAskedFor: false))));
    }

    public void Dispose() => Raylib.CloseWindow();

    /// <summary>Draws everything, and counts it.</summary>
    /// <param name="isAskedFor">
    /// Whether it is for a picture, which gets full quality and waits for every upload.
    /// </param>
    FrameCounts DrawWorld(bool isAskedFor)
    {
        if (World.Current != described) GraphicsCard.Describe(Engine.Picture.GraphicsFacts.Current);
        described = World.Current;
        var renderer = World.Local<WorldRenderer>();
        var screens = World.Local<InterfaceSystem>().Paint();
        renderer.Draw(isAskedFor, isCovered: screens.Backdrop is not null);
        var interfaceCalls = World.Local<InterfaceRenderer>().Draw(screens);
        return renderer.Counts with { Calls = renderer.Counts.Calls + interfaceCalls };
    }

    void DrawFrame(string? pictureFile, Action? beforeShowing = null)
    {
        var (start, allocated) = (Stopwatch.GetTimestamp(), GC.GetAllocatedBytesForCurrentThread());
        BeginFrame();
        var counts = DrawWorld(isAskedFor: pictureFile is not null);
        var picture = pictureFile is null ? default : ReadBack();
        Gl.Flush(); // So the card is at work while we wait.
        beforeShowing?.Invoke();
        Raylib.EndDrawing();
        measures?.Drawn(Stopwatch.GetElapsedTime(start), GC.GetAllocatedBytesForCurrentThread() - allocated, counts);
        if (pictureFile is null) return;
        bool isWritten = Raylib.ExportImage(picture, pictureFile);
        Raylib.UnloadImage(picture);
        if (!isWritten) throw new IOException("its name must end in .png, and its folder must be writable.");
    }

    static double MiddleOfFive(Func<double> measure) =>
        Enumerable.Range(0, 5).Select(_ => measure()).Order().ElementAt(2);

    /// <summary>
    /// Milliseconds of processor time that a frame takes, on all threads: by the clock, idle cores would flatter it.
    /// </summary>
    static double WorkOf(Action draw)
    {
        const int Frames = 4; // A driver may finish one in the next.
        var before = Environment.CpuUsage.TotalTime;
        for (var i = 0; i < Frames; i++) Show(draw);
        return (Environment.CpuUsage.TotalTime - before).TotalMilliseconds / Frames;
    }

    static void Show(Action draw)
    {
        BeginFrame();
        draw();
        Raylib.EndDrawing();
    }

    static void BeginFrame()
    {
        Raylib.BeginDrawing();
        Rlgl.LoadIdentity(); // Undoes the library's scaling for dense screens: we draw in real pixels.
    }

    static unsafe Raylib_cs.Image ReadBack()
    {
        Rlgl.DrawRenderBatchActive();
        var (width, height) = ((int)Size.X, (int)Size.Y);
        return new Raylib_cs.Image
        {
            Data = Rlgl.ReadScreenPixels(width, height),
            Width = width,
            Height = height,
            Mipmaps = 1,
            Format = PixelFormat.UncompressedR8G8B8A8,
        };
    }

    /// <summary>The window system answers in its own time, and the frame buffer follows a swap later.</summary>
    static void Resize(Vector2 size)
    {
        if (size == Size) return;
        Raylib.SetWindowPosition(0, 0);
        Raylib.SetWindowSize((int)size.X, (int)size.Y);
        for (int tries = 0, settled = 0; tries < 100 && settled < 2; tries++)
        {
            BeginFrame();
            Raylib.ClearBackground(Raylib_cs.Color.Black);
            Raylib.EndDrawing();
            if (size == Size) settled++;
            else Thread.Sleep(10);
        }
    }
}
