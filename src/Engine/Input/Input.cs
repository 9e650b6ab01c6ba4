namespace Engine;

/// <summary>What the player does in this frame.</summary>
public static class Input
{
    public static Pointer Pointer => Feed.Pointer;

    /// <summary>
    /// How far the captured mouse moved in this frame, in pixels, right and down; zero while it is free.
    /// </summary>
    public static Vector2 Look => Feed.FrameLook;

    /// <summary>Notches of the wheel in this frame; positive is away from the player.</summary>
    public static float Wheel => Feed.FrameWheel;

    public static string Typed => Feed.FrameText;

    /// <summary>Set by whoever looks with the mouse. A lock on <see cref="Controls.Pointer"/> overrules it.</summary>
    public static bool WantsCapture
    {
        get => Feed.WantsCapture;
        set => Feed.WantsCapture = value;
    }

    /// <summary>Whether the mouse is hidden and turns the view in this frame.</summary>
    public static bool IsCaptured => Feed.IsCaptured;

    /// <summary>Hides the pointer while it is free. It works all the same.</summary>
    public static bool HidesPointer
    {
        get => Feed.HidesPointer;
        set => Feed.HidesPointer = value;
    }

    /// <summary>What the player calls a key: the words that are printed on it.</summary>
    public static string LabelOf(Key key) => Feed.KeyLabels.GetValueOrDefault(key) ?? key.ToString();

    static InputFeed Feed => World.Current.InputFeed;

    public static bool IsDown(Key key) => Feed.Has(key, KeyState.Down);

    public static bool WasPressed(Key key) => Feed.Has(key, KeyState.Pressed);

    /// <summary>Pressed in this frame, or held long enough to repeat.</summary>
    public static bool WasPressedOrRepeated(Key key) => Feed.Has(key, KeyState.Pressed | KeyState.Repeated);

    public static bool WasReleased(Key key) => Feed.Has(key, KeyState.Released);

    /// <summary>As <see cref="WasPressed"/>, but nobody who asks later in the frame sees the press.</summary>
    public static bool Take(Key key) => Feed.Take(key);
}
