/*
 * Sends the boarded passengers out one after another. ReleaseNpc starts Release unless one is
 * running; that measures everybody's way to spawnPoint through WayOut, then sets them off by
 * ascending length. Its waits use this boarding's token, so ClearSpawnedNpcs cuts the release
 * short.
 */
using Engine.Ways;
using Sunmerra.Flow;

namespace Sunmerra.Passengers;

public sealed partial class NpcSpawner
{
    /// <summary>Finding the ways out of a full cabin all at once would drop a frame.</summary>
    const int WaysPerFrame = 6;

    bool isReleasing;

    /// <summary>Starts the deboarding: the passengers stand up one by one, the nearest to the exit first.</summary>
    public void ReleaseNpc()
    {
        if (isReleasing)
            Log.Debug("NpcSpawner: the passengers are leaving already.");
        else
            Release(BoardingLifetime).Forget();
    }

    async Task Release(CancellationToken token)
    {
        using var scope = new Scope();
        isReleasing = true;
        scope.Add(() => isReleasing = false);

        var candidates = new List<ReleaseCandidate>();
        // Copied up front, as usedNpc may change during the waits; 13 passengers make groups of 6,
        // 6 and 1.
        foreach (var some in usedNpc.Where(one => one.IsAlive() && one.Object.IsActive).Chunk(WaysPerFrame).ToList())
        {
            if (candidates.Count > 0)
                await Wait.NextFrame(token);
            candidates.AddRange(some.Select(WayOut));
        }

        var ownInterval = LevelManager.Instance.ActiveLevel?.ReleaseIntervalMs ?? 0;
        // A level's interval counts only above zero; else 800 in releaseIntervalMs gives 0.8
        // seconds.
        var interval = (ownInterval > 0 ? ownInterval : releaseIntervalMs) / 1000f;
        foreach (var (passenger, _, way) in candidates.OrderBy(candidate => candidate.Length))
        {
            if (!passenger.IsActive)
                continue;
            passenger.Interactable.EnableInteract();
            passenger.Movement.SetLeaveDestination(spawnPoint, way);
            passenger.Movement.Leave(isEnd: true);
            await Wait.Seconds(interval, token);
        }
    }

    ReleaseCandidate WayOut(NpcPassenger passenger)
    {
        // With equal lengths the stable OrderBy keeps boarding order.
        if (!spawnPoint.IsAlive())
            return new(passenger, 0, null);

        var way = new Way();
        var (from, to) = (passenger.Object.Position, spawnPoint.Position);
        // Without a way the straight line serves for sorting; an incomplete way lends its length
        // but is not passed on.
        var length = WayMap.Current.Find(from, to, way) ? way.Length : Vector3.Distance(from, to);
        return new(passenger, length, way.Status == WayStatus.Complete ? way : null);
    }

    readonly record struct ReleaseCandidate(NpcPassenger Passenger, float Length, Way? Way);
}
