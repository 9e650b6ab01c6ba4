/*
 * Waits until collecting is over or the round is skipped, then lets the base task have the basket
 * put on its pad. If the player holds no basket, there is nothing to put down and it ends at once.
 */
using Sunmerra.Cabin;
using Sunmerra.Flow;
using Sunmerra.Passengers;

namespace Sunmerra.Care;

/// <summary>The round's last step: the player puts the basket back.</summary>
public sealed class ForgottenItemBasketReturnTask : ReleaseObjectTask
{
    static ForgottenItemRuntime Round => ForgottenItemRuntime.Current;

    public override Task WaitUntilActionableAsync(CancellationToken token) =>
        TaskRun.Until(() => Round.Skipped || Round.CollectionComplete, token);

    public override void ForceComplete()
    {
        if (TaskTargets.Objects<ForgottenItemBasketRelease>() is [var pad, ..]
            && ForgottenItemRuntime.ResolveHeldBasket() is not null)
        {
            // Initialize arms the pad and clears its occupancy before the basket is forced onto
            // it; Deactivate hides it again.
            pad.Initialize();
            Interactor.Instance.ForceEndHold(pad);
            pad.Deactivate();
        }
        base.ForceComplete();
    }

    protected override Task RunAsync(TaskRun run, Type type, CancellationToken token) =>
        ForgottenItemRuntime.ResolveHeldBasket() is null ? Task.CompletedTask : base.RunAsync(run, type, token);
}
