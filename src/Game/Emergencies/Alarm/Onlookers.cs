using Engine.Figures;
using Sunmerra.Passengers;

namespace Sunmerra.Emergencies;

/// <summary>How the rest of the cabin takes an emergency. It is for show, and changes no rule.</summary>
static class Onlookers
{
    const float StartledSeconds = 1.2f, ReliefSeconds = 2.5f, LongestWorry = 120;

    /// <summary>Metres a second at which the news spreads.</summary>
    const float NewsSpeed = 9;

    /// <summary>They start, stare and worry until the scope ends, and then breathe out.</summary>
    /// <param name="scope">The length of the emergency.</param>
    /// <param name="sight">What they stare at, if there is anything to see.</param>
    /// <param name="bracingWithin">Metres from it within which they also clutch their armrests.</param>
    public static void Alarm(Scope scope, SceneObject? sight, float bracingWithin)
    {
        foreach (var guest in NpcSpawner.Boarded.Where(guest => guest is { IsFreeForTask: true, IsActive: true }))
        {
            float distance = sight is null ? 0 : Ground.Distance(guest.Object.Position, sight.Position);
            var worrying = guest.Run(Worry(guest, sight, distance, braces: distance <= bracingWithin));
            scope.Add(() =>
            {
                worrying.Stop();
                if (guest.IsAlive()) BreatheOut(guest);
            });
        }
    }

    static IEnumerator<Wait> Worry(NpcPassenger guest, SceneObject? sight, float distance, bool braces)
    {
        yield return Wait.Seconds(distance / NewsSpeed);
        var figure = guest.Object.Require<Figure>();
        figure.Show("startled", StartledSeconds);
        guest.HeadAim.BeginLookAt(sight);
        if (braces && guest is { Serve.IsConsuming: false, PoseOwner: PassengerPoseOwner.None })
            guest.Anim.PlayScared();
        yield return Wait.Seconds(StartledSeconds);
        figure.Show(braces ? "afraid" : "worried", LongestWorry);
    }

    static void BreatheOut(NpcPassenger guest)
    {
        guest.HeadAim.EndLookAt();

        // Somebody who has trouble of their own by now gets the face of their pose back.
        guest.Object.Require<Figure>().Show("content", guest.IsInTask ? 0 : ReliefSeconds);
        if (guest.Anim.IsBoundFor(PassengerStates.Scared) && !guest.Emergency.IsPanicking) guest.Anim.PlayIdle();
    }
}
