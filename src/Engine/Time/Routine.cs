/*
 * Runs a stack of iterators as one routine. The scheduler calls Step, and once the current wait is
 * over the innermost iterator advances, until one yields a plain wait or the stack is empty. Stop
 * only sets a flag; the scheduler drops the routine after its next pass.
 */
namespace Engine;

/// <summary>A running routine; see <see cref="Component.Run"/>.</summary>
public sealed class Routine
{
    readonly Stack<IEnumerator<Wait>> nesting = new();
    readonly int disablings;
    Wait waiting;
    bool isStopped;

    internal Routine(Component owner, IEnumerator<Wait> steps)
    {
        Owner = owner;
        disablings = owner.Disablings;
        nesting.Push(steps);
    }

    public bool IsRunning => !isStopped && Owner.IsActive && Owner.Disablings == disablings;

    internal Component Owner { get; }

    /// <summary>Ends the routine without its remaining steps.</summary>
    public void Stop() => isStopped = true;

    internal void Step(Clocks clocks, bool isFirst = false)
    {
        try
        {
            if (IsRunning && (isFirst || waiting.IsOver(clocks))) RunToNextWait(clocks);
        }
        catch (Exception failure)
        {
            Stop();
            EngineLog.Exception(failure, $"A routine of {Owner} failed");
        }
    }

    void RunToNextWait(Clocks clocks)
    {
        // A nested iterator begins, and its parent goes on after it, within this loop, so neither
        // costs a frame.
        while (IsRunning && nesting.TryPeek(out var steps))
        {
            if (!steps.MoveNext()) nesting.Pop();
            else if (steps.Current.Nested is { } nested) nesting.Push(nested);
            else
            {
                waiting = steps.Current.Begun(clocks);
                return;
            }
        }
        Stop();
    }
}
