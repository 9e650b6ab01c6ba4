using Sunmerra.Cabin;
using Sunmerra.Flow;

namespace Sunmerra.Service;

/// <summary>Folds all tray tables down, or up.</summary>
public sealed class AutoFoodTray : InstantTask
{
    /// <summary>Down; otherwise up.</summary>
    [Authored] bool open;

    protected override void Run(TaskRunner runner) =>
        TaskTargets.Objects<SeatTrayObject>().ForEach(tray => tray.ChangeStatus(open));
}
