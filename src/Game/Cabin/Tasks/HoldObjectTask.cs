using Sunmerra.Flow;

namespace Sunmerra.Cabin;

/// <summary>Lights the objects of one class and waits until the player takes one or starts to push it.</summary>
public class HoldObjectTask : TargetedTask
{
    public override bool MovesItsTarget => true;

    public override void ForceComplete()
    {
        // What comes next expects it in the hands.
        var hands = Interactor.Instance;
        var target = TaskTargets.Objects(TaskTypes.Find(TargetObjectTypeName)).FirstOrDefault();
        if (!hands.IsBusy && target is HoldableObject thing) hands.TryHoldDirectly(thing);
        else if (!hands.IsBusy && target is PushableObject cart) hands.PushDirectly(cart);
        base.ForceComplete();
    }

    protected override Task RunAsync(TaskRun run, Type type, CancellationToken token)
    {
        run.Activate(type);
        foreach (var holdable in TaskTargets.Objects(type).OfType<HoldableObject>())
        {
            holdable.OnHold += OnHeld;
            run.Scope.Add(() => holdable.OnHold -= OnHeld);
        }
        foreach (var pushable in TaskTargets.Objects(type).OfType<PushableObject>())
        {
            pushable.OnPush += run.Complete;
            run.Scope.Add(() => pushable.OnPush -= run.Complete);
        }
        return run.UntilDone(token);

        void OnHeld(BaseObject held) => run.Complete();
    }
}
