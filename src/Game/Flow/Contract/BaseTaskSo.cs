using Engine.Interface;
using Sunmerra.Books;
using Sunmerra.Core;
using Sunmerra.Progress;

namespace Sunmerra.Flow;

/// <summary>
/// One piece of work in a flight or in the hub. A task is an authored asset that many flows share, so a kind keeps
/// what belongs to a single run in a <see cref="TaskRun"/>. It ends its work by returning from
/// <see cref="RunAsync"/>; the runner does the rest.
/// </summary>
public abstract class BaseTaskSo : Asset
{
    /// <summary>Title and key of the task's row. A task without a name has no row.</summary>
    [Authored] public string TaskName { get; init; } = "";

    /// <summary>Second line of the row.</summary>
    [Authored] public string TaskDescription { get; init; } = "";

    /// <summary>That line once the task is lost. What comes next leaves time to read it.</summary>
    [Authored] public string LostDescription { get; init; } = "";

    /// <summary>Seconds between the task's announcement and its row.</summary>
    [Authored(Min = 0)] public float Delay { get; init; } = 1;

    /// <summary>Seconds between the end of the body and the completion.</summary>
    [Authored(Min = 0)] public float EndDelay { get; init; }

    /// <summary>Icon of the row.</summary>
    [Authored] public Sprite? TaskIcon { get; init; }

    /// <summary>The library's icon that stands in when there is no <see cref="TaskIcon"/>.</summary>
    [Authored] public GameIconId IconId { get; init; }

    /// <summary>A sound that the kind may play; the runner does not.</summary>
    [Authored] public ESoundType SoundType { get; init; }

    /// <summary>Whether passengers keep their passing remarks to themselves while the task is active.</summary>
    [Authored] public bool MuteNpcProximitySounds { get; init; }

    /// <summary>Whether <see cref="Probability"/> applies.</summary>
    [Authored] public bool UseProbability { get; init; }

    /// <summary>Chance that the task runs in a flow.</summary>
    [Authored(Min = 0, Max = 1)] public float Probability { get; init; } = 1;

    /// <summary>Whether the task's outcome scores its <see cref="SatisfactionType"/>.</summary>
    [Authored] public bool HasSatisfactionType { get; init; }

    /// <summary>What the outcome scores.</summary>
    [Authored] public SatisfactionType SatisfactionType { get; init; }

    /// <summary>The task runs only once the player owns this skill.</summary>
    [Authored] public SkillSo? RequiredSkillItem { get; init; }

    /// <summary>The task runs only when this supply was bought for the flight.</summary>
    [Authored] public ContentSubCategorySo? RequiredContentSubCategory { get; init; }

    /// <summary>Tells the early flights' content gate what sort of content this is.</summary>
    [Authored] public ContentCategorySo? RequiredContentCategory { get; init; }

    /// <summary>Without its skill or supply the task starts blocked, and an ad or gems can stand in.</summary>
    [Authored] public bool AllowWhenRequirementsMissing { get; init; }

    /// <summary>While this step is active, a skip may jump to its group's target.</summary>
    [Authored] public bool CompletesParentChain { get; init; }

    /// <summary>Whether <see cref="MinimumLevel"/> takes the place of the early flights' content gate.</summary>
    [Authored] public bool OverrideLevelGate { get; init; }

    /// <summary>First flight on which the task runs, with <see cref="OverrideLevelGate"/>; -1 for any.</summary>
    [Authored(Min = -1)] public int MinimumLevel { get; init; } = -1;

    /// <summary>An optional task runs beside the others, in a smaller row, and starts as soon as it can.</summary>
    [Authored] public bool IsOptional { get; init; }

    /// <summary>For an optional task: it fails when this other task completes.</summary>
    [Authored] public BaseTaskSo? FinishConditionTask { get; init; }

    /// <summary>When set, the task runs only until it has been completed once, ever.</summary>
    [Authored] public string RunOnceCompletionKey { get; init; } = "";

    /// <summary>Whether a real completion turns the view to the nearest <see cref="LookAtObjectTypeName"/>.</summary>
    [Authored] public bool LookAtOnComplete { get; init; }

    /// <summary>The exact class of the cabin object to look at.</summary>
    [Authored, BaseObjectType] public string LookAtObjectTypeName { get; init; } = "";

