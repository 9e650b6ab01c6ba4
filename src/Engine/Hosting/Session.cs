namespace Engine.Hosting;

/// <summary>One run of the program from its first scene to its end: the loop that both hosts share.</summary>
public sealed class Session : IDisposable
{
    readonly Task<List<Problem>> contentCheck;

    public Session(WorldOptions options, string firstScene)
    {
        // The check has a thread and a world of its own, so it delays no picture, and it leaves every file decoded.
        contentCheck = Task.Run(() => ContentCheck.Run(options));
        World = new World(options);
        World.Logged += Print;
        ReportContent().Forget();
        Scenes.Load(firstScene);
    }

    public World World { get; }

    public InputFeed Feed => World.InputFeed;

    public PlayScript? Script { get; init; }

    /// <summary>After how many seconds the run ends by itself. Without a limit, a script's last line ends it.</summary>
    public float? Seconds { get; init; }

    public Measures? Measures { get; init; }

    /// <summary>Set by a host that can draw: takes a picture of the present frame into a file.</summary>
    public Action<string>? TakePicture { get; set; }

    public bool IsOver => World.WantsToQuit
        || (Seconds is { } limit ? Clock.UnscaledTime >= limit - 1e-4f : Script is { IsOver: true });

    /// <summary>Whether the start-up check found the content sound. Waits for the check if need be.</summary>
    public bool IsContentSound => contentCheck.Result.Count == 0;

    /// <summary>Whether a picture that was asked for could not be written.</summary>
    public bool HasLostPicture { get; private set; }

    public void Step(float seconds)
    {
        if (Clock.Frame == 0) Script?.Perform(0, this);
        Measures?.BeginFrame();
        World.Step(seconds);
        Measures?.EndFrame();
        Script?.Perform(Clock.Frame, this);
    }

    /// <summary>Takes sixty steps to the game's second, as fast as the machine allows, until the run is over.</summary>
    public void StepToTheEnd()
    {
        while (!IsOver) Step(HeadlessHost.FrameSeconds);
    }

    public void AskForPicture(string file)
    {
        try
        {
            if (TakePicture is null) EngineLog.Info($"There is no window to take {file} in.");
            else TakePicture(file);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            HasLostPicture = true;
            EngineLog.Error($"The picture {file} could not be written: {failure.Message}");
        }
    }

    public void Dispose() => World.Dispose();

    async Task ReportContent()
    {
        foreach (var problem in World.Options.IsStepped ? contentCheck.Result : await contentCheck)
            EngineLog.Error(problem.ToString());
    }

    static void Print(LogEntry entry)
    {
        if (entry.Severity > Severity.Debug) Console.Error.WriteLine($"{Clock.UnscaledTime,8:0.00} {entry}");
    }
}
