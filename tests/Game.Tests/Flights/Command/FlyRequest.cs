/*
 * Reads the command line into an immutable record that the flight, the photographer and the sizing
 * of bars consult. Read takes one option off the front, reads the rest by calling itself, and then
 * sets its own value on that result. The first argument is therefore applied last: of "--stars 2
 * --stars 3" the 2 holds. Null or an empty array means that nothing was asked, and the code that
 * uses the value falls back on its own.
 */
using System.Globalization;
using Engine.Picture;

namespace Tests.Flights;

/// <summary>What ./fly was asked to do.</summary>
sealed record FlyRequest
{
    /// <summary>
    /// Printed when no flight is named. It is plain text that nothing checks against Read, so a new
    /// option needs a case there and a line here.
    /// </summary>
    public const string Help = """
        ./fly FLIGHT... [OPTION...]   The test player flies shipped flights ("all" for every one) and lists their tasks.

          --pictures WORDS   draws the tasks and moments whose names contain one of the words, or "all", into
                             artifacts/fly: each task as it begins, the first deed in it, lessons and panels
          --every SECONDS    and, while such a task is on, a picture so often
          --deeds            and what the first deed on each kind of thing looks like, 20 pictures a second
          --quality STEP     of the pictures: lowest, low, medium or high
          --size WIDTHxHEIGHT
                             of the pictures, 1280x720 by itself
          --work             and what a frame of play takes there at each quality: processor time of all threads
          --sound            and what its voices have to compete with: each other, and the hum
          --until WORD       stops when a task with this in its name has ended
          --aboard           begins in the cabin, without the way through the hub
          --tasks NAMES      flies these task assets in place of the flight's own, aboard
          --stars N          orders meals, water and napkins of up to so many stars (1), trained for them
          --basics           buys no extras and no emergency equipment
          --celebrities      takes the celebrity flight, on a flight before which it is offered
          --turn N           the windows take the variant of somebody who has finished so many flights
          --seed N           other chance
          --potential        flies with one star and with two, in each round of the loop that is different, and writes
                             into the flight's file the maxSatisfactionPotential that only the two stars reach

        WORDS and NAMES are separated by commas:  ./fly 4 --pictures lavatory,belts --until knock
        """;

    /// <summary>
    /// In the order in which they are flown. "all" replaces what was named after it, while a number
    /// before it is still put in front.
    /// </summary>
    public int[] Flights { get; init; } = [];
    /// <summary>
    /// Empty means that no window is made, and then nothing is drawn, whatever the other picture
    /// options say.
    /// </summary>
    public string[] Pictures { get; init; } = [];
    /// <summary>
    /// Without it a task gets a single picture as it settles, because the next one is put off by
    /// float.MaxValue seconds.
    /// </summary>
    public float? Every { get; init; }
    /// <summary>
    /// Followed only in tasks that Pictures asks for.
    /// </summary>
    public bool Deeds { get; init; }
    public Quality? Quality { get; init; }
    /// <summary>
    /// Null keeps the screen size that the game's world has already.
    /// </summary>
    public Vector2? Size { get; init; }
    /// <summary>
    /// Measured after each picture taken, so it too needs Pictures.
    /// </summary>
    public bool MeasuresWork { get; init; }
    public bool MeasuresSound { get; init; }
    /// <summary>
    /// Part of a task's name in either case. The flight also stops once the summary shows, so a
    /// word that matches nothing does not keep it going.
    /// </summary>
    public string? Until { get; init; }
    /// <summary>
    /// Also set by --tasks, so such a flight is never plain and --potential refuses it.
    /// </summary>
    public bool IsAboard { get; init; }
    public string[] Tasks { get; init; } = [];
    /// <summary>
    /// Goes both into the orders and into the record the flight starts from. For flights without
    /// celebrities, --potential sets it to 1 and 2 by itself, which is why IsPlain demands that it
    /// was left at 1.
    /// </summary>
    public int Stars { get; init; } = 1;
    public bool BuysOnlyBasics { get; init; }
    /// <summary>
    /// Swaps the level for the celebrity one; the flight number still decides how far the record
    /// has been worked up.
    /// </summary>
    public bool TakesCelebrities { get; init; }
    /// <summary>
    /// Null keeps the variant that the prepared record holds.
    /// </summary>
    public int? Turn { get; init; }
    /// <summary>
    /// Fixed when not given, so two runs with the same arguments start from the same seed.
    /// </summary>
    public int Seed { get; init; } = 1;
    public bool WritesPotential { get; init; }

    /// <summary>Whether the whole flight is flown, and nothing is said about its supplies.</summary>
    public bool IsPlain => this is { Until: null, IsAboard: false, Stars: 1, BuysOnlyBasics: false };

    /// <exception cref="FormatException">Says what is wrong with the arguments.</exception>
    public static FlyRequest Read(string[] arguments) => arguments switch
    {
        [] => new FlyRequest(),
        ["--pictures", var words, .. var rest] => Read(rest) with { Pictures = words.Split(',') },
        ["--every", var seconds, .. var rest] => Read(rest) with { Every = Number<float>(seconds) },
        ["--deeds", .. var rest] => Read(rest) with { Deeds = true },
        ["--quality", var name, .. var rest] when Enum.TryParse(name, ignoreCase: true, out Quality step) =>
            Read(rest) with { Quality = step },
        ["--size", var size, .. var rest] when size.Split('x') is [var width, var height] =>
            Read(rest) with { Size = new(Number<int>(width), Number<int>(height)) },
        ["--work", .. var rest] => Read(rest) with { MeasuresWork = true },
        ["--sound", .. var rest] => Read(rest) with { MeasuresSound = true },
        ["--until", var word, .. var rest] => Read(rest) with { Until = word },
        ["--aboard", .. var rest] => Read(rest) with { IsAboard = true },
        ["--tasks", var names, .. var rest] => Read(rest) with { Tasks = names.Split(','), IsAboard = true },
        ["--stars", var stars, .. var rest] => Read(rest) with { Stars = Number<int>(stars) },
        ["--basics", .. var rest] => Read(rest) with { BuysOnlyBasics = true },
        ["--celebrities", .. var rest] => Read(rest) with { TakesCelebrities = true },
        ["--turn", var turn, .. var rest] => Read(rest) with { Turn = Number<int>(turn) },
        ["--seed", var seed, .. var rest] => Read(rest) with { Seed = Number<int>(seed) },
        ["--potential", .. var rest] => Read(rest) with { WritesPotential = true },
        ["all", .. var rest] => Read(rest) with { Flights = [.. ShippedFlights.Numbers] },
        [var word, .. var rest] when int.TryParse(word, out var flight) && flight > 0 => Read(rest).After(flight),
        [var other, ..] => throw new FormatException($"'{other}' is no flight and no option, or it lacks its value."),
    };

    /// <summary>
    /// The invariant culture reads 0.5 alike on a machine that writes decimals with a comma. Text
    /// that is no number throws the FormatException that FlyCommand reports.
    /// </summary>
    static T Number<T>(string text) where T : IParsable<T> => T.Parse(text, CultureInfo.InvariantCulture);

    /// <summary>
    /// Puts the flight in front, since those behind it have been read already: for "4 2" the rest
    /// gives [2], and this makes it [4, 2].
    /// </summary>
    FlyRequest After(int flight) => this with { Flights = [flight, .. Flights] };
}
