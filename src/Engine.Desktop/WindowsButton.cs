using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine.Desktop;

/// <summary>The button as the window's messages on Windows have it.</summary>
sealed unsafe partial class WindowsButton : ButtonListener
{
    const int ItsProcedure = -4;
    const uint FocusLost = 0x0008, ButtonPress = 0x0201, ButtonRelease = 0x0202;

    readonly nint window = (nint)Raylib.GetWindowHandle();

    /// <summary>The window knows no more than its address, so it has to be kept from the garbage collector.</summary>
    readonly Procedure listening;

    readonly nint usual;

    public WindowsButton()
    {
        listening = Hear;
        usual = SetWindowLongPtr(window, ItsProcedure, Marshal.GetFunctionPointerForDelegate(listening));
    }

    delegate nint Procedure(nint window, uint message, nint first, nint second);

    public override void Dispose() => SetWindowLongPtr(window, ItsProcedure, usual);

    nint Hear(nint window, uint message, nint first, nint second)
    {
        if (message is ButtonPress or ButtonRelease or FocusLost) Changes.Enqueue((message == ButtonPress, null));
        return CallWindowProc(usual, window, message, first, second);
    }

    [LibraryImport("user32", EntryPoint = "SetWindowLongPtrW")]
    private static partial nint SetWindowLongPtr(nint window, int what, nint value);

    [LibraryImport("user32", EntryPoint = "CallWindowProcW")]
    private static partial nint CallWindowProc(nint procedure, nint window, uint message, nint first, nint second);
}
