using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Flow;

namespace Sunmerra.Gate;

/// <summary>Lines travellers up at the gate, moves the queue up after each pass, and leads on to the flight.</summary>
[Order(-50)]
public sealed class AirportManager : LocalSingleton<AirportManager>, ITargetQueue
{
    const float MoveUpInterval = 0.1f, LeaveSeconds = 1;

    /// <summary>Says how many queue up.</summary>
    [Authored] AirportConfigSO airportConfig = null!;

    /// <summary>The parent of the inactive travellers to choose from, if not this object.</summary>
    [Authored] SceneObject? npcContainer;

    /// <summary>The head of the queue. Whoever stands there turns as it is turned.</summary>
    [Authored] SceneObject? npcSpawnStart;

    /// <summary>Where travellers walk who may board, and those who may not.</summary>
    [Authored] SceneObject passTarget = null!, denyTarget = null!;

    /// <summary>Metres between two travellers; the queue runs along the world's x.</summary>
    [Authored(Min = 0)] float queueSpacing = 1.25f;

    readonly List<NpcAirportController> waiting = [];
    bool isLeaving;

    public bool IsReady { get; private set; }

    /// <summary>How many were picked for this visit.</summary>
    public int SpawnedNpcCount { get; private set; }

    /// <summary>Those who still wait, the head first.</summary>
    public IReadOnlyList<NpcAirportController> Waiting => waiting;

    Type ITargetQueue.TargetType => typeof(NPCAirport);

    int ITargetQueue.Count => SpawnedNpcCount;

    public bool IsFrontNpc(NpcAirportController traveller) => waiting is [var head, ..] && head == traveller;

    public Vector3 GetQueueSlotPosition(int index) => npcSpawnStart!.Position + Vector3.UnitX * (queueSpacing * index);

    /// <summary>Takes a traveller whose pass is decided out of the queue, and lets the others move up.</summary>
    public void TicketChecked(NpcAirportController traveller)
    {
        if (!waiting.Remove(traveller)) return;
        traveller.ClearAirportQueueState();
        if (waiting.Count == 0) Leave();
        else Run(MoveUp());
    }

    /// <summary>Calls a traveller who has reached their place to the desk, if that place is the first.</summary>
    public void OnFrontNpcReachedQueueSlot(NpcAirportController traveller)
    {
        if (IsFrontNpc(traveller)) traveller.StepUp(npcSpawnStart!.Rotation);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        AirportDisplay.SetSceneSeed(Chance.Range(0, int.MaxValue));
    }

    protected override void OnStart()
    {
        // The player stays behind the desk.
        InputLocks.Take(this, Controls.Feet);
        WhileAlive.Add(() => InputLocks.Release(this));
        EventManager.Subscribe(Consts.EventNames.GameEnded, OnWorkEnded, WhileAlive);
        Run(OpenTheGate());
    }

    IEnumerator<Wait> OpenTheGate()
    {
        if (npcSpawnStart is null) Log.Error("AirportManager: npcSpawnStart is not assigned.");
        else LineUp(PickTravellers());

        yield return Wait.NextFrame();
        IsReady = true;
        if (waiting.Count == 0) Leave();
        else OnFrontNpcReachedQueueSlot(waiting[0]);
    }

    List<NpcAirportController> PickTravellers()
    {
        var pool = (npcContainer ?? Object).AllInChildren<NpcAirportController>(includeInactive: true).ToList();
        if (pool.Count == 0)
            Log.Error("AirportManager: npcContainer has no NpcPassenger children. "
                + "Place inactive airport NPCs under the container.");
        Chance.Shuffle(pool);
        return [.. pool.Take(airportConfig.AirportNpcCount)];
    }

    void LineUp(List<NpcAirportController> travellers)
    {
        SpawnedNpcCount = travellers.Count;
        foreach (var (index, traveller) in travellers.Index())
        {
            traveller.Object.SetPose(GetQueueSlotPosition(index), Rotations.Yaw(-90));
            traveller.Object.SetActive(true);
            traveller.ConfigureAirportQueue(index, passTarget, denyTarget);
            waiting.Add(traveller);
        }
    }

    IEnumerator<Wait> MoveUp()
    {
        for (var slot = 0; slot < waiting.Count; slot++)
        {
            waiting[slot].AirportMovement(GetQueueSlotPosition(slot));
            if (slot > 0) yield return Wait.Seconds(MoveUpInterval);
        }
    }

    // The task ends when the last pass is handed over. If it was ended sooner, nobody could call the rest to the desk.
    void OnWorkEnded()
    {
        if (waiting.TrueForAll(traveller => traveller.IsTicketChecked)) return;
        TicketUIService.Instance.Hide();
        Leave();
    }

    void Leave()
    {
        if (isLeaving) return;
        isLeaving = true;
        After(LeaveSeconds, SceneLoadManager.Instance.GoToNextScene);
    }
}
