namespace Engine.Desktop;

/// <summary>
/// Hears the left mouse button as the system tells of it. The library only knows its state once a frame, and so misses
/// a tap on a touchpad, or any click that begins and ends within one slow frame.
/// </summary>
abstract class ButtonListener : IDisposable
{
    /// <summary>Each press and release, oldest first, and where in the window it was, if the system says so.</summary>
    public Queue<(bool IsDown, Vector2? Place)> Changes { get; } = new();

    /// <summary>Needs an open window. Null where the system tells nobody, which is so on macOS.</summary>
    public static ButtonListener? Listen() =>
        OperatingSystem.IsWindows() ? new WindowsButton() : OperatingSystem.IsLinux() ? X11Button.OfWindow() : null;

    public abstract void Dispose();
}
