using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>
/// Finds out what is printed on the player's letter keys. The game goes by a key's place, and where a QWERTY keyboard
/// has W, a French one has Z.
/// </summary>
static unsafe partial class KeyLabels
{
    /// <summary>The letter keys, by the numbers that a keyboard gives to their places.</summary>
    static readonly (int First, string Letters)[] Rows =
        [(0x10, "QWERTYUIOP"), (0x1E, "ASDFGHJKL"), (0x2C, "ZXCVBNM")];

    /// <summary>Needs an open window. Keys are missing whose label is not Latin: they bear the usual letter too.</summary>
    public static Dictionary<Key, string> Read()
    {
        var labels = new Dictionary<Key, string>();
        foreach (var (first, letters) in Rows)
        {
            for (var i = 0; i < letters.Length; i++)
            {
                var label = OperatingSystem.IsWindows() ? ReadOnWindows(first + i) : ReadOnX11(first + i);
                if (label is > ' ' and <= 'ÿ') labels[Enum.Parse<Key>($"{letters[i]}")] = $"{char.ToUpperInvariant(label)}";
            }
        }
        return labels;
    }

    static char ReadOnWindows(int place)
    {
        const uint PlaceToKey = 3, LeavesDeadKeysAlone = 4;
        var layout = GetKeyboardLayout(thread: 0);
        var heldKeys = stackalloc byte[256];
        var text = stackalloc char[4];
        var key = MapVirtualKeyEx((uint)place, PlaceToKey, layout);
        return ToUnicodeEx(key, (uint)place, heldKeys, text, 4, LeavesDeadKeysAlone, layout) == 0 ? '\0' : text[0];
    }

    static char ReadOnX11(int place)
    {
        const int FirstPlace = 8, CoreKeyboard = 0x100;
        var display = X11Button.CurrentDisplay();
        if (display == 0) return '\0';
        var state = stackalloc byte[64]; // The first byte tells which of the player's layouts is in use.
        _ = XkbGetState(display, CoreKeyboard, state);
        var symbol = XkbKeycodeToKeysym(display, (byte)(place + FirstPlace), state[0], level: 0);
        return symbol <= char.MaxValue ? (char)symbol : '\0';
    }

    [LibraryImport("user32")]
    private static partial nint GetKeyboardLayout(uint thread);

    [LibraryImport("user32", EntryPoint = "MapVirtualKeyExW")]
    private static partial uint MapVirtualKeyEx(uint code, uint kind, nint layout);

    [LibraryImport("user32")]
    private static partial int ToUnicodeEx(
        uint key, uint place, byte* heldKeys, char* text, int room, uint flags, nint layout);

    [LibraryImport(X11Button.Xlib)]
    private static partial int XkbGetState(nint display, uint keyboard, byte* state);

    [LibraryImport(X11Button.Xlib)]
    private static partial nuint XkbKeycodeToKeysym(nint display, byte key, int layout, int level);
}
