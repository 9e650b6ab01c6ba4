namespace Sunmerra.Flow;

/// <summary>
/// Lets code that knows nothing of tasks end the waiting task of one kind. A signal without a waiting task is lost.
/// </summary>
sealed class AwaitedSignal<TKind> where TKind : BaseTaskSo
{
    readonly List<TaskRun> waiting = [];

    /// <summary>Makes the signal complete a run, for as long as the run lasts.</summary>
    public static void Completes(TaskRun run)
    {
        var waiting = World.Local<AwaitedSignal<TKind>>().waiting;
        waiting.Add(run);
        run.Scope.Add(() => waiting.Remove(run));
    }

    public static void Give() => World.Local<AwaitedSignal<TKind>>().waiting.ForEach(run => run.Complete());
}
