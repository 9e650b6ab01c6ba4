using Engine.Figures;
using Sunmerra.Passengers;

namespace Sunmerra.Emergencies;

/// <summary>How the rest of the cabin takes an emergency. It is for show, and changes no rule.</summary>
static class Onlookers
{
    const float StartledSeconds = 1.2f, ReliefSeconds = 2.5f, LongestWorry = 120;

    /// <summary>Metres a second at which the news spreads.</summary>
    const float NewsSpeed = 9;

    /// <summary>How many of those nearest to the sight shrink from it.</summary>
    const int MostShrinking = 4;

    /// <summary>Degrees from straight ahead beyond which a head alone doesn't get there.</summary>
    const float Behind = 95;

    static readonly StateId[] Frights =
    [
        PassengerStates.Scared, PassengerStates.ShyAway.Left, PassengerStates.ShyAway.Right,
        PassengerStates.LookBack.Left, PassengerStates.LookBack.Right,
    ];

    /// <summary>They start, stare and worry until the scope ends, and then breathe out.</summary>
    /// <param name="scope">The length of the emergency.</param>
    /// <param name="sight">What they stare at, if there is anything to see.</param>
    /// <param name="bracingWithin">Metres from it within which they also clutch their armrests.</param>
    /// <param name="isDangerous">Whether the nearest shrink from it, and those before it turn round.</param>
    public static void Alarm(Scope scope, SceneObject? sight, float bracingWithin, bool isDangerous = false)
    {
        var guests = NpcSpawner.Boarded.Where(guest => guest is { IsFreeForTask: true, IsActive: true })
            .Select(guest => (Guest: guest, Distance: DistanceTo(guest))).OrderBy(one => one.Distance).ToList();
        foreach (var (rank, (guest, distance)) in guests.Index())
        {
            Action<NpcPassenger>? pose = distance > bracingWithin ? null : static braced => braced.Anim.PlayScared();
            if (isDangerous && rank < MostShrinking)
                pose = near => near.Anim.PlayShyAway(IsOnRight(near, sight!));
            else if (isDangerous && Maths.Angle(guest.Object.Forward, WayTo(guest, sight!)) > Behind)
                pose = far => far.Anim.PlayLookBack(IsOnRight(far, sight!));

            var worrying = guest.Run(Worry(guest, sight, distance, pose));
            scope.Add(() =>
            {
                worrying.Stop();
                if (guest.IsAlive()) BreatheOut(guest);
            });
        }

        float DistanceTo(NpcPassenger guest) =>
            sight is null ? 0 : Ground.Distance(guest.Object.Position, sight.Position);
    }

    static Vector3 WayTo(NpcPassenger guest, SceneObject sight) => (sight.Position - guest.Object.Position).Flat();

    static bool IsOnRight(NpcPassenger guest, SceneObject sight) =>
        Vector3.Dot(guest.Object.Right, WayTo(guest, sight)) > 0;

    static IEnumerator<Wait> Worry(
        NpcPassenger guest, SceneObject? sight, float distance, Action<NpcPassenger>? takePose)
    {
        yield return Wait.Seconds(distance / NewsSpeed);
        var figure = guest.Object.Require<Figure>();
        figure.Show("startled", StartledSeconds);
        guest.HeadAim.BeginLookAt(sight);
        if (guest is { Serve.IsConsuming: false, PoseOwner: PassengerPoseOwner.None }) takePose?.Invoke(guest);
        yield return Wait.Seconds(StartledSeconds);
        figure.Show(takePose is null ? "worried" : "afraid", LongestWorry);
    }

    static void BreatheOut(NpcPassenger guest)
    {
        guest.HeadAim.EndLookAt();

        // Somebody who has trouble of their own by now gets the face of their pose back.
        guest.Object.Require<Figure>().Show("content", guest.IsInTask ? 0 : ReliefSeconds);
        if (Frights.Any(guest.Anim.IsBoundFor) && !guest.Emergency.IsPanicking) guest.Anim.PlayIdle();
    }
}
