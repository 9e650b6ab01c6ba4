using Sunmerra.Books;
using Sunmerra.Core;
using Sunmerra.Progress;

namespace Sunmerra.Flow;

/// <summary>Why a task does not run in this flight, with a line for the log where the reason is worth one.</summary>
readonly record struct Skip(TaskSkipReason Reason, string? Explanation = null);

/// <summary>
/// The questions that decide whether a task belongs in this flight, in the order in which they are asked. One instance
/// serves one walk over the pending list. Only a batch's walk leaves traces; the other two merely look.
/// </summary>
sealed class SkipGates
{
    readonly Walk walk;
    readonly SpecialCartTaskGate specialCart;
    readonly DataManager? data = DataManager.InstanceIfExists;
    readonly bool ownsSpecialRequests = SpecialRequestOwnership.HasAnyOwned();

    SkipGates(Walk walk, SpecialCartTaskGate specialCart)
    {
        this.walk = walk;
        this.specialCart = specialCart;
    }

    enum Walk { Batch, Preparation, Peek }

    bool IsCelebrityFlight => data?.IsCelebrityFlight ?? false;

    /// <summary>For records that are about to start.</summary>
    public static SkipGates ForBatch(SpecialCartTaskGate specialCart) => new(Walk.Batch, specialCart);

    /// <summary>For deciding, at the start of a flow, which tasks may set the scene up.</summary>
    public static SkipGates ForPreparation() => new(Walk.Preparation, new SpecialCartTaskGate());

    /// <summary>For looking ahead at what will run.</summary>
    public static SkipGates ForPeek() => new(Walk.Peek, new SpecialCartTaskGate());

    /// <summary>The first gate that keeps the record out; null when it passes them all.</summary>
    public Skip? FirstThatHolds(RuntimeTask record)
    {
        var task = record.TaskData;
        return When(record.PlacementSuppressed, TaskSkipReason.PlacementInactive)
            ?? BelowLevel(task, record.SlotMinimumLevel, "slot minimum")
            ?? When(HasRunOnce(task), TaskSkipReason.RunOnceConsumed)
            ?? EarlyPlaythrough(task)
            ?? BelowLevel(task, task.OverrideLevelGate ? task.MinimumLevel : 0, "minimum")
            ?? When(PassengerConfigTaskGate.ShouldSkipTask(task), TaskSkipReason.PassengerConfigDisabled)
            ?? SpecialCart(task)
            ?? Requirements(record)
            ?? Probability(record)
            ?? Alternation(task)
            ?? When(IsIdleGroup(task), TaskSkipReason.PassengerConfigDisabled);
    }

    static Skip? When(bool holds, TaskSkipReason reason) => holds ? new Skip(reason) : null;

    static Skip Explained(BaseTaskSo task, TaskSkipReason reason, string why) =>
        new(reason, $"Skipping task '{task.TaskName}' {why}");

    bool IsIdleGroup(BaseTaskSo task) =>
        // A group without any step is an author's slip, which the expansion reports as such.
        task is TaskGroupSO group && (walk == Walk.Peek || group.InnerTasks.Any(step => step is not null))
            && PassengerConfigTaskGate.ShouldSkipEntireGroup(group);

    static Skip? Probability(RuntimeTask record) => record.ShouldRunProbability
        ? null
        : new Skip(
            TaskSkipReason.ProbabilityRoll, $"Skipping probabilistic task (rolled {record.TaskData.Probability:P0})");

    bool HasRunOnce(BaseTaskSo task) =>
        task.HasRunOnceKey && data is not null && SaveGameBridge.IsTutorialCompleted(task.RunOnceCompletionKey);

    Skip? BelowLevel(BaseTaskSo task, int minimum, string what) =>
        minimum > 0 && data is { IsCelebrityFlight: false, SceneLevel: var level } && level < minimum
            ? Explained(task, TaskSkipReason.MinimumLevel, $"— scene level {level} below {what} {minimum}.")
            : null;

    Skip? EarlyPlaythrough(BaseTaskSo task) => data is not null && data.ShouldSkipInFlightContentTask(task)
        ? Explained(
            task, TaskSkipReason.EarlyPlaythrough, $"— early level {data.SceneLevel} content gate (no ad path).")
        : null;

    Skip? SpecialCart(BaseTaskSo task)
    {
        if (walk != Walk.Preparation) specialCart.AdvancePhaseBoundary(task);
        return !ownsSpecialRequests && specialCart.ShouldSkipTask(task)
            ? Explained(
                task, TaskSkipReason.SpecialRequestAdOnlyPath, "— no owned special-request content (ad-only path).")
            : null;
    }

    Skip? Requirements(RuntimeTask record)
    {
        var task = record.TaskData;
        var lacksSkill = task.RequiredSkillItem is { } skill && !IsCelebrityFlight
            && !SkillManager.Instance.IsSkillOwned(skill);
        var lacksSupply = task.RequiredContentSubCategory is { } supply
            && !ContentManager.Instance.IsPurchased(supply);
        if (task.AllowWhenRequirementsMissing) return AdPath(record, lacksSkill, lacksSupply);
        if (!lacksSkill) return When(lacksSupply, TaskSkipReason.ContentNotPurchased);

        var why = $"due to missing skill requirement: {task.RequiredSkillItem!.SkillName} (not owned)";
        return Explained(task, TaskSkipReason.SkillRequirement, why);
    }

    /// <summary>A task that may lack something goes on blocked, as long as its skip is still to be had.</summary>
    Skip? AdPath(RuntimeTask record, bool lacksSkill, bool lacksSupply)
    {
        const string Used = "because an ad skip was already consumed in this flow.";
        var task = record.TaskData;
        if (lacksSkill && !AdSkipBucketResolver.IsFlowAdSkipAvailable(AdSkipBucketResolver.GetBucketForTask(task)))
            return Explained(task, TaskSkipReason.SkillRequirement, Used);
        if (AdSkipBucketResolver.ShouldSkipTaskForConsumedBucket(task))
            return Explained(task, TaskSkipReason.AdSkip, Used);

        if (walk == Walk.Batch && (lacksSkill || lacksSupply))
            record.RequirementsMissingReason =
                lacksSupply ? TaskSkipReason.ContentNotPurchased : TaskSkipReason.SkillRequirement;
        return null;
    }

    Skip? Alternation(BaseTaskSo task)
    {
        if (walk != Walk.Batch || !task.Alternates) return null;
        var encounter = ++World.Local<AlternatingEncounters>().Count;
        return encounter % 2 == 1
            ? null
            : new Skip(
                TaskSkipReason.AlternatingSkip,
                $"Skipping AlternatingInteractObjectTask (run-skip cycle, encounter #{encounter})");
    }

    // Counts across flights, for as long as the game runs.
    sealed class AlternatingEncounters
    {
        public int Count { get; set; }
    }
}
