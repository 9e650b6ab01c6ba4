using Sunmerra.Core;
using Sunmerra.Flow;
using Sunmerra.Progress;

namespace Sunmerra.Cabin;

/// <summary>Lights the objects of one class and waits until the player has used them all, or one of them.</summary>
public class InteractObjectTask : TargetedTask
{
    /// <summary>Whether every target is used once beforehand, so that the player undoes what that did.</summary>
    [Authored] public bool PreInteract { get; init; }

    /// <summary>Whether one use is enough. It is needed even when there is no target.</summary>
    [Authored] public bool CompleteOnFirstInteract { get; init; }

    /// <summary>For service boxes: they go to their places by themselves, and the task ends at once.</summary>
    [Authored] public bool PlaceServiceBox { get; init; }

    /// <summary>For phones: the call that is made.</summary>
    [Authored] public EPhoneCall PhoneCall { get; init; } = EPhoneCall.Preboarding;

    /// <summary>If given, every use is reported as a quest of this name and its number: "Ticket Control-1".</summary>
    [Authored] public string PerInteractionQuestName { get; init; } = "";

    /// <summary>Names another class for the next run, and asks a run under way for so many uses.</summary>
    public void SetRuntimeParameters(string objectTypeName, int count)
    {
        Retarget(objectTypeName);
        CurrentRun?.Require(count);
    }

    protected override async Task RunAsync(TaskRun run, Type type, CancellationToken token)
    {
        await UntilQueueIsReady(type, token);
        var all = TaskTargets.Objects(type);
        var targets = Choose(all);
        if (targets.Count == 0 && !CompleteOnFirstInteract) return;
        if (targets.Count == 0)
            Log.Warning($"InteractObjectTask: '{Name}' finds no {type.Name} and can only be ended from outside.");

        if (targets.Count < all.Count) LightOnly(targets, all, run, type);
        else if (PlaceServiceBox && type.IsAssignableTo(typeof(IPaymentPoint))) all.ForEach(point => point.LightUp());
        else run.Activate(type);

        if (PlaceServiceBox)
        {
            PlaceBoxes(targets);
            return;
        }

        foreach (var phone in all.OfType<PhoneObject>()) phone.Call = PhoneCall;
        if (PreInteract) UseAndLightAgain(targets);
        var counted = AnyOfThemWillDo(type) ? all : targets;
        foreach (var target in counted.OfType<InteractableObject>()) run.WhenUsed(target, CountUse);
        run.Require(CompleteOnFirstInteract ? 1 : targets.Count);
        await run.UntilDone(token);

        void CountUse()
        {
            run.Count();
            if (PerInteractionQuestName.Length > 0)
                AnalyticsService.LogQuestCompleteUnordered($"{PerInteractionQuestName}-{run.CurrentCount}");
        }
    }

    public override void ForceComplete()
    {
        // Before the body has begun, the phones are still set for the call before.
        TaskTargets.Objects<PhoneObject>().ForEach(phone => phone.Call = PhoneCall);
        base.ForceComplete();
    }

    protected override IEnumerable<BaseObject> ObjectsToSweep(Type type)
    {
        var targets = Choose(TaskTargets.Objects(type));
        if (!CompleteOnFirstInteract) return targets;
        return targets.OrderByDescending(target => target.IsMarked).Take(1);
    }

    // Every phone makes the same call and every jump seat holds the player, so those that are not lit still work.
    static bool AnyOfThemWillDo(Type type) => type == typeof(PhoneObject) || type == typeof(TakeOffSeat);

    static void LightOnly(List<BaseObject> targets, List<BaseObject> all, TaskRun run, Type type)
    {
        run.ActivateSoft(type);
        foreach (var candidate in all.OfType<InteractableObject>())
        {
            var isTarget = targets.Contains(candidate);
            candidate.SetTaskTargetAvailable(isTarget || AnyOfThemWillDo(type));
            if (isTarget) run.Scope.Add(() => candidate.IfAlive()?.DisableIndicator());
            else candidate.DisableIndicator();
        }
    }

    static void PlaceBoxes(List<BaseObject> targets)
    {
        var unplaced = targets.Where(target => !DeliveryPlacementUtil.IsAlreadyAtRelease(target.Object));
        foreach (var box in unplaced.OfType<IServiceBox>()) box.PlaceToNextRelease(instant: true);
    }

    static void UseAndLightAgain(List<BaseObject> targets)
    {
        foreach (var target in targets.OfType<InteractableObject>())
        {
            target.Interact();
            target.Initialize();
            target.EnableIndicator();
        }
    }

    /// <summary>Where people stand in line for it, waits until they do, and says how many they are.</summary>
    async Task UntilQueueIsReady(Type type, CancellationToken token)
    {
        if (World.All<ITargetQueue>().Find(line => line.TargetType == type) is not { } queue) return;
        await Wait.Until(() => queue.IsReady, token);
        if (TaskDescription.Length == 0) return;
        var pattern = TaskDescription.Contains("{0}") ? TaskDescription : TaskDescription + " ({0})";
        ITaskList.Current?.UpdateTaskDescription(TaskName, pattern.Replace("{0}", $"{queue.Count}"));
    }

    // Supplies are ordered on the phones meant for it, and a beginner is spared some objects; never all, though.
    List<BaseObject> Choose(List<BaseObject> all)
    {
        var chosen = PhoneCall == EPhoneCall.Contents
            ? all.FindAll(target => target is PhoneObject { UsableForOrderSupplies: true })
            : [];
        if (chosen.Count == 0 && DataManager.Instance.CurrentLevel == 0)
            chosen = all.FindAll(target => target is not InteractableObject { IgnoreInFirstCharacterLevel: true });
        return chosen.Count > 0 ? chosen : all;
    }
}

/// <summary>An interaction that the runner asks for only every other time it meets one of this kind.</summary>
public sealed class AlternatingInteractObjectTask : InteractObjectTask
{
    public override bool Alternates => true;
}
