/*
 * Reads the arguments, plays or steps one session, and ends with an exit code. Run sets up the
 * content, the claim on the data folder, the session and the window in that order, and its using
 * declarations undo them in reverse. An exception unwinds those first; only then does the matching
 * catch block pass a sentence to GiveUp and choose the code: 1 for faulty content, 2 where the
 * game cannot run.
 */
using System.Runtime.InteropServices;
using Engine.Desktop;
using Engine.Desktop.Sound;
using Engine.Hosting;
using Engine.Picture;
using Platform.Vendors;
using Sunmerra;
using Sunmerra.App;

const int FaultyContent = 1, CannotRun = 2;

LastWords.JoinTerminal();
try
{
    var asked = CommandLine.Read(args);
    if (!asked.AsksForHelp) return Run(asked);
    Console.WriteLine(CommandLine.Help);
    return 0;
}
catch (Exception failure) when (failure is FormatException or OverflowException)
{
    // Run throws FormatException too, for a scene that does not exist.
    return GiveUp($"{failure.Message} See {CommandLine.Program} --help.", CannotRun);
}
catch (Exception failure) when (failure is PlatformNotSupportedException || SafeFile.IsOutOfReach(failure))
{
    return GiveUp(failure.Message, CannotRun);
}
catch (InvalidDataException failure)
{
    return GiveUp(failure.Message, FaultyContent);
}
catch (Exception failure)
{
    // The trace is for whoever mends it. What was caught also unwinds, so progress is saved.
    Console.Error.WriteLine(failure);
    return GiveUp($"The game had to stop, for a reason nobody foresaw: {failure.Message}", CannotRun);
}

static int GiveUp(string sentence, int code)
{
    LastWords.Say(sentence);
    return code;
}

static void KeepFramesEven(TypeRegistry types)
{
    CodeWarmup.Begin(types).Forget();
    World.Local<GarbageControl>();
}

static int Run(CommandLine asked)
{
    var content = new ContentLibrary(ContentLibrary.FindFolder());
    var dataFolder = Directory.CreateDirectory(asked.DataFolder).FullName;
    // Declared before the session, so it is given back after it, and the last save still falls
    // under the claim.
    using var claim = FolderClaim.Take(dataFolder);
    var options = WholeGame.Options(content, dataFolder) with
    {
        Seed = asked.Seed,
        IsStepped = !asked.IsPlayed,
        IsSeen = !asked.IsHeadless,
        StartScene = asked.Scene,
    };
    var measures = asked.Measures ? new Measures(asked.Scene ?? GameSetup.FlightScene, asked.IsPlayed) : null;
    // Disposes the session if anything fails before beforeSoundAndWindow takes over. After a full
    // run Dispose is called three times, by hand, there and here, so it must bear repeats.
    using var session = new Session(options, GameSetup.FirstScene)
    {
        Script = asked.Script,
        Seconds = asked.Seconds,
        Measures = measures,
    };
    ConsentPreset.Answer = asked.ConsentOrDefault;
    WholeGame.Install();
    if (asked.IsPlayed || asked.Measures) KeepFramesEven(options.Types);
    if (asked.Scene is { } scene && !Scenes.Exists(scene)) throw new FormatException($"There is no scene '{scene}'.");
    using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, QuitInOrder);
    using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, QuitInOrder);
    using var terminalCloses = PosixSignalRegistration.Create(PosixSignal.SIGHUP, QuitInOrder);

    QualityControl.Instance.Forced = asked.Quality;
    using var window = asked.IsHeadless ? null : new GameWindow(GameSetup.Title, asked.IsPlayed, measures);

    // However the run ends, the world first saves, and gives back what it holds on the graphics card.
    using var speakers = asked.IsPlayed ? SoundDevice.Open() : null;
    using var beforeSoundAndWindow = session;
    if (window is not null) session.TakePicture = window.TakePicture;
    // IsPlayed rules out IsHeadless, so the window is not null here.
    if (asked.IsPlayed) DesktopHost.Play(session, window!, speakers);
    else session.StepToTheEnd();
    if (asked.Shot is not null) session.AskForPicture(asked.Shot);
    if (measures is not null)
    {
        // Comes before ToJsonLine, as it adds the empty frames and BareRatio to the same measures.
        window?.MeasureYardsticks();
        Console.WriteLine(measures.ToJsonLine());
    }

    // Only now is the last save tried, which may fail.
    session.Dispose();
    if (session.World.GaveUpBecause is { } why) throw new IOException(why);
    return session.IsContentSound && !session.HasLostPicture ? 0 : FaultyContent;

    void QuitInOrder(PosixSignalContext signal)
    {
        // Read before Quit is called. The first signal is cancelled, so the run can end and save;
        // one that comes when the world already wants to quit keeps its default effect and ends
        // the process.
        signal.Cancel = !session.World.WantsToQuit;
        session.World.Quit();
    }
}
