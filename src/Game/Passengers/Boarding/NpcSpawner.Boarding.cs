using Engine.Ways;
using Sunmerra.Flow;

namespace Sunmerra.Passengers;

public sealed partial class NpcSpawner
{
    Task prewarming = Task.CompletedTask;

    /// <summary>
    /// Lines passengers up at the bridge, gives them seats and behaviours, and shows them one by one.
    /// </summary>
    /// <param name="npcCount">How many; -1 for as many as pool and seats allow.</param>
    /// <param name="spawn">Where they come from, and leave to.</param>
    /// <param name="seats">Their seats, in order.</param>
    /// <param name="seatBelts">The belts of those seats.</param>
    /// <param name="customSpawnPoints">Places in the queue; without any they form a straight line.</param>
    /// <param name="wrongSeat">A seat that stays empty, for the one who takes a wrong seat.</param>
    public async Task SpawnNpcsAsync(
        int npcCount,
        SceneObject? spawn,
        IReadOnlyList<SceneObject> seats,
        IReadOnlyList<SceneObject?>? seatBelts = null,
        IReadOnlyList<SceneObject>? customSpawnPoints = null,
        SceneObject? wrongSeat = null)
    {
        if (!prewarming.IsCompleted)
            await Wait.Until(() => prewarming.IsCompleted, Lifetime);
        ClearSpawnedNpcs();
        spawnPoint = spawn;
        if (spawn is not null)
            usedNpc.AddRange(pools.Draw(npcCount, seats.Count));
        if (spawn is null || usedNpc.Count == 0)
        {
            Log.Warning("NpcSpawner: nobody boards, for want of a bridge, a seat or a passenger.");
            SitEveryone = true;
            return;
        }

        Lookalikes.Separate(usedNpc, seats);
        for (var index = 0; index < usedNpc.Count; index++)
        {
            (usedNpc[index].SeatPoint, usedNpc[index].SeatBelt) = (seats[index], seatBelts?.ElementAtOrDefault(index));
            LineUp(usedNpc[index], index, spawn, customSpawnPoints);
        }
        PartySeats.Assign(usedNpc);
        Assign(wrongSeat);
        await ShowOneByOne(BoardingLifetime);
        OnNpcSpawn?.Invoke();
    }

    /// <summary>Sends the passengers in the queue to their seats, one after another.</summary>
    public async Task InvokeNpcMovement()
    {
        var token = BoardingLifetime;
        await Wait.NextFrame(token);
        foreach (var (index, passenger) in usedNpc.ToList().Index())
        {
            if (passenger is { IsSitting: true })
                continue;
            if (passenger.IsAlive())
                passenger.Movement.Board(isEnd: false);
            await Wait.Seconds((boardingIntervalMs + (index == 0 ? firstHeadStartMs : 0)) / 1000f, token);
        }
    }

    void LineUp(NpcPassenger passenger, int index, SceneObject spawn, IReadOnlyList<SceneObject>? queue)
    {
        var own = queue is { Count: > 0 } ? queue[Math.Min(index, queue.Count - 1)] : null;
        WayMap.Current.TryNearest(own?.Position ?? line.PlaceOf(index, usedNpc.Count, spawn.Position), out var place);
        (passenger.Object.Position, passenger.Object.Rotation) = (place, (own ?? spawn).Rotation);
        passenger.ResetForSpawn();
        PassengerPools.Register(passenger);
    }

    void Assign(SceneObject? wrongSeat)
    {
        if (PassengerAssignmentService.ResolveConfig() is not { } config)
        {
            Log.Warning("NpcSpawner: no LevelPassengerConfig for current level — boarding behaviors not assigned.");
            return;
        }

        // The last of the shuffled queue: nobody has to get past them, and nobody sits in the way to their own seat.
        if (wrongSeat is not null)
            PassengerAssignmentService.AssignWrongSeats(config, [usedNpc[^1]]);
        else if (PassengerAssignmentService.GetEffectiveWrongSeatCount() > 0)
            Log.Warning($"NpcSpawner: cabin is full at {usedNpc.Count} passengers, so no spare seat is " +
                "left for the wrong-seat task — skipping the assignment.");

        foreach (var passenger in usedNpc.Where(passenger => passenger.RuntimeProfile.WrongSeat))
            passenger.WrongSeatPoint = wrongSeat;
        PassengerAssignmentService.AssignBehaviorsForBoarding(config, usedNpc);
    }

    async Task ShowOneByOne(CancellationToken token)
    {
        await Wait.NextFrame(token);
        foreach (var passenger in usedNpc.ToList())
        {
            passenger.Object.SetActive(true);
            passenger.SetWaitingPose();
            PassengerPools.Dress(passenger, usedNpc.TakeWhile(other => other != passenger).ToList());
            if (TaskManager.Instance.IsObjectTypeActive(typeof(NPCInteractable)))
                passenger.Interactable.SetTaskTargetAvailable(true);
            if (visibilityStaggerFrames > 0)
                await Wait.Frames(visibilityStaggerFrames, token);
        }
    }
}
