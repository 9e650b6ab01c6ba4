using Engine.Ways;

namespace Sunmerra.Passengers;

public sealed partial class NpcSpawner
{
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

        var aboard = usedNpc.Where(passenger => passenger.IsAlive() && passenger.Object.IsActive);
        foreach (var (passenger, _, way) in aboard.Select(WayOut).OrderBy(candidate => candidate.Length).ToList())
        {
            passenger.Interactable.EnableInteract();
            passenger.SetLeaveDestination(spawnPoint, way);
            passenger.LeftThePlane(isEnd: true);
            await Wait.Seconds(releaseIntervalMs / 1000f, token);
        }
    }

    ReleaseCandidate WayOut(NpcPassenger passenger)
    {
        if (!spawnPoint.IsAlive())
            return new(passenger, 0, null);

        var way = new Way();
        var (from, to) = (passenger.Object.Position, spawnPoint.Position);
        var length = WayMap.Current.Find(from, to, way) ? way.Length : Vector3.Distance(from, to);
        return new(passenger, length, way.Status == WayStatus.Complete ? way : null);
    }

    readonly record struct ReleaseCandidate(NpcPassenger Passenger, float Length, Way? Way);
}
