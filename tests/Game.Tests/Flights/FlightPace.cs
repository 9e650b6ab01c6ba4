using Platform.Pages;
using Sunmerra.Core;
using Sunmerra.DutyFree;
using Sunmerra.Flow;
using Sunmerra.Progress;
using Sunmerra.SafetyBriefing;

namespace Tests.Flights;

/// <summary>Times the test player's latest flight, from the first task at the gate or aboard to the summary.</summary>
sealed class FlightPace : WorldSystem
{
    const float ShortestMinutes = 3, LongestMinutes = 7, MostGreetingShare = 0.25f, MostWaitSeconds = 6;

    /// <summary>Who learns to say goodbye is given twice the time for it.</summary>
    const float MostGreetingShareOfTheFirst = 0.28f;

    static readonly string[] GreetingTasks = ["GreetPassengers", "FarewellPassengers", "QuickGoodbyes"];

    TestPlayer player = null!;
    HashSet<string> greetings = [];
    bool isRunning, isGreeting, isFirst;
    float seconds, greetingSeconds, waitSeconds;
    (float Seconds, string Before) longestWait;
    string task = "";

    public override Phase Phase => Phase.Sound;

    /// <summary>What would make the flight drag or seem thin.</summary>
    public IEnumerable<string> Faults
    {
        get
        {
            if (seconds / 60 is < ShortestMinutes or > LongestMinutes) yield return "is too short or too long";
            if (greetingSeconds / seconds > (isFirst ? MostGreetingShareOfTheFirst : MostGreetingShare))
                yield return "has too much greeting";
            if (longestWait.Seconds > MostWaitSeconds) yield return "leaves the player waiting";
        }
    }

    /// <summary>
    /// Judged by the hands on the desk: looking around is not doing something, and neither is strolling with nothing
    /// to go to, or standing with locked feet.
    /// </summary>
    bool IsWaiting => (player.IsIdle || !player.Desk.IsTouched) && !IsShownSomething;

    /// <summary>
    /// What takes over the screen: a film, a lesson, an ad, the safety briefing or the card terminal at work. Guests
    /// going about their business do not count.
    /// </summary>
    static bool IsShownSomething =>
        Scenes.All.Any(scene => scene.Name.StartsWith("Cutscene", StringComparison.Ordinal))
        || TutorialManager.InstanceIfExists is { IsIdle: false } || AdPage.IsOpen
        || World.First<HostessBriefingSequenceController>() is { IsRunning: true }
        || World.First<PosController>() is { PaymentInProgress: true };

    public static FlightPace Of(TestPlayer player)
    {
        var pace = World.Local<FlightPace>();
        pace.player = player;
        pace.greetings = [.. GreetingTasks.Select(name => Content.Asset<BaseTaskSo>(name).TaskName)];
        EventManager.Subscribe<TaskStart>(pace.OnTaskStart);
        EventManager.Subscribe<LevelEndPanelShown>(_ => pace.isRunning = false);
        return pace;
    }

    public override void Step()
    {
        if (!isRunning) return;
        seconds += Clock.UnscaledDelta;
        if (isGreeting) greetingSeconds += Clock.UnscaledDelta;
        waitSeconds = IsWaiting ? waitSeconds + Clock.UnscaledDelta : 0;
        if (waitSeconds > longestWait.Seconds) longestWait = (waitSeconds, task);
    }

    public override string ToString() => $"{TimeSpan.FromSeconds(seconds):m\\:ss}, {greetingSeconds / seconds:0.0%} of "
        + $"it greeting, the longest wait {longestWait.Seconds:0.0} s up to '{longestWait.Before}'";

    void OnTaskStart(TaskStart start)
    {
        isGreeting = greetings.Contains(start.TaskName);
        if (start.TaskName == "" || Scenes.Active.Name is not ("Cabin" or "Airport")) return;
        task = start.TaskName;
        if (isRunning) return;
        (isRunning, seconds, greetingSeconds, longestWait) = (true, 0, 0, default);
        isFirst = DataManager.Instance.SceneLevel == 1;
    }
}
