/*
 * Listens to the events of the current world from its construction on, so it must be made inside a
 * running game and before the flight begins. A task's start is remembered by name until its end,
 * when the line is printed with start time, duration and points gained. TrialFlight asks it when
 * to stop, through HasEnded and IsOver.
 */
using Sunmerra.Books;
using Sunmerra.Core;

namespace Tests.Flights;

/// <summary>Prints a line for each task that ends, with the points since the last one, and for each warning.</summary>
sealed class FlightLog
{
    readonly Dictionary<string, float> startedAt = [];
    readonly List<string> ended = [];
    float? beganAt;
    int score;

    public FlightLog()
    {
        EventManager.Subscribe<TaskStart>(OnStart);
        EventManager.Subscribe<TaskComplete>(OnComplete);
        EventManager.Subscribe<LevelEndPanelShown>(_ => IsOver = true);
        World.Current.Logged += entry =>
        {
            if (entry.Severity == Severity.Warning) Console.WriteLine($"       {entry}");
        };
    }

    /// <summary>Whether the summary shows.</summary>
    public bool IsOver { get; private set; }

    static bool IsAtWork => Scenes.Active.Name != "MainMenu";

    /// <summary>
    /// Skipped and failed tasks count as ended too, so a wait for one of them still comes to an
    /// end.
    /// </summary>
    public bool HasEnded(string word) => ended.Exists(name => name.Contains(word, StringComparison.OrdinalIgnoreCase));

    void OnStart(TaskStart task)
    {
        if (!IsAtWork || task.TaskName == "") return;
        // The first named task outside the main menu sets the zero of the printed times.
        beganAt ??= Clock.UnscaledTime;
        startedAt[task.TaskName] = Clock.UnscaledTime;
    }

    void OnComplete(TaskComplete task)
    {
        // A nameless task is passed over unless it was skipped; then its reason is still worth a
        // line.
        if (!IsAtWork || task.TaskName == "" && !task.IsSkipped) return;
        var now = Clock.UnscaledTime;
        ended.Add(task.TaskName);
        // A skipped task, or one whose start was not seen, gets the present moment as its start
        // and so lasts 0 s.
        var start = startedAt.Remove(task.TaskName, out var known) && !task.IsSkipped ? known : now;
        var outcome = task.IsSkipped ? $"skipped: {task.SkipReason}" : task.IsFailed ? "FAILED" : "";
        // 120 gives +120 and -5 gives -5, while 0 leaves four blanks, so the columns stay aligned.
        var points = $"{PointsSinceTheLast(),4:+0;-0;#}";
        Console.WriteLine($"{TimeAt(start),6} {now - start,4:0} s {points}  {task.TaskName,-32} {outcome}".TrimEnd());
    }

    int PointsSinceTheLast()
    {
        var before = score;
        score = FlightEndSummaryTracker.Instance.GetSnapshot().TotalSatisfactionScore;
        return score - before;
    }

    string TimeAt(float moment) => $"{TimeSpan.FromSeconds(moment - (beganAt ?? moment)):m\\:ss}";
}