    /// <summary>Seconds that the turn takes.</summary>
    [Authored(Min = 0)] public float LookAtDuration { get; init; } = 0.6f;

    /// <summary>Metres above the object to look at, so that a pad on the floor doesn't pull the view down.</summary>
    [Authored] public float LookAtHeightOffset { get; init; } = 0.9f;

    /// <summary>Whether the task runs only once in a career.</summary>
    public bool HasRunOnceKey => RunOnceCompletionKey.Length > 0;

    /// <summary>Class of the cabin objects that the task works on.</summary>
    public virtual string? TargetObjectTypeName => null;

    /// <summary>Class of the item that the player picks up.</summary>
    public virtual string? PickupItemTypeName => null;

    /// <summary>Class of the item that the player delivers.</summary>
    public virtual string? DeliveredItemTypeName => null;

    /// <summary>Class of the area that the item goes to.</summary>
    public virtual string? ReleaseAreaTypeName => null;

    /// <summary>Which other tasks this one may run beside.</summary>
    public virtual TaskLane Lane => TaskLane.Default;

    /// <summary>False for what gives the player nothing to do: waits, headers, sounds and cinematics.</summary>
    public virtual bool IsWork => true;

    /// <summary>Whether the work is to take its target, or to put it down.</summary>
    public virtual bool MovesItsTarget => false;

    /// <summary>Whether the supply for it is missing, so that only an ad or gems could serve it.</summary>
    public virtual bool WouldUseAdPathWithoutPurchase =>
        RequiredContentSubCategory is { } supply && AdSkipBucketResolver.RequiresAdForItem(supply.ItemType);

    /// <summary>Whether forcing it can only hurry it: until it has ended by itself, nothing else may begin.</summary>
    public virtual bool EndsByItself => false;

    /// <summary>Whether only every second task of this sort runs.</summary>
    public virtual bool Alternates => false;

    /// <summary>Whether the level's passenger counts leave the task nobody to work on.</summary>
    public virtual bool IsDisabledByPassengerConfig => false;

    /// <summary>Asked after <see cref="WaitUntilActionableAsync"/>; true skips the task without running it.</summary>
    public virtual bool ShouldSkipAfterActionable => false;

    /// <summary>The run under way, for <see cref="ForceComplete"/> and for listeners.</summary>
    protected TaskRun? CurrentRun { get; private set; }

    /// <summary>Icon of the task's row and of the prompts on its objects.</summary>
    public virtual Sprite? GetIconForTaskUI() => TaskIcon ?? IconLibrarySo.Get(IconId, IconVariant.White);

    /// <summary>What the task's outcome scores, if it scores at all.</summary>
    public bool TryGetSatisfactionType(out SatisfactionType type)
    {
        type = SatisfactionType;
        return HasSatisfactionType;
    }

    /// <summary>Rolls the dice for one flow.</summary>
    public bool RollProbabilityPassed() => !UseProbability || Chance.Value < Probability;

    /// <summary>Sets the scene up before any task of the flow runs.</summary>
    public virtual void PrepareWorldAtFlowStart() { }

    /// <summary>Holds the task's row back until there is something to do, as later steps of a chain must.</summary>
    public virtual Task WaitUntilActionableAsync(CancellationToken token) => Task.CompletedTask;

    /// <summary>
    /// The task's body. The token is cancelled when the task is ended from outside or the flow is left.
    /// </summary>
    public abstract Task RunAsync(TaskRunner runner, CancellationToken token);

    /// <summary>Called before the body is cancelled: leaves the scene as a normal completion would have.</summary>
    public virtual void ForceComplete() { }

    /// <summary>Called in its place when the task is made to fail; by default it tidies in the same way.</summary>
    public virtual void ForceFail() => ForceComplete();

    public override void Check(Problems problems)
    {
        TaskTypes.CheckNames(this, problems);
        problems.Require(
            FinishConditionTask is null || IsOptional, nameof(FinishConditionTask), "needs an optional task");
    }

    /// <summary>Starts a run; disposing it undoes whatever the run registered.</summary>
    protected TaskRun BeginRun()
    {
        var run = CurrentRun = new TaskRun(TaskName);
        run.Scope.Add(() =>
        {
            // A cancelled run may clean up only after the next one has begun.
            if (CurrentRun == run) CurrentRun = null;
        });
        return run;
    }
}
