/*
 * Lets a test hold the task runner inside a task of its choice. FlowRig wraps chores in a flow,
 * starts it without waiting for its end and logs what the runner announces, while a chore that has
 * begun stays open until the test ends it. The usual order is Run, step the game, Finish, and then
 * read the lists.
 */
using Sunmerra.Core;
using Sunmerra.Flow;

namespace Tests;

/// <summary>A task whose body waits until the test says that it is done.</summary>
public class Chore : BaseTaskSo
{
    public TaskLane InLane { get; init; }

    public Func<bool> IsActionable { get; init; } = () => true;

    public bool HasNobody { get; init; }

    public bool FindsNothing { get; init; }

    public bool Throws { get; init; }

    public string? Target { get; init; }

    public int Runs { get; private set; }

    public int Running { get; private set; }

    public bool WasPrepared { get; private set; }

    public override TaskLane Lane => InLane;

    public override string? TargetObjectTypeName => Target;

    public override bool IsDisabledByPassengerConfig => HasNobody;

    public override bool ShouldSkipAfterActionable => FindsNothing;

    /// <summary>
    /// Needs a current run, so the body must have begun; ForceComplete accepts that there is none.
    /// </summary>
    public void Finish() => CurrentRun!.Complete();

    public override void PrepareWorldAtFlowStart() => WasPrepared = true;

    public override void ForceComplete() => CurrentRun?.Complete();

    public override async Task WaitUntilActionableAsync(CancellationToken token)
    {
        if (!IsActionable()) await Wait.Until(IsActionable, token);
    }

    public override async Task RunAsync(TaskRunner runner, CancellationToken token)
    {
        using var run = BeginRun();
        (Runs, Running) = (Runs + 1, Running + 1);
        // Counted down by the run's scope and not after the await, which a cancel or an exception
        // would skip.
        run.Scope.Add(() => Running--);
        run.ActivateSoft(typeof(Chore));
        // Thrown after the counting, so a failed body still shows in Runs.
        if (Throws) throw new InvalidOperationException("dropped the tray");
        await run.UntilDone(token);
    }
}

/// <summary>The game's managers with a flow of the test's own, and a record of what the runner announced.</summary>
public sealed class FlowRig : IDisposable
{
    public FlowRig(GameHost? game = null)
    {
        // The host boots before the subscriptions, so nothing announced during that boot gets into
        // the lists.
        Game = game ?? GameHost.WithManagers();
        EventManager.Subscribe<TaskStart>(start => Started.Add(start.TaskName));
        EventManager.Subscribe<TaskComplete>(Ended.Add);
        EventManager.Subscribe(Consts.EventNames.GameEnded, () => GameEnds++);
    }

    public GameHost Game { get; }

    public TaskRunner Runner => TaskRunner.Instance;

    public List<string> Started { get; } = [];

    public List<TaskComplete> Ended { get; } = [];

    public int GameEnds { get; private set; }

    /// <summary>The endings so far, as "name outcome reason".</summary>
    public IEnumerable<string> Endings => Ended.Select(end => $"{end.TaskName} {end.Outcome} {end.SkipReason}");

    public static Chore Chore(string name) => new() { Name = name, TaskName = name, Delay = 0 };

    /// <summary>
    /// A null task stays in the flow as an entry with an empty SlotKey: Flow(a, null) has two
    /// entries.
    /// </summary>
    public static TaskFlowSO Flow(params BaseTaskSo?[] tasks) => new() { Name = "Flow", FlowEntries = Slots(tasks) };

    /// <summary>Slots whose keys are their tasks' names.</summary>
    public static TaskFlowSO.FlowTaskEntry[] Slots(params BaseTaskSo?[] tasks) =>
        [.. tasks.Select(task => new TaskFlowSO.FlowTaskEntry { Task = task, SlotKey = task?.TaskName ?? "" })];

    public void Run(params BaseTaskSo[] tasks) => Run(Flow(tasks));

    public void Run(TaskFlowSO flow) => Runner.RunFlow(flow, applyAirportTicketSatisfaction: false).Forget();

    public void Finish(Chore chore)
    {
        chore.Finish();
        // The runner gets two frames to react before the test looks at the results.
        Game.Step(2);
    }

    /// <summary>
    /// Also ends a host that was passed in.
    /// </summary>
    public void Dispose() => Game.Dispose();
}
