using Engine.Bodies;
using Sunmerra.Books;
using Sunmerra.Core;
using Sunmerra.Flow;

namespace Sunmerra.Passengers;

/// <summary>A box in the passengers' way. Whoever crosses it without the player's word counts as missed.</summary>
public sealed class PassengerAisleCheckpoint : Component
{
    /// <summary>Metres; well below the depth of the box.</summary>
    const float ShortStride = 0.1f;

    /// <summary>Whether it watches the boarding or the goodbye. A scene has one of each at most.</summary>
    [Authored] PassengerCheckpointKind checkpointKind;

    /// <summary>The space in which a passenger's feet have crossed.</summary>
    [Authored] BoxShape box = null!;

    readonly HashSet<NpcPassenger> crossed = [];
    readonly Dictionary<NpcPassenger, Vector3> lastPlaces = [];
    List<NpcPassenger> allowed = [];
    string taskName = "";

    /// <summary>How many have crossed in this session.</summary>
    public int CrossedCount => crossed.Count;

    /// <summary>How many crossings end the session.</summary>
    public int ExpectedCount { get; private set; }

    /// <summary>Whether passengers are still to come.</summary>
    public bool IsSessionActive => CrossedCount < ExpectedCount;

    /// <summary>The scene's checkpoint of a kind.</summary>
    public static PassengerAisleCheckpoint? Get(PassengerCheckpointKind kind) =>
        World.All<PassengerAisleCheckpoint>().FirstOrDefault(checkpoint => checkpoint.checkpointKind == kind);

    /// <summary>Counts up the task's row of every session that waits for this passenger.</summary>
    public static void NotifyPassengerInteracted(NpcPassenger passenger)
    {
        foreach (var checkpoint in World.All<PassengerAisleCheckpoint>())
        {
            if (checkpoint.IsSessionActive && checkpoint.IsInSession(passenger))
                checkpoint.ShowProgress();
        }
    }

    /// <summary>Whether this passenger's crossing counts.</summary>
    public bool IsInSession(NpcPassenger passenger) => allowed.Contains(passenger);

    /// <summary>Starts counting these passengers, and writes how many were spoken to into a task's row.</summary>
    public void BeginSession(int expectedCount, IEnumerable<NpcPassenger> allowedPassengers, string taskNameForUi)
    {
        ResetSession();
        (ExpectedCount, taskName) = (Math.Max(expectedCount, 0), taskNameForUi);
        allowed = [.. allowedPassengers.Where(passenger => passenger.IsAlive())];
        Step();
        ShowProgress();
    }

    /// <summary>Ends when all have crossed or the session is reset.</summary>
    public async Task WaitUntilAllCrossedAsync(CancellationToken token)
    {
        if (IsSessionActive)
            await Wait.Until(() => !IsSessionActive, token);
    }

    /// <summary>Stops counting.</summary>
    public void ResetSession()
    {
        crossed.Clear();
        lastPlaces.Clear();
        (allowed, ExpectedCount, taskName) = ([], 0, "");
    }

    protected override void OnCreate() => box.IsTrigger = true;

    protected override void Step()
    {
        foreach (var passenger in allowed)
        {
            if (IsSessionActive && HasCrossed(passenger) && crossed.Add(passenger) && !WasSpokenTo(passenger))
                Miss();
        }
    }

    // In a long frame people step right over the box, so the whole step counts; and who was put away has left.
    bool HasCrossed(NpcPassenger passenger)
    {
        var wasSeen = lastPlaces.TryGetValue(passenger, out var from);
        if (!passenger.Object.IsActive) return wasSeen;
        var to = lastPlaces[passenger] = passenger.Object.Position;
        var strides = wasSeen ? (int)(Vector3.Distance(from, to) / ShortStride) : 0;
        for (var i = 1; i <= strides; i++)
            if (box.Bounds.Contains(Vector3.Lerp(from, to, i / (strides + 1f)))) return true;
        return box.Bounds.Contains(to);
    }

    bool WasSpokenTo(NpcPassenger passenger) => checkpointKind == PassengerCheckpointKind.Goodbye
        ? passenger.WasFarewelledThisBoarding
        : passenger.WasGreetedThisBoarding;

    void Miss()
    {
        ESoundType.Missed.Play();
        FlightScore.Current.Miss(
            checkpointKind == PassengerCheckpointKind.Goodbye ? SatisfactionType.Farewell : SatisfactionType.Greeting, 1);
    }

    void ShowProgress()
    {
        if (taskName.Length > 0) ITaskList.Current?.UpdateTaskProgress(
            taskName, allowed.Count(WasSpokenTo), ExpectedCount);
    }
}
