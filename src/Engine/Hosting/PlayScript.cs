/*
 * Turns the lines of a script into actions on a Session, queued by the frame in which they are
 * due. The constructor reads them all through Read, which builds compound deeds such as "tap" and
 * "click" out of simpler ones and hands each to Add, directly or through Feed. Numbers and keys
 * are parsed at that point, so a slip shows before the run starts. Perform then takes out what is
 * due, and IsOver turns true with the last deed taken.
 */
using System.Globalization;
using Engine.Interface;

namespace Engine.Hosting;

/// <summary>What a player does, written down: one line for each deed, led by its second.</summary>
public sealed class PlayScript
{
    /// <summary>The lines a script may hold, for the program's help.</summary>
    public const string Help = """
          1.0 down W        1.5 up W          2.0 tap E         2.5 hold Q 0.8
          3.0 look 200 0    (pixels of the captured mouse; a third number spreads them over seconds)
          4.0 move 640 360  4.1 press         4.2 release       4.5 click [X Y]
          5.0 wheel -1      5.5 type Mira     6.0 size 1920 1080
          6.5 choose Popup/Yes                (clicks the element of that name)
          7.0 shot start.png                  # a comment
        """;

    /// <summary>Far above any script: a longer file is something else, and may have no end.</summary>
    const int MostLetters = 4_000_000;

    /// <summary>A day of play. A later second is a slip, and the run would hardly end.</summary>
    const float LatestSecond = 24 * 60 * 60;

    /// <summary>
    /// The number settles the order within a frame, because a PriorityQueue promises none for equal
    /// priorities.
    /// </summary>
    readonly PriorityQueue<Action<Session>, (int Frame, int Number)> deeds = new();

    /// <exception cref="FormatException">Names the first line that makes no sense.</exception>
    public PlayScript(IEnumerable<string> lines)
    {
        foreach (var (index, line) in lines.Index())
        {
            // Whatever follows a # is dropped, even in typed text. Blank lines leave no words and
            // are skipped.
            var words = line.Split('#')[0].Split([' ', '\t'], StringSplitOptions.RemoveEmptyEntries);
            try
            {
                if (words.Length > 0) Read(Frames(words[0]), words[1..]);
            }
            catch (Exception failure) when (failure is FormatException or ArgumentException)
            {
                // ArgumentException comes from Enum.Parse when no key has the name. The index
                // counts from 0, hence the 1 added.
                throw new FormatException($"line {index + 1} of the script makes no sense: {line}");
            }
        }
    }

    public bool IsOver => deeds.Count == 0;

    /// <summary>Reads a script from a file.</summary>
    /// <exception cref="FormatException">It is no script.</exception>
    public static PlayScript FromFile(string path)
    {
        using var reader = File.OpenText(path);
        var text = new char[MostLetters];
        // Reads no further than the array is long, so a file without end stops here too; a full
        // array counts as too long.
        var length = reader.ReadBlock(text);
        if (length == MostLetters) throw new FormatException($"'{path}' is too long for a script.");
        return new PlayScript(new string(text, 0, length).ReplaceLineEndings("\n").Split('\n'));
    }

    /// <summary>Does all that is due after a number of frames.</summary>
    internal void Perform(int frame, Session session)
    {
        while (deeds.TryPeek(out _, out var due) && due.Frame <= frame) deeds.Dequeue()(session);
    }

    void Read(int frame, string[] words)
    {
        switch (words)
        {
            case ["down", var key]: Feed(frame, KeyCalled(key), (feed, it) => feed.KeyDown(it)); break;
            case ["up", var key]: Feed(frame, KeyCalled(key), (feed, it) => feed.KeyUp(it)); break;
            // Down and up fall into the same frame, and their numbers keep them in that order.
            case ["tap", var key]: Read(frame, ["hold", key, "0"]); break;
            case ["hold", var key, var seconds]:
                Read(frame, ["down", key]);
                // "2.5 hold Q 0.8" presses in frame 150 and releases in frame 198.
                Read(frame + Frames(seconds), ["up", key]);
                break;
            case ["look", var x, var y]: Read(frame, ["look", x, y, "0"]); break;
            case ["look", var x, var y, var seconds]:
                // At least one frame, so that 0 seconds does not divide by zero. "3.0 look 200 0
                // 0.5" moves about 6.67 pixels in each of the frames 180 to 209.
                var frames = Math.Max(1, Frames(seconds));
                for (var i = 0; i < frames; i++) Feed(frame + i, Point(x, y) / frames, (feed, it) => feed.Look(it));
                break;
            case ["move", var x, var y]: Feed(frame, Point(x, y), (feed, it) => feed.MovePointer(it)); break;
            case ["press"]: Add(frame, session => session.Feed.PointerDown()); break;
            case ["release"]: Add(frame, session => session.Feed.PointerUp()); break;
            // Without a place the pointer stays where it is. Any count of words but two fails in
            // "move".
            case ["click", .. var place]:
                if (place.Length > 0) Read(frame, ["move", .. place]);
                Read(frame, ["press"]);
                Read(frame + 1, ["release"]);
                break;
            case ["choose", _, ..]:
                var path = string.Join(' ', words[1..]);
                // The element is looked up when the deed is performed, not when the script is
                // read, as it may not be on the screen until then. The move is queued ahead of the
                // press in the same frame.
                Add(frame, session => session.Feed.MovePointer(ScreenDriver.PixelOf(path)));
                Read(frame, ["click"]);
                break;
            case ["wheel", var notches]: Feed(frame, Number(notches), (feed, it) => feed.Scroll(it)); break;
            // Words are joined by single spaces, so wider gaps in the line are lost.
            case ["type", .. var text]: Feed(frame, string.Join(' ', text), (feed, it) => feed.Type(it)); break;
            case ["size", var width, var height]:
                var size = Point(width, height);
                Add(frame, session => session.World.ScreenSize = size);
                break;
            case ["shot", var file]: Add(frame, session => session.AskForPicture(file)); break;
            default: throw new FormatException();
        }
    }

    void Feed<T>(int frame, T what, Action<InputFeed, T> deed) => Add(frame, session => deed(session.Feed, what));

    /// <summary>
    /// Nothing is taken out while the script is read, so the count grows with each deed and serves
    /// as its number.
    /// </summary>
    void Add(int frame, Action<Session> deed) => deeds.Enqueue(deed, (frame, deeds.Count));

    /// <summary>
    /// Enum.Parse would also accept bare numbers and lists with commas; the check on the letters
    /// keeps both out.
    /// </summary>
    static Key KeyCalled(string name) => name.All(char.IsAsciiLetterOrDigit) && char.IsLetter(name[0])
        ? Enum.Parse<Key>(name, ignoreCase: true)
        : throw new FormatException();

    /// <summary>
    /// The invariant culture makes "0.8" mean the same on every machine. Parsing lets "NaN" and
    /// "Infinity" through, so they are turned away here.
    /// </summary>
    static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture) is var number
        && float.IsFinite(number) ? number : throw new FormatException();

    static Vector2 Point(string x, string y) => new(Number(x), Number(y));

    /// <summary>
    /// Serves for moments and durations alike: 1.5 seconds become 90 frames.
    /// </summary>
    static int Frames(string seconds) => Number(seconds) is <= LatestSecond and var given
        ? Maths.RoundToInt(given * HeadlessHost.FramesPerSecond)
        : throw new FormatException();
}
