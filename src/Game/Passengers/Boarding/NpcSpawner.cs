using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Flow;

namespace Sunmerra.Passengers;

/// <summary>Brings the passengers of a flight aboard, knows who they are, and sends them out again.</summary>
public sealed partial class NpcSpawner : LocalSingleton<NpcSpawner>, IGreetedGuests
{
    const float SitReportSeconds = 2;

    /// <summary>The people of an ordinary flight. Nobody is repeated before all were used.</summary>
    [Authored] List<Template> passengerPrefabs = [];

    /// <summary>The people of celebrity flights, those who fly together next to each other.</summary>
    [Authored] List<Template> celebrityPrefabs = [];

    /// <summary>Parent of every passenger who is not in a seat. It must stay active.</summary>
    [Authored] SceneObject poolRoot = null!;

    /// <summary>How passengers line up where the level has no queue of its own.</summary>
    [Authored] BoardingLine line = new();

    /// <summary>Frames between showing two passengers, so that no single frame pays for all.</summary>
    [Authored(Min = 0)] int visibilityStaggerFrames = 2;

    /// <summary>
    /// Milliseconds between two passengers setting off for their seats. With the queue's spacing and their speed it
    /// makes the time that the player has to greet each, so change the three together.
    /// </summary>
    [Authored(Min = 0)] int boardingIntervalMs = 1200;

    /// <summary>
    /// Milliseconds more after the first, who comes from behind the door. The player sees all others coming.
    /// </summary>
    [Authored(Min = 0)] int firstHeadStartMs = 2000;

    /// <summary>Milliseconds between two passengers standing up to leave.</summary>
    [Authored(Min = 0)] int releaseIntervalMs = 800;

    readonly List<NpcPassenger> usedNpc = [];
    PassengerPools pools = null!;
    SceneObject? spawnPoint;
    int sitCounter;

    /// <summary>Ends with this boarding, so that nothing of it reaches into the next.</summary>
    CancellationTokenSource? thisBoarding;

    /// <summary>Raised when a boarding has shown all its passengers.</summary>
    public event Action? OnNpcSpawn;

    /// <summary>The passengers of this flight in boarding order, as a live list; nobody while there is no spawner.</summary>
    public static List<NpcPassenger> Boarded => InstanceIfExists?.usedNpc ?? [];

    /// <summary>Whether as many have sat down as have boarded.</summary>
    public bool SitEveryone { get; private set; }

    CancellationToken BoardingLifetime =>
        (thisBoarding ??= CancellationTokenSource.CreateLinkedTokenSource(Lifetime)).Token;

    /// <summary>Everybody from whom this flight's passengers are drawn.</summary>
    public IReadOnlyList<NpcPassenger> GetAllNpcs() => pools.InUse;

    /// <summary>Makes sure that so many can board. A celebrity flight has only its celebrities.</summary>
    public void EnsurePoolCapacity(int required) => pools.Grow(required);

    /// <summary>Takes everybody out of the cabin at once.</summary>
    public void ClearSpawnedNpcs()
    {
        thisBoarding?.Cancel();
        thisBoarding?.Dispose();
        thisBoarding = null;
        usedNpc.Clear();
        (SitEveryone, sitCounter) = (false, 0);
        PassengerAssignmentService.ClearRecentAssignees();
        SleepingPassengerService.ClearIntenders();
        pools.PutAway();
    }

    /// <summary>Takes a pooled passenger off whatever they hang on, without moving them.</summary>
    public void ReturnToPoolRoot(NpcPassenger passenger)
    {
        if (pools.Holds(passenger))
            passenger.Object.SetParent(poolRoot, keepWorldPose: true);
    }

    /// <summary>Counts one sit-down.</summary>
    public void PassengerSit()
    {
        var excused = LevelManager.Instance.SuspectMode ? 1 : 0;
        SitEveryone |= ++sitCounter >= usedNpc.Count - excused;
    }

    /// <summary>Counts a sit-down that begins now, once it has had time to finish.</summary>
    internal void ReportSitDown() => CountSitDownLater(BoardingLifetime).Forget();

    protected override void OnCreate()
    {
        base.OnCreate();
        pools = new PassengerPools(passengerPrefabs, celebrityPrefabs, poolRoot);
    }

    protected override void OnEnable() =>
        EventManager.Subscribe<SceneLoadedEvent>(OnSceneLoaded, WhileEnabled);

    async Task CountSitDownLater(CancellationToken token)
    {
        await Wait.RealSeconds(SitReportSeconds, token);
        PassengerSit();
    }

    void OnSceneLoaded(SceneLoadedEvent loaded)
    {
        if (loaded.SceneType is not (ESceneType.GameLevel or ESceneType.CharacterRoom or ESceneType.Airport))
            return;

        ClearSpawnedNpcs();
        if (loaded.SceneType != ESceneType.GameLevel)
            return;

        if (LevelController.InstanceIfExists is { } level)
            pools.Grow(level.ResolveDesiredPassengerCount());
        else
            Log.Warning("NpcSpawner: no LevelController on level load — passenger pool not sized, nobody will board.");
        prewarming = pools.Prewarm(BoardingLifetime);
        prewarming.Forget();
    }

    // Nothing here calls what follows.

    /// <inheritdoc cref="Boarded"/>
    public IReadOnlyList<NpcPassenger> GetUsedNpcs() => usedNpc;

    /// <summary>Forgets a passenger for good.</summary>
    public void RemoveNpcFromLists(NpcPassenger passenger)
    {
        usedNpc.Remove(passenger);
        pools.Remove(passenger);
    }
}
