using Engine.Picture;
using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Flow;
using Sunmerra.Progress;

namespace Sunmerra.Passengers;

/// <summary>Fits the flight's scene to the level in play: its colours, and how many passengers board.</summary>
public sealed partial class LevelController : LocalSingleton<LevelController>
{
    /// <summary>The levels of a scene that runs without the level manager.</summary>
    [Authored] LevelDatabaseSO? levelDatabase;

    /// <summary>Whether the level is applied on creation.</summary>
    [Authored] bool applyOnAwake = true;

    /// <summary>The material that all seats share; the level's is copied into it.</summary>
    [Authored] Material? defaultSeatMaterial;

    /// <summary>The same for the hull.</summary>
    [Authored] Material? defaultAircraftExteriorMaterial;

    /// <summary>The same for the cabin's walls.</summary>
    [Authored] Material? defaultAircraftWallMaterial;

    /// <summary>The same for the floor.</summary>
    [Authored] Material? defaultFloorMaterial;

    /// <summary>Where passengers wait to board; without one they form a line at the bridge's spawn point.</summary>
    [Authored] BoardingQueue? queue;

    /// <summary>Which of the scene's own levels is played without the level manager.</summary>
    [Authored(Min = 0)] public int LevelIndex { get; private set; }

    /// <summary>That level.</summary>
    public LevelSO? CurrentLevel => levelDatabase?.GetLevel(LevelIndex);

    /// <summary>The colour of the seats.</summary>
    public Color SeatColor => defaultSeatMaterial?.Color ?? Color.White;

    /// <summary>The places of the queue, head first.</summary>
    public IReadOnlyList<SceneObject> CustomSpawnPoints => queue?.Points ?? [];

    LevelSO? LevelInPlay => LevelManager.Instance.ActiveLevel ?? CurrentLevel;

    /// <summary>Dresses the cabin in a level's materials.</summary>
    public void ApplyLevel(LevelSO? level)
    {
        if (level is null)
        {
            Log.Error("LevelController: ApplyLevel called with null LevelSO.");
            return;
        }
        Copy(level.SeatMaterial, defaultSeatMaterial, "Seat");
        Copy(level.AircraftExteriorMaterial, defaultAircraftExteriorMaterial, "AircraftExterior");
        Copy(level.AircraftWallMaterial, defaultAircraftWallMaterial, "AircraftWall");
        Copy(level.FloorMaterial, defaultFloorMaterial, "Floor");
    }

    /// <summary>Applies one of the scene's own levels and remembers which.</summary>
    public void ApplyLevel(int index)
    {
        if (levelDatabase is null)
            Log.Error("LevelController: levelDatabase is not assigned.");
        else if (levelDatabase.GetLevel(index) is not { } level)
            Log.Error($"LevelController: no LevelSO found at index {index} (database has {levelDatabase.Count}).");
        else
        {
            LevelIndex = index;
            ApplyLevel(level);
        }
    }

    public void ApplyCurrentLevel() => ApplyLevel(LevelIndex);

    /// <summary>How many should board: what the level asks for, as far as seats and queue have room.</summary>
    public int ResolveDesiredPassengerCount()
    {
        var count = PlaneManager.Instance.SpawnOrder.Count;
        if (DataManager.Instance is { IsCelebrityFlight: true } data)
            count = Math.Min(count, data.CelebrityPassengerCount);
        else if (LevelInPlay is { PassengerCount: > 0 } level)
            count = Math.Min(count, level.PassengerCount);

        var places = CustomSpawnPoints.Count;
        if (places == 0 || count <= places)
            return Math.Max(count, 0);

        Log.Warning($"{Object.Name}: {count} passengers requested but only {places} boarding queue points are " +
            "authored — clamping. Extend customSpawnPoints (and the bridge floor + NavMesh) to board more.");
        return places;
    }

    /// <summary>Chooses the seats and has the passengers lined up at the bridge.</summary>
    public async Task SpawnNpcAsync()
    {
        var spawner = NpcSpawner.Instance;
        if (PlaneManager.InstanceIfExists is not { } plane)
        {
            await spawner.SpawnNpcsAsync(npcCount: 0, spawn: null, seats: []);
            return;
        }

        plane.PrepareSpawnOrder();
        var boarded = ResolveDesiredPassengerCount();
        spawner.EnsurePoolCapacity(boarded);
        if (PassengerAssignmentService.GetEffectiveWrongSeatCount() > 0)
            boarded = Math.Min(boarded, Math.Max(plane.SpawnOrder.Count - 1, 1));

        plane.CloseUp(boarded);
        plane.EnsureMinFoodOrderableSeatsInPrefix(boarded, PlaneManager.MinFoodOrderableBoardedSeats);
        plane.EnsureMinPerColumnInPrefix(boarded, LevelInPlay?.MinPassengersPerColumn ?? 0);
        plane.FillRowsFromTheWindow(boarded);
        await spawner.SpawnNpcsAsync(boarded, BridgeController.Instance.SpawnPoint,
            plane.GetSeatPoints(), plane.GetSeatBelts(), CustomSpawnPoints, plane.GetUnusedSeat(boarded));
        queue?.ComeUp(NpcSpawner.Boarded);
    }

    /// <summary>Whoever is to fly sits in their seat at once, however far the boarding has come.</summary>
    public async Task SeatEverybodyAtOnce()
    {
        var guests = NpcSpawner.Boarded;
        if (guests.Count == 0 || guests.Any(guest => !guest.IsActive))
            await SpawnNpcAsync();
        NpcSpawner.Instance.SeatEverybodyAtOnce();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        if (LevelManager.InstanceIfExists is { } levels)
        {
            levels.LevelApplied += ApplyLevel;
            WhileAlive.Add(() => levels.LevelApplied -= ApplyLevel);
        }

        if (!applyOnAwake)
            return;
        if (LevelManager.Instance.ActiveLevel is { } level)
            ApplyLevel(level);
        else
            ApplyCurrentLevel();
    }

    static void Copy(Material? source, Material? target, string label)
    {
        if (target is null)
            Log.Warning($"LevelController: default {label} material is not assigned.");
        else if (source is not null)
            target.CopyFrom(source);
    }

    // Nothing here calls what follows.

    /// <summary>Chooses one of the scene's own levels without applying it.</summary>
    public void SetLevelIndex(int index) => LevelIndex = Math.Max(index, 0);
}
