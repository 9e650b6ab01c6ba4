using Sunmerra.Core;

namespace Sunmerra.Flow;

// A task that lacks its skill or supply may start all the same, blocked. The player then watches an ad, pays gems or
// declines; the drop points find out which, and call in here.
public sealed partial class TaskRunner
{
    /// <summary>A flow allows one skip of each sort.</summary>
    public enum AdSkipBucket
    {
        /// <summary>Requests of passengers and pilots.</summary>
        Special,

        /// <summary>Extinguisher, first-aid kit and vomit bags.</summary>
        Emergency,
    }

    BlockedTasks? Blocked => run?.Blocked;

    /// <inheritdoc cref="AdSkipBucketResolver.GetBucketForTask"/>
    public AdSkipBucket GetAdSkipBucket(BaseTaskSo? task) => AdSkipBucketResolver.GetBucketForTask(task);

    /// <summary>Whether this flow has not used the skip yet.</summary>
    public bool IsAdSkipAvailable(AdSkipBucket bucket) => !HasConsumedAdSkipForBucket(bucket);

    /// <summary>Whether this flow has used the skip.</summary>
    public bool HasConsumedAdSkipForBucket(AdSkipBucket bucket) => Blocked?.IsConsumed(bucket) ?? false;

    /// <summary>Marks the skip as used for the rest of the flow.</summary>
    public void ConsumeAdSkip(AdSkipBucket bucket) => Blocked?.Consume(bucket);

    /// <summary>Whether a blocked task is active: one of the bucket, or without a bucket any.</summary>
    public bool HasAnyRequirementsMissingActiveTask(AdSkipBucket? bucket = null) =>
        ForAny(bucket, one => Blocked?.FirstOf(one) is not null);

    /// <summary>Whether a blocked task is active whose skip is still to be had.</summary>
    public bool CanOfferAdSkipForMissingRequirementsTask(AdSkipBucket? bucket = null) =>
        ForAny(bucket, one => IsAdSkipAvailable(one) && HasAnyRequirementsMissingActiveTask(one));

    /// <summary>
    /// Delivers a skip that an ad or gems have paid for. False, with nothing done and nothing used up, when the skip is
    /// gone or there is nothing to skip.
    /// </summary>
    /// <param name="bucket">The skip to use.</param>
    /// <param name="sideEffects">What the caller delivers itself; it runs first.</param>
    /// <param name="releaseAreaType">Tasks that want something put into such an area are completed too.</param>
    public bool CompleteAdSkipSuccess(AdSkipBucket bucket, Action? sideEffects = null, Type? releaseAreaType = null) =>
        Blocked?.TrySkip(bucket, sideEffects, releaseAreaType) ?? false;

    /// <summary>Delivers the skip of the bucket, or without a bucket the first that has anything to skip.</summary>
    public bool TryAdSkipFirstBlockedActiveTask(AdSkipBucket? bucket = null) =>
        ForAny(bucket, one => CompleteAdSkipSuccess(one));

    /// <inheritdoc cref="AdSkipBucketResolver.ShouldSkipTaskForConsumedBucket"/>
    public bool ShouldSkipEntireTaskForConsumedAdSkip(BaseTaskSo? task) =>
        AdSkipBucketResolver.ShouldSkipTaskForConsumedBucket(task);

    /// <summary>The player declined: the first blocked task fails, and with it its chain. No skip is used.</summary>
    public bool RejectAdSkipForBlockedTask() => Blocked?.TryReject() ?? false;

    /// <summary>Fails the active tasks, but for optional ones, that work on exactly this class.</summary>
    public void FailActiveTasksTargeting(Type type)
    {
        var aimed = run?.Queue.Active.FindAll(record => record.TaskData.TargetObjectTypeName == type.Name) ?? [];
        foreach (var record in aimed) run!.Endings.Force(record, failed: true, TaskSkipReason.Timeout);
    }

    /// <summary>Fails the first active task of exactly this class, if there is one.</summary>
    public bool FailFirstActiveTaskOfType(Type? taskType, TaskSkipReason reason)
    {
        if (Started().Find(record => record.TaskData.GetType() == taskType) is not { } first) return false;

        using var together = run!.Endings.Together();
        run.Endings.Force(first, failed: true, reason);
        return true;
    }

    static bool ForAny(AdSkipBucket? bucket, Func<AdSkipBucket, bool> holds) =>
        bucket is { } one ? holds(one) : holds(AdSkipBucket.Special) || holds(AdSkipBucket.Emergency);

    // Nothing here calls what follows.

    /// <inheritdoc cref="ConsumeAdSkip"/>
    public void ConsumeAdSkipForBucket(AdSkipBucket bucket) => ConsumeAdSkip(bucket);

    /// <summary>The chain that a skip would cut short.</summary>
    public string? GetActiveChainGroupId() => Blocked?.ChainStep?.GroupId;

    /// <summary>Completes that chain's steps up to its group's target, and starts the target without delay.</summary>
    public bool TryAdSkipToGroupTarget() => Blocked?.TryJump() ?? false;

    /// <summary>Scores and announces a record that will never start as if it had been done.</summary>
    public void CompleteSkippedTaskAsCompleted(RuntimeTask record, TaskSkipReason reason) =>
        run?.Endings.ReportPassedOver(record, reason);

    /// <summary>Completes the first blocked task of the bucket and leaves the skip unused.</summary>
    public bool TryCompleteBlockedTaskForBucketWithoutConsume(AdSkipBucket bucket) =>
        Blocked?.TryCompleteFirst(bucket) ?? false;

    /// <summary>Completes the tasks that want something put into such an area, and leaves the scene alone.</summary>
    public bool CompleteActiveReleaseObjectTasksForArea(Type? releaseAreaType, TaskSkipReason reason) =>
        Blocked?.CompleteReleasesInto(releaseAreaType, reason) ?? false;

    /// <summary>Jumps if a chain allows it, else completes every blocked task outside a group.</summary>
    public bool TryAdSkipBlockedNonGroupTasks() => Blocked?.TryCompleteUngrouped() ?? false;
}
