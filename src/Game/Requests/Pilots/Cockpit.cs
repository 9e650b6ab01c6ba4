using Sunmerra.Cabin;
using Sunmerra.Flow;
using Sunmerra.Progress;

namespace Sunmerra.Requests;

/// <summary>What every task does that lets a pilot ask for something.</summary>
public static class Cockpit
{
    /// <summary>The pilots' points, always in the same order.</summary>
    public static List<PilotInteractable> Pilots => TaskTargets.Objects<PilotInteractable>();

    /// <summary>Why no pilot could be brought anything at drop points of this class, if that is so.</summary>
    public static string? FindObstacle(string dropPointTypeName) =>
        TaskTypes.Find(dropPointTypeName) is not { } type ? $"type not found: {dropPointTypeName}"
        : Pilots.Count == 0 ? "no PilotInteractable found."
        : TaskTargets.Objects(type).Count == 0 ? $"no {dropPointTypeName} found."
        : null;

    /// <summary>The pilot whose turn it is, or the next who can. The turn moves on, and is saved.</summary>
    public static PilotInteractable? TakeTurn(Predicate<PilotNpc> can)
    {
        var pilots = Pilots;
        int first = DataManager.Instance.GetLastPilotActionIndex(pilots.Count);
        for (int step = 0; step < pilots.Count; step++)
        {
            int index = (first + step) % pilots.Count;
            if (!can(pilots[index].Pilot)) continue;
            DataManager.Instance.AdvanceLastPilotActionIndex(pilots.Count, index);
            return pilots[index];
        }
        return null;
    }

    /// <summary>
    /// Makes a pilot a target who stands in for a drop point, their own or else the nearest, until the scope ends.
    /// </summary>
    public static void Bind(PilotInteractable point, IReadOnlyList<ReleaseAreaGrid> dropPoints, Scope scope)
    {
        var area = dropPoints.OfType<PilotUniversalReleaseArea>().FirstOrDefault(it => it.IsLinkedToPilot(point.Pilot))
            ?? dropPoints.MinBy(other => Vector3.DistanceSquared(other.Object.Position, point.Object.Position))!;
        (area as PilotUniversalReleaseArea)?.BindToPilot(point);
        point.SetServing(area);
        point.SetTaskTargetAvailable(true);
        scope.Add(() =>
        {
            // Another task may have taken the pilot over, as it does when they faint.
            if (!point.IsAlive() || point.Pilot.IsRequestActive) return;
            point.SetTaskTargetAvailable(false);
            point.ResetServing();
            (area as PilotUniversalReleaseArea)?.ClearPilotBinding();
        });
    }
}
