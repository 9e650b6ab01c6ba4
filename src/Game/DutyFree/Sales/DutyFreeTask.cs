using Sunmerra.Flow;
using Sunmerra.Passengers;

namespace Sunmerra.DutyFree;

/// <summary>A step of the duty-free sale.</summary>
public abstract class DutyFreeTask : BaseTaskSo
{
    const float LookAgainSeconds = 0.25f;

    /// <summary>What is for sale; by default what was in the step before.</summary>
    [Authored] public DutyFreeProductCatalogSO? ProductCatalog { get; init; }

    public override bool IsDisabledByPassengerConfig => PassengerAssignmentService.GetConfiguredDutyFreeCount() < 1;

    public override void ForceComplete() => CurrentRun?.Complete();

    /// <summary>Makes the task's catalogue the one in use, and answers which that is.</summary>
    protected DutyFreeProductCatalogSO? UseCatalog()
    {
        ProductCatalog?.RegisterAsRuntimeInstance();
        return DutyFreeProductCatalogSO.RuntimeInstance;
    }

    /// <summary>Looks for customers until there are some, or so many real seconds have gone by.</summary>
    protected static async Task<List<T>> AwaitCustomers<T>(Func<List<T>> find, float seconds, CancellationToken token)
    {
        var deadline = Clock.UnscaledTime + seconds;
        var found = find();
        while (found.Count == 0 && Clock.UnscaledTime < deadline)
        {
            await Wait.Seconds(LookAgainSeconds, token);
            found = find();
        }
        return found;
    }
}
