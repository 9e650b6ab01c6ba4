using Sunmerra.Core;
using Sunmerra.Flow;

namespace Sunmerra.Passengers;

/// <summary>Picks the moment for a passenger's offer of a while without interstitials: once in a flight.</summary>
public sealed class NoAdsOfferCue : Component
{
    /// <summary>Tasks during which the player walks the aisle and nobody wants anything.</summary>
    [Authored] List<BaseTaskSo> quietTasks = [];

    [Authored(Min = 1)] float displayDurationSeconds = 20;

    protected override void OnEnable() => EventManager.Subscribe<TaskStart>(OnTaskStart, WhileEnabled);

    void OnTaskStart(TaskStart started)
    {
        if (quietTasks.Exists(task => task.TaskName == started.TaskName))
            Enabled = !IngameNoAdsNpcOffer.TryStart(displayDurationSeconds);
    }
}
