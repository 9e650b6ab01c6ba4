using Engine.Hosting;
using Engine.Interface;

namespace Tests.Flights;

/// <summary>Keyboard and mouse. What is done with them is written down as a script that can be replayed.</summary>
sealed class Desk(HeadlessHost host)
{
    readonly HashSet<Key> held = [];
    readonly List<string> script = [];
    int pictures;

    /// <summary>Raised with the name of each moment that is worth a picture.</summary>
    public event Action<string>? Pictured;

    public IReadOnlyList<string> Script => script;

    /// <summary>Whether a key or the mouse button is down.</summary>
    public bool IsTouched => held.Count > 0 || Input.Pointer.IsDown;

    /// <summary>Keeps exactly these keys down.</summary>
    public void Hold(params Key[] keys)
    {
        foreach (var key in held.Except(keys).Order().ToList())
        {
            held.Remove(key);
            host.Feed.KeyUp(key);
            Write($"up {key}");
        }
        foreach (var key in keys.Where(held.Add))
        {
            host.Feed.KeyDown(key);
            Write($"down {key}");
        }
    }

    public void Tap(Key key)
    {
        Hold(key);
        host.Step(4);
        Hold();
        host.Step();
    }

    /// <summary>Moves the mouse by whole pixels.</summary>
    public void Look(Vector2 pixels)
    {
        pixels = Vector2.Round(pixels);
        if (pixels == Vector2.Zero) return;
        host.Feed.Look(pixels);
        Write($"look {pixels.X} {pixels.Y}");
    }

    public void Click(Element element) => Click(Vector2.Round(element.ScreenCenter));

    public void Click(Vector2? pixel = null)
    {
        Write($"click {pixel?.X} {pixel?.Y}".TrimEnd());
        host.Click(pixel);
    }

    /// <summary>Turns the wheel over an element. A script has no word for that, so it cannot be replayed.</summary>
    public void Scroll(Element over, float notches)
    {
        host.Feed.MovePointer(over.ScreenCenter);
        host.Feed.Scroll(notches);
        host.Step(15);
    }

    /// <summary>Asks the replay for a picture of this moment.</summary>
    public void Picture(string moment)
    {
        Write($"shot {++pictures:000}-{FileName(moment)}.png");
        Pictured?.Invoke(moment);
    }

    public static string FileName(string text) =>
        string.Concat(text.Select(letter => char.IsLetterOrDigit(letter) ? char.ToLower(letter) : '-'));

    void Write(string deed) => script.Add($"{(double)Clock.Frame / HeadlessHost.FramesPerSecond:0.000} {deed}");
}
