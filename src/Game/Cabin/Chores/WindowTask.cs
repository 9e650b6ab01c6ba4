using Sunmerra.Flow;

namespace Sunmerra.Cabin;

/// <summary>A few window shades are pulled down; the player pushes them up.</summary>
public sealed class WindowTask : FixtureTask<WindowObject>
{
    /// <summary>The least number of windows armed at a time.</summary>
    [Authored] public int MinWindowsToTrigger { get; init; } = 1;

    /// <summary>The most windows armed at a time.</summary>
    [Authored] public int MaxWindowsToTrigger { get; init; } = 3;

    protected override (int Fewest, int Most) Wanted => (MinWindowsToTrigger, MaxWindowsToTrigger);

    protected override List<WindowObject> FindCandidates() => AllFixtures();

    protected override void Arm(List<WindowObject> chosen, TaskRun run) => chosen.ForEach(shade => shade.Activate());

    protected override string Announce(int count, int poolSize) =>
        $"WindowTask: {count} windows chosen (pool: {poolSize}).";
}
