namespace Engine.Desktop;

/// <summary>
/// Hears the left mouse button as the system tells of it. The library only knows its state once a frame, and so misses
/// a tap on a touchpad, or any click that begins and ends within one slow frame.
/// </summary>
abstract class ButtonListener : IDisposable
{
    /// <summary>True for each press and false for each release, oldest first.</summary>
    public Queue<bool> Changes { get; } = new();

    /// <summary>Needs an open window. Null where the system tells nobody, which is so on macOS.</summary>
    public static ButtonListener? Listen() =>
        OperatingSystem.IsWindows() ? new WindowsButton() : OperatingSystem.IsLinux() ? X11Button.OfWindow() : null;

    public abstract void Dispose();
}
