using Sunmerra.Cabin;
using Sunmerra.Flow;
using Sunmerra.Progress;

namespace Sunmerra.Passengers;

/// <summary>
/// The people who can board, ordinary and famous. Those who are not aboard wait hidden under one root.
/// </summary>
sealed class PassengerPools(List<Template> passengerTemplates, List<Template> celebrityTemplates, SceneObject root)
{
    /// <summary>The level whose clothes the passengers of the very first flight wear.</summary>
    const int OnboardingLook = 3;

    readonly List<Template> templateOrder = [.. passengerTemplates];
    readonly List<NpcPassenger> ordinary = [];
    readonly List<NpcPassenger> celebrities = [];

    /// <summary>The pool from which this flight boards.</summary>
    public List<NpcPassenger> InUse => IsCelebrityFlight ? celebrities : ordinary;

    static bool IsCelebrityFlight => DataManager.Instance.IsCelebrityFlight;

    /// <summary>Makes a passenger's interaction point and serving areas known to the tasks.</summary>
    public static void Register(NpcPassenger passenger)
    {
        foreach (var thing in passenger.Object.AllInChildren<BaseObject>(true))
            ObjectManager.Instance.RegisterObject(thing);
    }

    /// <summary>
    /// Puts on the clothes of the level in play, and what tells of the passenger's party, in colours that differ from
    /// those of the others.
    /// </summary>
    public static void Dress(NpcPassenger passenger, IReadOnlyList<NpcPassenger> others)
    {
        var level = LevelManager.Instance.IsOnboardingLevelActive
            ? OnboardingLook
            : SceneLoadManager.Instance.TaskLevelIndex;
        passenger.Object.Get<NpcBodyMaterialVariant>()?.ApplyForLevel(level);

        var party = passenger.Object.Get<PartyWear>();
        party?.PutOn();
        passenger.Object.Get<TopDye>()?.Choose(LevelController.Instance.SeatColor, party?.Color, others);
    }

    public bool Holds(NpcPassenger passenger) => ordinary.Contains(passenger) || celebrities.Contains(passenger);

    public void Remove(NpcPassenger passenger)
    {
        ordinary.Remove(passenger);
        celebrities.Remove(passenger);
    }

    public void Grow(int required)
    {
        if (required < 1)
            return;

        DropDestroyed();
        if (IsCelebrityFlight)
            GrowCelebrities();
        else
            GrowOrdinary(required);
        NpcBodyMaterialVariant.AssignAppearanceOffsets(InUse);
    }

    /// <summary>
    /// Chooses who boards: ordinary people at random, celebrities pair after pair from flight to flight.
    /// </summary>
    public List<NpcPassenger> Draw(int wanted, int seats)
    {
        var pool = InUse;
        if (wanted > pool.Count)
            Log.Warning($"NpcSpawner: {wanted} passengers requested but the pool holds {pool.Count} — " +
                $"boarding {pool.Count}. EnsurePoolCapacity should have run on level load.");

        var count = Math.Min(wanted < 0 ? pool.Count : wanted, seats);
        if (!IsCelebrityFlight)
            Chance.Shuffle(pool);
        return [.. pool.Skip(IsCelebrityFlight && count > 0 ? TakeCelebrityTurn() : 0).Take(count)];
    }

    /// <summary>Resets and hides everybody.</summary>
    public void PutAway()
    {
        DropDestroyed();
        foreach (var passenger in ordinary.Concat(celebrities))
        {
            passenger.ResetBoardingState();
            passenger.DisableAllOptionalSystems();
            passenger.Object.SetParent(root, keepWorldPose: true);
            (passenger.SeatPoint, passenger.SeatBelt) = (null, null);
            Hide(passenger);
        }
    }

    /// <summary>Pays for showing each passenger the first time ahead of the boarding, one a frame.</summary>
    public async Task Prewarm(CancellationToken token)
    {
        await Wait.Frames(2, token);
        foreach (var passenger in InUse.Where(passenger => !passenger.Object.IsActiveSelf).ToList())
        {
            passenger.Object.SetActive(true);
            Dress(passenger, []);
            passenger.Suitcase.Prewarm();
            passenger.Object.SetActive(false);
            await Wait.NextFrame(token);
        }
    }

    static void Hide(NpcPassenger passenger)
    {
        passenger.Object.SetActive(false);
        foreach (var thing in passenger.Object.AllInChildren<BaseObject>(true))
            ObjectManager.InstanceIfExists?.UnregisterObject(thing, skipFallback: true);
    }

    void DropDestroyed()
    {
        ordinary.RemoveAll(passenger => !passenger.IsAlive());
        celebrities.RemoveAll(passenger => !passenger.IsAlive());
    }

    void GrowOrdinary(int required)
    {
        if (ordinary.Count < required && templateOrder.Count == 0)
        {
            Log.Error($"NpcSpawner: passengerPrefabs is empty — cannot grow the pool from {ordinary.Count} to " +
                $"{required}. Assign the leaf prefabs in the spawner's template list.");
            return;
        }

        // Shuffled only once, or a pool that grows again would get twins while other people are still unused.
        if (ordinary.Count == 0)
            Chance.Shuffle(templateOrder);
        while (ordinary.Count < required)
            ordinary.Add(Create(templateOrder[ordinary.Count % templateOrder.Count]));
    }

    void GrowCelebrities()
    {
        celebrities.AddRange(celebrityTemplates.Skip(celebrities.Count).Select(Create).ToList());
        var wanted = DataManager.Instance.CelebrityPassengerCount;
        if (wanted > celebrities.Count)
            Log.Warning($"NpcSpawner: celebrity flight wants {wanted} passengers but only {celebrities.Count} " +
                "celebrity prefabs are assigned in the spawner's template list.");
    }

    /// <summary>Where in the pool this flight's celebrities begin; the next flight gets the following ones.</summary>
    int TakeCelebrityTurn()
    {
        var data = DataManager.Instance;
        var together = data.CelebrityPassengerCount;
        var pairs = together > 0 ? celebrities.Count / together : 0;
        if (pairs == 0)
            return 0;

        var first = together * (SaveGameBridge.GetCelebrityPairIndex() % pairs);
        SaveGameBridge.AdvanceCelebrityPairIndex(pairs);
        return first;
    }

    NpcPassenger Create(Template template)
    {
        var passenger = template.Spawn(root).Require<NpcPassenger>();
        passenger.ResetForNewFlight();
        Hide(passenger);
        return passenger;
    }
}
