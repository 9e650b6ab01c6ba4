/*
 * Clears the state that the round's tasks share, then leaves the taking of the basket to the base
 * task. Without a basket it sets Skipped, which lets the later tasks end instead of waiting for
 * one.
 */
using Sunmerra.Cabin;
using Sunmerra.Flow;

namespace Sunmerra.Care;

/// <summary>The round's first step: the player takes the basket.</summary>
public sealed class ForgottenItemBasketHoldTask : HoldObjectTask
{
    static ForgottenItemRuntime Round => ForgottenItemRuntime.Current;

    /// <summary>
    /// Later steps wait on these flags, so an earlier round's values must not linger.
    /// </summary>
    public override void PrepareWorldAtFlowStart() => Round.Reset();

    public override void ForceComplete()
    {
        if (ForgottenItemRuntime.Basket is not { } basket) Round.Skipped = true;
        else if (!basket.IsHeld) Interactor.Instance.TryHoldDirectly(basket);
        base.ForceComplete();
    }

    protected override Task RunAsync(TaskRun run, Type type, CancellationToken token)
    {
        Round.Reset();
        if (ForgottenItemRuntime.Basket is not null) return base.RunAsync(run, type, token);

        Log.Warning("ForgottenItemBasketHoldTask: no ForgottenItemBasketHoldable in scene.");
        Round.Skipped = true;
        return Task.CompletedTask;
    }
}
