using Engine.Figures;
using Engine.Interface;
using Engine.Picture;
using Sunmerra.Core;
using Sunmerra.Passengers;

namespace Tests.Passengers;

public sealed class LastOneTests : IDisposable
{
    /// <summary>Degrees from the way that the guests face: at them, aside, and at the backs of their heads.</summary>
    static readonly float[] Directions = [180, 150, 210, 110, 250, 0, 30];

    readonly Flight flight = Flight.Seated(0);

    public void Dispose() => flight.Dispose();

    [Fact]
    public void WhereverThePlayerStandsInAFullAisleASignShowsWhoIsLeftOnceAllInSightAreServed()
    {
        var chance = new Random(1);
        List<string> lost = [];
        for (float z = -9; z < -0.4f; z += 0.2f)
            foreach (float direction in Directions)
            {
                foreach (var guest in flight.Passengers)
                {
                    Flight.Order(guest, OrderType.Serving);
                    guest.Interactable.SetServing(guest.WaterServe);
                }
                flight.PutPlayerAt(x: Between(-0.15f, 0.15f), z);
                var way = Rotations.Euler(0, direction + Between(-10, 10), 0).Turn(new(0, Between(-0.3f, 0), 1));
                flight.Player.LookTowards(Camera.Main!.Object.Position + way);
                flight.Game.Run(0.05f);
                if (!FindAll()) lost.Add($"{Ahead()[0]}, seen from {z:0.0} m towards {direction}°");
            }

        // Somebody may be just going out of view.
        Assert.True(lost.Count < 2, string.Join('\n', lost));

        float Between(float least, float most) => float.Lerp(least, most, chance.NextSingle());
    }

    /// <summary>Serves whoever is seen to wait, until nobody ahead does; false if somebody is not to be found.</summary>
    bool FindAll()
    {
        while (Ahead().Count > 0)
        {
            if (!Ahead().Exists(IsSeen)) flight.Game.Run(1.5f);
            var seen = Ahead().FindAll(IsSeen);
            if (seen.Count == 0) return Ahead().Count == 0;
            foreach (var guest in seen)
            {
                guest.Interactable.StopServing();
                guest.Serve.ReturnToIdle();
            }
        }
        return true;
    }

    List<NpcPassenger> Ahead() => [.. flight.Passengers.Where(guest =>
        guest.Interactable.IsMarked && guest.Object.Require<Marker>().Place(Screens.Size) is { IsAtEdge: false })];

    /// <summary>Whether the wish hangs over a face that can be seen too.</summary>
    static bool IsSeen(NpcPassenger guest) =>
        guest.Object.FindDeep("Balloon")!.GetInParents<FloatingSign>() is { Area: not null, Object.LocalScale.X: > 0.1f }
        && guest.BubbleController.IsInSight && !KeptInSight.IsFaceHidden(guest.Object.Require<Figure>());
}
