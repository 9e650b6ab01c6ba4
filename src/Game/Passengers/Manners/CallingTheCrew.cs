using Sunmerra.Cabin;
using Sunmerra.Core;

namespace Sunmerra.Passengers;

/// <summary>
/// Lets those who have ordered call the crew, one after the other: from afar with a raised hand, and from nearby with a
/// small sign. Only the next to be served look at the player all the time.
/// </summary>
public sealed class CallingTheCrew : Component
{
    /// <summary>Metres within which a small sign is seen.</summary>
    const float Nearby = 2.6f;

    /// <summary>How many look at the player all the time: those next to her.</summary>
    const int NextInLine = 2;

    /// <summary>Seconds between two calls, and between two looks at who is next.</summary>
    const float Apart = 1.2f, LookRound = 0.5f;

    /// <summary>For how long somebody looks at the player when they call.</summary>
    const float LookSeconds = 2.4f;

    /// <summary>The shortest and the longest time until the first call, in seconds.</summary>
    static readonly Vector2 FirstCall = new(0, 2);

    /// <summary>The same between two calls.</summary>
    [Authored] Vector2 pause = new(6, 13);

    /// <summary>Seconds after which waiting is long, and every second sign says so.</summary>
    [Authored(Min = 0)] float patience = 20;

    [Child(".")] NpcPassenger passenger = null!;
    [Child(".")] PassengerAttention attention = null!;
    [Child(".")] ReachingOut reaching = null!;

    float since, nextCall, nextLook;
    bool isWaiting;

    protected override void OnDisable() => Stop();

    protected override void Step()
    {
        if (!passenger.HeadAim.IsOrderActive || !passenger.Anim.IsBoundFor(PassengerStates.Order))
        {
            if (isWaiting) Stop();
            return;
        }

        if (!isWaiting)
            (isWaiting, since, nextCall) = (true, Clock.Time, Clock.Time + attention.Whim.Between(FirstCall));
        if (ObjectManager.InstanceIfExists?.FirstPersonController?.Object.Position is not { } player) return;
        if (Clock.Time >= nextLook)
        {
            nextLook = Clock.Time + LookRound;
            passenger.HeadAim.IsPatient = !reaching.IsOut && !IsNextInLine(player);
        }

        bool isNear = Ground.Distance(player, Object.Position) < Nearby;
        if (isNear && !reaching.IsFaceSeen) passenger.Anim.StopCalling(); // She doesn't look this way.
        else if (Clock.Time >= nextCall && !reaching.IsOut) Call(isNear);
    }

    void Stop()
    {
        (isWaiting, passenger.HeadAim.IsPatient) = (false, false);
        passenger.Anim.StopCalling();
    }

    void Call(bool isNear)
    {
        var latest = World.Local<LatestCall>();
        if (Clock.Time < latest.Time + Apart) return;
        latest.Time = Clock.Time;
        passenger.Anim.PlayCall(isNear, isImpatient: Clock.Time > since + patience && attention.Whim.Next(2) == 0);
        passenger.HeadAim.Glance(LookSeconds);
        nextCall = Clock.Time + attention.Whim.Between(pause);
    }

    bool IsNextInLine(Vector3 player)
    {
        if (Interactor.InstanceIfExists?.Current == passenger.Interactable) return true;
        int before = 0;
        float own = Ground.Distance(player, Object.Position);
        foreach (var guest in NpcSpawner.Boarded)
            if (guest.HeadAim.IsOrderActive && Ground.Distance(player, guest.Object.Position) < own) before++;
        return before < NextInLine;
    }

    /// <summary>When somebody called last: they don't all wave at once.</summary>
    sealed class LatestCall
    {
        public float Time { get; set; } = float.NegativeInfinity;
    }
}
