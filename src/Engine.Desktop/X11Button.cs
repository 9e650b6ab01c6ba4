using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>
/// Hears the left mouse button as the X server tells of it. The library only knows its state once a frame, and so
/// misses a tap on a touchpad, or any click that begins and ends within one slow frame.
/// </summary>
sealed class X11Button : IDisposable
{
    const string Xlib = "libX11.so.6", Glx = "libGL.so.1";
    const int ButtonPress = 4, ButtonRelease = 5, LeftButton = 1;

    readonly Scope hooks = new();

    X11Button(nint display)
    {
        Hook(display, ButtonPress);
        Hook(display, ButtonRelease);
    }

    delegate int Translation(nint display, nint translated, nint wire);

    /// <summary>True for each press and false for each release, oldest first.</summary>
    public Queue<bool> Changes { get; } = new();

    /// <summary>Needs an open window. Null where that is not an X window.</summary>
    public static X11Button? Listen() =>
        OperatingSystem.IsLinux() && NativeLibrary.TryLoad(Glx, out _)
            && glXGetCurrentDisplay() is not 0 and var display
            ? new X11Button(display)
            : null;

    public void Dispose() => hooks.Dispose();

    void Hook(nint display, int kind)
    {
        Translation? usual = null;
        Translation listening = (from, translated, wire) =>
        {
            if (Marshal.ReadByte(wire, 1) == LeftButton) Changes.Enqueue(kind == ButtonPress);
            return usual!(from, translated, wire);
        };
        var former = XESetWireToEvent(display, kind, Marshal.GetFunctionPointerForDelegate(listening));
        usual = Marshal.GetDelegateForFunctionPointer<Translation>(former);
        hooks.Add(() =>
        {
            XESetWireToEvent(display, kind, former);
            GC.KeepAlive(listening);
        });
    }

    [DllImport(Glx)]
    static extern nint glXGetCurrentDisplay();

    [DllImport(Xlib)]
    static extern nint XESetWireToEvent(nint display, int kind, nint translation);
}
