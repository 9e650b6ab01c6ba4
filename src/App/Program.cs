using System.Runtime.InteropServices;
using Engine.Desktop;
using Engine.Hosting;
using Engine.Picture;
using Sunmerra;
using Sunmerra.App;

try
{
    var asked = CommandLine.Read(args);
    if (!asked.AsksForHelp) return Run(asked);
    Console.WriteLine(CommandLine.Help);
    return 0;
}
catch (Exception failure) when (failure
    is FormatException or OverflowException or IOException or UnauthorizedAccessException
    or PlatformNotSupportedException)
{
    Console.Error.WriteLine($"{failure.Message}\nSee ./play --help.");
    return 2;
}

static int Run(CommandLine asked)
{
    var content = new ContentLibrary(ContentLibrary.FindFolder());
    var dataFolder = Directory.CreateDirectory(asked.DataFolder).FullName;
    var options = WholeGame.Options(content, dataFolder) with
    {
        Seed = asked.Seed,
        IsStepped = !asked.IsPlayed,
        StartScene = asked.Scene,
    };
    var measures = asked.Measures ? new Measures(asked.Scene ?? GameSetup.FlightScene) : null;
    using var session = new Session(options, GameSetup.FirstScene)
    {
        Script = asked.Script,
        Seconds = asked.Seconds,
        Measures = measures,
    };
    WholeGame.Install();
    if (asked.Scene is { } scene && !Scenes.Exists(scene)) throw new FormatException($"There is no scene '{scene}'.");
    using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, QuitInOrder);
    using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, QuitInOrder);

    QualityControl.Instance.Forced = asked.Quality;
    using var window = asked.IsHeadless ? null : new GameWindow(GameSetup.Title, asked.IsPlayed, measures);
    if (window is not null) session.TakePicture = window.TakePicture;
    if (asked.IsPlayed) DesktopHost.Play(session, window!);
    else session.StepToTheEnd();
    if (asked.Shot is not null) session.AskForPicture(asked.Shot);
    if (measures is not null)
    {
        window?.MeasureEmptyFrames();
        Console.WriteLine(measures.ToJsonLine());
    }
    session.Dispose(); // Before the window closes: the world gives back what it holds on the graphics card.
    return session.IsContentSound && !session.HasLostPicture ? 0 : 1;

    void QuitInOrder(PosixSignalContext signal)
    {
        signal.Cancel = !session.World.WantsToQuit;
        session.World.Quit();
    }
}
