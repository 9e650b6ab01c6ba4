/*
 * Turns the program's arguments into one record that Program.cs runs by. Read takes an option,
 * with its value if it has one, off the front, reads the rest by calling itself, and then sets its
 * own property on the result. So the leftmost of a repeated option wins: --seed 1 --seed 2 gives
 * 1. Bad input ends in an exception, also behind --help, since the rest is still read. Options
 * left out keep their property's default, and ConsentOrDefault settles the privacy answer from the
 * others.
 */
using System.Globalization;
using Engine.Hosting;
using Engine.Picture;
using Platform.Vendors;

namespace Sunmerra.App;

/// <summary>What the program was asked to do.</summary>
sealed record CommandLine
{
    /// <summary>How whoever reads this started the program: ./play runs it by way of the SDK.</summary>
    public static readonly string Program = Path.GetFileNameWithoutExtension(Environment.ProcessPath) switch
    {
        null or "dotnet" => "./play",
        var published => published,
    };

    /// <summary>
    /// Static fields are filled in textual order, so this must stay below Program, whose name it
    /// pads to 22 columns; above it, the name would be blank.
    /// </summary>
    public static readonly string Help = $"""
        {Program,-22} starts the game, which teaches its keys; F11 fills the screen

        For tests, pictures and measures:
          --data DIR           where saves and settings go
          --seed N             the same chance every time
          --headless           no window, as fast as possible
          --scene NAME         start there
          --consent ANSWER     ask, accept or refuse the privacy question, unless an answer is stored;
                               a script or a run without a window accepts, --scene in a window refuses
          --seconds N          quit after so much game time
          --script FILE        what a player does (below); drawn only for its pictures
          --shot FILE.png      a picture of the last frame
          --quality STEP       lowest, low, medium or high, also for pictures
          --measure            times, draw calls and memory as one line of JSON

        A script has one deed on each line, led by its second:
        {PlayScript.Help}
        """;

    public string DataFolder
    {
        // Without --data this is worked out at each call. DoNotVerify gives the path even if the
        // folder is missing; otherwise the answer would be empty and the result a relative path.
        // Run creates the folder.
        get => field ?? Path.Combine(
            Environment.GetFolderPath(
                Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify),
            GameSetup.Title);
        init;
    }

    /// <summary>
    /// The tick count differs from start to start. A --seed beyond int, such as 3000000000, throws
    /// OverflowException, which Program.cs reports like a FormatException.
    /// </summary>
    public int Seed { get; init; } = Environment.TickCount;
    public string? Scene { get; init; }
    public float? Seconds { get; init; }
    public PlayScript? Script { get; init; }
    public string? Shot { get; init; }
    public Quality? Quality { get; init; }
    public PresetAnswer? Consent { get; init; }

    public bool IsHeadless { get; init; }
    public bool Measures { get; init; }
    public bool AsksForHelp { get; init; }

    /// <summary>Whether a person plays, at the pace of the wall clock.</summary>
    public bool IsPlayed => !IsHeadless && Script is null;

    /// <summary>Only a person who starts at the beginning is asked; one who was not asked has not agreed.</summary>
    public PresetAnswer ConsentOrDefault =>
        Consent ?? (!IsPlayed ? PresetAnswer.Accept : Scene is null ? PresetAnswer.Ask : PresetAnswer.Refuse);

    /// <exception cref="FormatException">Says what is wrong with the arguments.</exception>
    public static CommandLine Read(string[] arguments) => arguments switch
    {
        [] => new CommandLine(),
        ["--help", .. var rest] => Read(rest) with { AsksForHelp = true },
        ["--headless", .. var rest] => Read(rest) with { IsHeadless = true },
        ["--measure", .. var rest] => Read(rest) with { Measures = true },
        [var option, "", ..] => throw new FormatException($"The value of '{option}' is empty."),
        ["--data", var folder, .. var rest] => Read(rest) with { DataFolder = folder },
        ["--seed", var seed, .. var rest] => Read(rest) with { Seed = int.Parse(seed, CultureInfo.InvariantCulture) },
        ["--scene", var scene, .. var rest] => Read(rest) with { Scene = scene },
        ["--seconds", var limit, .. var rest] => Read(rest) with { Seconds = ReadSeconds(limit) },
        ["--script", var file, .. var rest] => Read(rest) with { Script = PlayScript.FromFile(file) },
        ["--quality", var name, .. var rest] when IsNamed(name, out Quality step) => Read(rest) with { Quality = step },
        ["--consent", var name, .. var rest] when IsNamed(name, out PresetAnswer answer) =>
            Read(rest) with { Consent = answer },
        ["--shot", var file, .. var rest] => Read(rest) with { Shot = file },
        [var other, ..] => throw new FormatException($"'{other}' is no option, or it lacks its value."),
    };

    /// <summary>
    /// TryParse also takes numbers, so without IsDefined one that belongs to no member would pass.
    /// A false answer makes Read fall through to its last case, which throws.
    /// </summary>
    static bool IsNamed<T>(string name, out T value) where T : struct, Enum =>
        Enum.TryParse(name, ignoreCase: true, out value) && Enum.IsDefined(value);

    /// <summary>
    /// Text such as NaN or Infinity parses as a float, so IsFinite has to refuse it; 0 is accepted
    /// and -1 throws.
    /// </summary>
    static float ReadSeconds(string text) =>
        float.TryParse(text, CultureInfo.InvariantCulture, out var seconds) && float.IsFinite(seconds) && seconds >= 0
            ? seconds
            : throw new FormatException($"'{text}' is no number of seconds.");
}
