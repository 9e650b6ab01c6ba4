/*
 * Checks that a balloon or a pin leads the player to guests who wait, wherever she stands and
 * looks, and that signs do not crowd the view or cover the faces they belong to. Ask sets a guest
 * waiting and Satisfy ends it; in between, the tests place and turn the player, let the signs
 * settle and ask HasBubble, HasPin and IsSeen what shows. Guests left waiting would count in the
 * next round, so a round either clears its own or asks everybody again.
 */
using Engine.Figures;
using Engine.Interface;
using Engine.Picture;
using Sunmerra.Core;
using Sunmerra.Passengers;
using Sunmerra.Requests;

namespace Tests.Passengers;

public sealed class LastOneTests : IDisposable
{
    /// <summary>Degrees from the way that the guests face: at them, aside, and at the backs of their heads.</summary>
    static readonly float[] Directions = [180, 150, 210, 110, 250, 0, 30];

    readonly Flight flight = Flight.Seated(0);

    public void Dispose() => flight.Dispose();

    /// <summary>Whoever looks down at a trolley has the guests' heads under the card of the task.</summary>
    [Theory]
    [InlineData(0, 0.3f)]
    [InlineData(0.15f, 0.5f)]
    [InlineData(0.5f, 1)]
    public void WhereverThePlayerStandsInAFullAisleASignShowsWhoIsLeftOnceAllInSightAreServed(float least, float most)
    {
        // Puts the card of a task on the screen, and lasts long enough not to end during the test.
        flight.Start(new WaitTask
        {
            TaskName = "Serve the passengers", TaskDescription = "Bring them their orders", WaitDuration = 1e6f,
        });
        // A fixed seed, so that a view that fails comes back in the next run.
        var chance = new Random(1);
        List<string> lost = [];
        for (float z = -9; z < -0.4f; z += 0.2f)
            foreach (float direction in Directions)
            {
                // FindAll has satisfied some of them in the view before, so everybody is asked
                // again.
                foreach (var guest in flight.Passengers) Ask(guest);
                flight.PutPlayerAt(x: Between(-0.15f, 0.15f), z);
                // The drop is taken over one metre forwards: 0.5 to 1 looks about 27 to 45 degrees
                // down. Guests face towards positive z, so a direction of 180 looks at their
                // faces.
                var way = Rotations.Euler(0, direction + Between(-10, 10), 0).Turn(new(0, -Between(least, most), 1));
                flight.Player.LookTowards(Camera.Main!.Object.Position + way);
                flight.Game.Run(0.05f);
                // FindAll says false when somebody is still ahead, so there is a first one to
                // name.
                if (!FindAll()) lost.Add($"{Ahead()[0]}, seen from {z:0.0} m towards {direction}°");
            }

        // Somebody may be just going out of view.
        Assert.True(lost.Count < 2, string.Join('\n', lost));

        float Between(float least, float most) => float.Lerp(least, most, chance.NextSingle());
    }

    [Fact]
    public void HoweverFarDownThePlayerLooksSomeSignLeadsToWhoeverWaitsBesideHer()
    {
        List<string> lost = [];
        flight.PutPlayerAt(0, -3);
        foreach (var guest in flight.Passengers.Where(guest => guest.Object.Position is { X: < 0, Z: > -4 and < -3 }))
        {
            Ask(guest);
            flight.Game.Run(1.5f);
            var way = (guest.Object.Position - flight.Player.Object.Position).Flat().Normalized();
            // Goes down in steps of 5 mm over one metre forwards, to about 52 degrees. Steps this
            // small also catch a gap where the balloon gives way to the pin.
            for (var down = 0f; down < 1.3f; down += 0.005f)
            {
                flight.Player.LookTowards(Camera.Main!.Object.Position + way - Vector3.UnitY * down);
                flight.Game.Step(2);
                if (!HasBubble(guest) && !HasPin(guest)) lost.Add($"{guest}, {down:0.000} m down");
            }
            // The next guest has to be the one who waits, or another's signs could get in the way.
            Satisfy(guest);
        }

        Assert.True(lost.Count == 0, string.Join('\n', lost));
    }

