namespace Engine;

[Flags]
enum KeyState : byte { Down = 1, Pressed = 2, Released = 4, Repeated = 8 }

/// <summary>
/// The one way in for a window, a script or a test. What is fed shows in <see cref="Input"/> next frame.
/// </summary>
public sealed class InputFeed
{
    readonly KeyState[] keys = new KeyState[Enum.GetValues<Key>().Length];
    readonly Queue<(Key Key, bool IsDown)> keyChanges = new();
    readonly Queue<bool> buttonChanges = new();
    readonly Pointer pointer = new(), idlePointer = new();
    Vector2 position, look;
    float wheel;
    string text = "";
    bool isMuted;

    /// <summary>What is printed on the player's keys, where that is not the key's own name.</summary>
    public IReadOnlyDictionary<Key, string> KeyLabels { get; set; } = new Dictionary<Key, string>();

    internal Pointer Pointer => isMuted ? idlePointer : pointer;
    internal Vector2 FrameLook { get; private set; }
    internal float FrameWheel { get; private set; }
    internal string FrameText { get; private set; } = "";
    internal bool WantsCapture { get; set; }
    internal bool IsCaptured { get; private set; }
    internal bool HidesPointer { get; set; }

    /// <summary>Presses a key; for one that is down already, repeats it.</summary>
    public void KeyDown(Key key) => keyChanges.Enqueue((key, true));

    public void KeyUp(Key key) => keyChanges.Enqueue((key, false));

    public void PointerDown() => buttonChanges.Enqueue(true);

    public void PointerUp() => buttonChanges.Enqueue(false);

    /// <summary>Puts the free pointer on a pixel.</summary>
    public void MovePointer(Vector2 pixel) => position = pixel;

    /// <summary>Moves the captured mouse by some pixels.</summary>
    public void Look(Vector2 pixels) => look += pixels;

    public void Scroll(float notches) => wheel += notches;

    public void Type(string characters) => text += characters;

    internal bool Has(Key key, KeyState state)
    {
        // Whoever saw a key go down must still see it come up.
        if (isMuted && key is not (>= Key.F1 and <= Key.F12)) state &= KeyState.Released;
        return (keys[(int)key] & state) != 0;
    }

    /// <summary>Hides the pointer and all but the function keys for the rest of this frame.</summary>
    internal void Mute() => (isMuted, idlePointer.Position, FrameWheel, FrameText) = (true, pointer.Position, 0, "");

    internal bool Take(Key key)
    {
        var wasPressed = Has(key, KeyState.Pressed);
        keys[(int)key] &= ~KeyState.Pressed;
        return wasPressed;
    }

    internal void BeginFrame()
    {
        isMuted = false;
        IsCaptured = WantsCapture && World.Current.HasFocus && !InputLocks.IsLocked(Controls.Pointer);
        (FrameLook, FrameWheel, FrameText) = (IsCaptured ? look : Vector2.Zero, wheel, text);
        (look, wheel, text) = (Vector2.Zero, 0, "");
        AdvanceKeys();
        AdvancePointer();
    }

    // A key changes at most once a frame, so that even the shortest tap is seen both down and up.
    void AdvanceKeys()
    {
        for (var i = 0; i < keys.Length; i++) keys[i] &= KeyState.Down;
        while (keyChanges.TryPeek(out var change) && !Has(change.Key, KeyState.Pressed | KeyState.Released))
        {
            keyChanges.Dequeue();
            keys[(int)change.Key] = (change.IsDown, Has(change.Key, KeyState.Down)) switch
            {
                (true, false) => KeyState.Down | KeyState.Pressed,
                (true, true) => KeyState.Down | KeyState.Repeated,
                (false, true) => KeyState.Released,
                (false, false) => 0,
            };
        }
    }

    void AdvancePointer()
    {
        var place = IsCaptured ? World.Current.ScreenSize / 2 : position;
        (Pointer.Delta, Pointer.Position) = (place - Pointer.Position, place);
        var isDown = buttonChanges.TryDequeue(out var change) ? change : Pointer.IsDown;
        Pointer.Phase = (isDown, Pointer.IsDown) switch
        {
            (true, false) => PointerPhase.Began,
            (true, true) => Pointer.Delta == Vector2.Zero ? PointerPhase.Held : PointerPhase.Moved,
            (false, true) => PointerPhase.Ended,
            (false, false) => PointerPhase.None,
        };
        if (Pointer.Phase == PointerPhase.Began)
            (Pointer.StartPosition, Pointer.StartTime, Pointer.IsTaken) = (place, Clock.UnscaledTime, false);
    }
}
