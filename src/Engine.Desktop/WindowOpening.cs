using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine.Desktop;

/// <summary>Opens the window at a size that suits the screen, or says why it cannot.</summary>
static unsafe class WindowOpening
{
    /// <summary>The most of the screen that a new window takes; title and task bar need the rest.</summary>
    const float ShareOfScreen = 0.86f;

    static readonly Vector2 UsualSize = new(1280, 720), LeastSize = new(960, 540);

    /// <summary>What GLFW says for: no screen, no OpenGL, not that version, no fitting pixel format.</summary>
    static readonly string[] FatalErrors = ["Failed to initialize", "Error: 65542", "Error: 65543", "Error: 65545"];

    static string NoWindow => OperatingSystem.IsLinux() && Environment.GetEnvironmentVariable("DISPLAY") is null or ""
        ? "There's no X11 screen to open a window on; Wayland needs XWayland for it."
        : "No window with OpenGL 3.3 could be opened.";

    public static void Open(string title)
    {
        Raylib.SetTraceLogCallback(&OnLog);
        Raylib.InitWindow((int)UsualSize.X, (int)UsualSize.Y, title);
        Raylib.SetTraceLogCallback(null);
        if (!Raylib.IsWindowReady()) throw new PlatformNotSupportedException(NoWindow);
    }

    /// <summary>
    /// Grows with the system's display scale, shrinks to fit a small screen, and moves to its middle.
    /// </summary>
    public static void FitToScreen()
    {
        var monitor = Raylib.GetCurrentMonitor();
        var screen = new Vector2(Raylib.GetMonitorWidth(monitor), Raylib.GetMonitorHeight(monitor));
        var room = screen * ShareOfScreen / UsualSize;

        // On macOS sizes are in points, which hold the scale already.
        var wanted = OperatingSystem.IsMacOS() ? 1 : Math.Max(1, Raylib.GetWindowScaleDPI().X);
        var size = Vector2.Max(LeastSize, UsualSize * Math.Min(wanted, Math.Min(room.X, room.Y)));
        var corner = Raylib.GetMonitorPosition(monitor) + Vector2.Max(Vector2.Zero, screen - size) / 2;
        Raylib.SetWindowMinSize((int)LeastSize.X, (int)LeastSize.Y);
        Raylib.SetWindowSize((int)size.X, (int)size.Y);
        Raylib.SetWindowPosition((int)corner.X, (int)corner.Y);
    }

    public static void SetIcon(string file)
    {
        var icon = Raylib.LoadImage(file);
        Raylib.SetWindowIcon(icon);
        Raylib.UnloadImage(icon);
    }

    // When no context can be made, the library goes on without a window and crashes. Its warning comes just before
    // that, and no exception can leave a native call, so the program has to end here.
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void OnLog(int level, sbyte* format, sbyte* arguments)
    {
        var message = Logging.GetLogMessage((IntPtr)format, (IntPtr)arguments);
        if (!Array.Exists(FatalErrors, message.Contains)) return;
        LastWords.Say(NoWindow);
        Environment.Exit(2);
    }
}
