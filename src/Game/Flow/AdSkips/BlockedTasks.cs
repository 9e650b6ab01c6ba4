using Sunmerra.Core;
using static Sunmerra.Flow.TaskRunner;

namespace Sunmerra.Flow;

/// <summary>
/// The tasks of one flow that run without their skill or supply, and the two skips that can end them. The operations
/// are explained on <see cref="TaskRunner"/>.
/// </summary>
sealed class BlockedTasks(FlowQueue queue, TaskEndings endings, Action startNextBatch)
{
    const TaskSkipReason AdSkip = TaskSkipReason.AdSkip;

    readonly HashSet<AdSkipBucket> consumed = [];

    /// <summary>The first started step whose chain a skip may cut short.</summary>
    public RuntimeTask? ChainStep =>
        queue.Started().Find(record => record is { TaskData.CompletesParentChain: true, GroupId.Length: > 0 });

    public bool IsConsumed(AdSkipBucket bucket) => consumed.Contains(bucket);

    public void Consume(AdSkipBucket bucket) => consumed.Add(bucket);

    public RuntimeTask? FirstOf(AdSkipBucket bucket) => queue.Started().Find(
        record => record.RequirementsMissing && AdSkipBucketResolver.GetBucketForTask(record.TaskData) == bucket);

    /// <summary>
    /// A step that would have the player take a missing item leads straight on to where the offer waits. False for
    /// every other record, which runs as usual.
    /// </summary>
    public bool TryPassOver(RuntimeTask record)
    {
        var isTaking = record.TaskData is { MovesItsTarget: true, ReleaseAreaTypeName: null };
        if (!isTaking || !record.RequirementsMissing) return false;
        if (record.Group is not { AdSkipTargetTask: not null, WouldUseAdPathWithoutPurchase: true } group) return false;

        if (!IsConsumed(AdSkipBucketResolver.GetBucketForTask(group))) TryJump();

        // With no item and no offer, nothing could ever end the chain.
        if (!record.Completed) endings.DropChain(record.GroupId, TaskOutcome.Skipped, AdSkip);
        return true;
    }

    public bool TryJump()
    {
        if (ChainStep is not { GroupId: var chain, Group.AdSkipTargetTask: { } target }) return false;

        using var together = endings.Together();
        foreach (var record in queue.Started().FindAll(record => record.GroupId == chain)) Complete(record);
        foreach (var step in queue.Pending.FindAll(record => record.GroupId == chain))
        {
            if (step.TaskData == target)
            {
                step.IgnoreDelay = true;
                startNextBatch();
                return true;
            }
            queue.Pending.Remove(step);
            endings.ReportPassedOver(step, AdSkip);
        }
        return false;
    }

    /// <summary>What comes next starts after the skip is marked as used, so that the gates know of it.</summary>
    public bool TrySkip(AdSkipBucket bucket, Action? sideEffects, Type? areaType)
    {
        if (IsConsumed(bucket)) return false;

        using var together = endings.Together();
        sideEffects?.Invoke();
        var isHandled = sideEffects is not null || ChainStep?.Group?.AdSkipTargetTask is not null;
        TryJump();
        isHandled |= CompleteReleasesInto(areaType, AdSkip);
        isHandled |= TryCompleteFirst(bucket);
        if (isHandled) Consume(bucket);
        return isHandled;
    }

    public bool TryCompleteFirst(AdSkipBucket bucket) => CompleteAll(FirstOf(bucket) is { } first ? [first] : []);

    public bool TryCompleteUngrouped() => TryJump()
        || CompleteAll(queue.Started().FindAll(record => record is { RequirementsMissing: true, GroupId: "" }));

    public bool CompleteReleasesInto(Type? areaType, TaskSkipReason reason)
    {
        var releases = queue.Started().FindAll(record => areaType is not null
            && record.TaskData is { MovesItsTarget: true, ReleaseAreaTypeName: { } area }
            && area.Contains(areaType.Name, StringComparison.OrdinalIgnoreCase));
        foreach (var record in releases) endings.Cancel(record, TaskOutcome.Completed, reason);
        return releases.Count > 0;
    }

    public bool TryReject()
    {
        if (queue.Started().Find(record => record.RequirementsMissing) is not { } blocked) return false;

        using var together = endings.Together();
        if (blocked.GroupId == "") endings.Force(blocked, failed: true, TaskSkipReason.ForceComplete);
        else endings.DropChain(blocked.GroupId, TaskOutcome.Failed, TaskSkipReason.ParentChainSkip);
        return true;
    }

    bool CompleteAll(List<RuntimeTask> records)
    {
        using var together = endings.Together();
        records.ForEach(Complete);
        return records.Count > 0;
    }

    void Complete(RuntimeTask record) => endings.Force(record, failed: false, AdSkip);
}
