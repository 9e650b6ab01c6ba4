using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>The button as the X server tells of it.</summary>
sealed class X11Button : ButtonListener
{
    public const string Xlib = "libX11.so.6";

    const string Glx = "libGL.so.1";
    const int ButtonPress = 4, ButtonRelease = 5, LeftButton = 1;

    /// <summary>Where the protocol's event has the button, and its place in the window.</summary>
    const int Detail = 1, EventX = 24, EventY = 26;

    readonly Scope hooks = new();

    X11Button(nint display)
    {
        Hook(display, ButtonPress);
        Hook(display, ButtonRelease);
    }

    delegate int Translation(nint display, nint translated, nint wire);

    /// <summary>Null where the open window is not an X window.</summary>
    public static X11Button? OfWindow() => CurrentDisplay() is not 0 and var display ? new X11Button(display) : null;

    /// <summary>The connection of the open window to the X server; 0 if it has none.</summary>
    public static nint CurrentDisplay() =>
        OperatingSystem.IsLinux() && NativeLibrary.TryLoad(Glx, out _) ? glXGetCurrentDisplay() : 0;

    public override void Dispose() => hooks.Dispose();

    void Hook(nint display, int kind)
    {
        Translation? usual = null;
        Translation listening = (from, translated, wire) =>
        {
            if (Marshal.ReadByte(wire, Detail) == LeftButton)
                Changes.Enqueue((kind == ButtonPress, new(Marshal.ReadInt16(wire, EventX), Marshal.ReadInt16(wire, EventY))));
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