    /// <summary>In the front galley, at its jump seat and in the rear galley, with something marked close by.</summary>
    [Theory]
    [InlineData(0, 0.9f)]
    [InlineData(-0.78f, 0.78f)]
    [InlineData(0, -11.9f)]
    public void FromAGalleyASignLeadsThroughTheWallToWhoeverWaitsAndNeverACrowdOfThem(float x, float z)
    {
        // Hangs one metre before the camera and turns with it, so a nearer marker is in view in
        // all directions.
        var supply = new SceneObject("Supply", Camera.Main!.Object) { LocalPosition = Vector3.UnitZ }.Add<Marker>();
        List<string> faults = [];
        // First the whole cabin waits, which could crowd the view, and then a single guest, who
        // could be forgotten.
        foreach (var waiting in new List<NpcPassenger>[] { [.. flight.Passengers], [flight.Passengers[7]] })
        {
            waiting.ForEach(Ask);
            for (int direction = 0; direction < 360; direction += 20)
            {
                flight.PutPlayerAt(x, z);
                flight.Player.LookTowards(Camera.Main.Object.Position + Rotations.Yaw(direction).Turn(Vector3.UnitZ));
                flight.Game.Run(0.3f);
                // The supply's own pin is left out. No pin at all is a fault just when no balloon
                // shows either.
                var pins = World.Local<MarkerPainter>().Arrange().FindAll(pin => pin.Marker != supply);
                // Beside the one pin there may be an arrow.
                if (pins.Count > 2 || pins.Count == 0 && !waiting.Exists(HasBubble))
                    faults.Add($"{pins.Count} pins for {waiting.Count} guests towards {direction}°");
            }
            waiting.ForEach(Satisfy);
            // Lets the signs of this round go before the next one is judged.
            flight.Game.Run(0.3f);
        }

        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    [Fact]
    public void FromTheGalleyASignLeadsToTheCockpitWhenAPilotCalls()
    {
        flight.Start("BothPilotsCall");
        flight.PutPlayerAt(0, 0.5f);
        flight.Player.LookTowards(Camera.Main!.Object.Position + Vector3.UnitZ);
        // Time for the call to begin; the pin must then belong to a pilot and not to a guest.
        flight.Game.Run(5);
        Assert.Contains(World.Local<MarkerPainter>().Arrange(), pin => pin.Marker.Object.Get<PilotNpc>() is not null);
    }

    [Fact]
    public void AWishAboveTheNearerOneThatHidesItsOwnersFaceSoonHangsOverThatFace()
    {
        List<string> found = [], unclear = [];
        foreach (var front in flight.Passengers.Where(guest => guest is { IsNextToAisle: true, Object.Position.Z: < -3 }))
            foreach (var behind in flight.Passengers.Where(guest => SitsBehind(guest, front)))
            {
                Ask(front);
                Ask(behind);
                flight.PutPlayerAt(0, front.Object.Position.Z + 1.8f);
                flight.Player.LookTowards(front.Object.Require<Figure>().OverHead);
                // Three steps show the signs before they have had time to make way. Pairs without
                // an overlap at this point are not counted.
                flight.Game.Step(3);
                if (IsUnderSign(behind))
                {
                    found.Add($"{behind} behind {front}");
                    flight.Game.Run(1.5f);
                    // After 1.5 s the face must be free of the sign and also be seen. The last
                    // entry of found is the pair just added.
                    if (IsUnderSign(behind) || !IsSeen(behind)) unclear.Add(found[^1]);
                }
                Satisfy(front);
                Satisfy(behind);
                flight.Game.Run(0.5f);
            }

        // Without a single overlap the test would have shown nothing.
        Assert.NotEmpty(found);
        Assert.Empty(unclear);

        static bool IsUnderSign(NpcPassenger guest) => KeptInSight.IsFaceUnderSign(guest.Object.Require<Figure>());

        // The product is positive for two seats on the same side of the aisle: -0.5 and -1.4 give
        // 0.7, -0.5 and 1.4 give -0.7.
        static bool SitsBehind(NpcPassenger guest, NpcPassenger front) =>
            guest.Object.Position.X * front.Object.Position.X > 0
            && front.Object.Position.Z - guest.Object.Position.Z is > 0.5f and < 2.5f;
    }

    /// <summary>Serves whoever is seen to wait, until nobody ahead does; false if somebody is not to be found.</summary>
    bool FindAll()
    {
        while (Ahead().Count > 0)
        {
            // Waits just when nobody can be seen yet, to give hidden signs the time to move.
            if (!Ahead().Exists(IsSeen)) flight.Game.Run(1.5f);
            var seen = Ahead().FindAll(IsSeen);
            // Still nobody to be seen: that is well if those ahead have gone out of view
            // meanwhile, and a failure if not.
            if (seen.Count == 0) return Ahead().Count == 0;
            // Serving these clears their signs away, which may uncover others for the next round.
            seen.ForEach(Satisfy);
        }
        return true;
    }

    static void Ask(NpcPassenger guest)
    {
        Flight.Order(guest, OrderType.Serving);
        guest.Interactable.SetServing(guest.WaterServe);
    }

    /// <summary>
    /// Undoes both halves of Ask: the wish that can be answered and the guest's own state of
    /// waiting.
    /// </summary>
    static void Satisfy(NpcPassenger guest)
    {
        guest.Interactable.StopServing();
        guest.Serve.ReturnToIdle();
    }

    /// <summary>
    /// A guest without a place on the screen, or with one held at its edge, is not ahead.
    /// </summary>
    List<NpcPassenger> Ahead() => [.. flight.Passengers.Where(guest =>
        guest.Interactable.IsMarked && guest.Object.Require<Marker>().Place(Screens.Size) is { IsAtEdge: false })];

    /// <summary>Whether the wish hangs over a face that can be seen too, or where it has no room, a pin.</summary>
    static bool IsSeen(NpcPassenger guest) => (HasBubble(guest) || HasPin(guest))
        && guest.BubbleController.IsInSight && !KeptInSight.IsFaceHidden(guest.Object.Require<Figure>());

    /// <summary>
    /// A balloon that has shrunk to a tenth of its size or less counts as gone, even if it still
    /// has an area.
    /// </summary>
    static bool HasBubble(NpcPassenger guest) =>
        guest.Object.FindDeep("Balloon")!.GetInParents<FloatingSign>() is { Area: not null, Object.LocalScale.X: > 0.1f };

    /// <summary>
    /// The middle of the pin's head has to be on the screen, as a pin may also be arranged outside
    /// it.
    /// </summary>
    static bool HasPin(NpcPassenger guest) => World.Local<MarkerPainter>().Arrange().Exists(pin =>
        pin.Marker.Object == guest.Object && new Rect(Vector2.Zero, Screens.Size).Contains(pin.Head.Center));
}
