using System.Diagnostics;
using Raylib_cs;

namespace Engine.Desktop;

/// <summary>Passes the real keyboard and mouse on to a world, and captures the mouse when the world asks.</summary>
sealed class KeyboardAndMouse : IDisposable
{
    static readonly (KeyboardKey Real, Key Key)[] Keys =
    [
        .. Enum.GetValues<Key>().Where(key => key != Key.None)
            .SelectMany(key => RealKeys(key).Select(real => (real, key))),
    ];

    /// <summary>
    /// A window that is still on its way back from the task bar is refused the mouse, and nobody tells the library.
    /// </summary>
    static readonly TimeSpan WayBack = TimeSpan.FromSeconds(0.5);

    /// <summary>For so long after a change of the window's size the pointer may jump to its middle.</summary>
    static readonly TimeSpan Resizing = TimeSpan.FromSeconds(0.25);

    readonly InputFeed feed;
    readonly ButtonListener? button = ButtonListener.Listen();
    readonly Stopwatch sinceMinimised = Stopwatch.StartNew(), sinceResized = Stopwatch.StartNew();
    bool isCaptured, isHidden, isButtonDown;

    // Capturing moves the pointer, which must not turn the view.
    int pollsToIgnore;

    (int, int) size;

    // What the library last said of the pointer, and where that is: a click knows better.
    Vector2 told, place;

    /// <summary>Needs an open window.</summary>
    public KeyboardAndMouse(InputFeed feed)
    {
        this.feed = feed;
        feed.KeyLabels = KeyLabels.Read();
    }

    /// <summary>Call it after each time that the library has gathered input: the next one forgets it.</summary>
    public void Poll()
    {
        PollKeys();
        for (int typed; (typed = Raylib.GetCharPressed()) != 0;) feed.Type(char.ConvertFromUtf32(typed));
        feed.Scroll(Raylib.GetMouseWheelMove());
        PollMouse();
        PollButton();
    }

    public void Dispose() => button?.Dispose();

    void PollKeys()
    {
        // The queue also holds keys that went down and up again within one slow frame.
        for (int pressed; (pressed = Raylib.GetKeyPressed()) != 0;)
        {
            foreach (var (real, key) in Keys)
            {
                if ((int)real != pressed) continue;
                feed.KeyDown(key);
                if (!Raylib.IsKeyDown(real)) feed.KeyUp(key);
            }
        }
        foreach (var (real, key) in Keys)
        {
            if (Raylib.IsKeyReleased(real)) feed.KeyUp(key);
            else if (Raylib.IsKeyPressedRepeat(real) && Raylib.IsKeyDown(real)) feed.KeyDown(key);
        }
    }

    void PollMouse()
    {
        if (Raylib.IsWindowMinimized()) sinceMinimised.Restart();
        var now = (Raylib.GetScreenWidth(), Raylib.GetScreenHeight());
        if (now != size) sinceResized.Restart();
        size = now;
        Capture(Input.IsCaptured && sinceMinimised.Elapsed > WayBack);
        if (!isCaptured) PollPointer();
        else if (pollsToIgnore == 0 && sinceResized.Elapsed > Resizing) feed.Look(Raylib.GetMouseDelta());
        pollsToIgnore = Math.Max(0, pollsToIgnore - 1);
    }

    /// <summary>Takes the mouse away from the desktop, or gives it back.</summary>
    void Capture(bool shallCapture)
    {
        if (shallCapture == isCaptured) return;
        isCaptured = shallCapture;
        if (isCaptured) Raylib.DisableCursor();
        else Raylib.EnableCursor();
        (isHidden, pollsToIgnore) = (false, 4);
    }

    void PollPointer()
    {
        if (Input.HidesPointer != isHidden)
        {
            isHidden = Input.HidesPointer;
            if (isHidden) Raylib.HideCursor();
            else Raylib.ShowCursor();
        }

        // Freed, the pointer is in the middle; but the library still hears of the place where it was captured, and a
        // click would press what lies there.
        if (pollsToIgnore is 2 or 3)
            Raylib.SetMousePosition(Raylib.GetScreenWidth() / 2, Raylib.GetScreenHeight() / 2);
        if (told != Raylib.GetMousePosition()) told = place = Raylib.GetMousePosition();
        MovePointer();
    }

    void PollButton()
    {
        if (button is null) SetButton(Raylib.IsMouseButtonDown(MouseButton.Left));
        else while (button.Changes.TryDequeue(out var change))
        {
            // The library doesn't hear of a pointer that jumps back to where it was captured.
            place = change.Place ?? place;
            if (!isCaptured) MovePointer();
            SetButton(change.IsDown);
        }
    }

    void MovePointer() => feed.MovePointer(place * (GameWindow.Size.X / Math.Max(1, Raylib.GetScreenWidth())));

    void SetButton(bool isDown)
    {
        if (isDown == isButtonDown) return;
        isButtonDown = isDown;
        if (isButtonDown) feed.PointerDown();
        else feed.PointerUp();
    }

    static KeyboardKey[] RealKeys(Key key) => key switch
    {
        Key.Shift => [KeyboardKey.LeftShift, KeyboardKey.RightShift],
        Key.Control => [KeyboardKey.LeftControl, KeyboardKey.RightControl],
        Key.Alt => [KeyboardKey.LeftAlt, KeyboardKey.RightAlt],
        Key.Enter => [KeyboardKey.Enter, KeyboardKey.KpEnter],
        _ => [Enum.Parse<KeyboardKey>(key.ToString())],
    };
}
