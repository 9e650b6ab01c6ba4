/*
 * Flies the fullest flight and looks at the cabin as a person would see it. Once guests have
 * boarded, the test checks that those with the same body sit far enough apart. For the rest of the
 * flight an inspector compares the screen areas of markers and orders with the display in each
 * step, and counts how often guests rise or sink. The test reads its totals only after the flight.
 */
using Engine.Figures;
using Engine.Interface;
using Engine.Picture;
using Sunmerra.Hud;
using Sunmerra.Passengers;

namespace Tests.Flights;

/// <summary>What the test player does not need, and a person does: to see what is asked for, and by whom.</summary>
public class PlainSightTests
{
    const int FullestFlight = 10;
    const float ThreeRows = 2.35f;

    [Fact]
    public void InTheFullestCabinNoTwinsSitTogetherAndNoOrderOrMarkerIsHidden()
    {
        using var game = new GameHost(prepare: record => record.SkipTo(FullestFlight));
        var player = new TestPlayer(game);
        player.ChooseRoute(buys: false);
        player.FlyUntil(() => NpcSpawner.Boarded.Count > 0);
        Assert.All(NpcSpawner.Boarded.GroupBy(guest => guest.Object.Require<Figure>().Body), twins =>
        {
            // Sorted places make it enough to compare neighbours: 0, 2 and 5 fail at the first
            // pair. Only the distance along the cabin counts, so twins side by side in one row
            // fail too, while a body that occurs once passes.
            var places = twins.Select(twin => twin.SeatPoint!.Position.Z).Order().ToList();
            Assert.All(places.Zip(places.Skip(1)), pair => Assert.True(pair.Second - pair.First > ThreeRows));
        });

        var inspector = World.Local<SignInspector>();
        player.Fly();

        // These count sightings, not different signs: one marker in view for 1000 steps adds 1000.
        // Without this check, a flight that showed nothing would pass.
        Assert.True(inspector.OrdersSeen > 1000 && inspector.MarkersSeen > 1000, "There was too little to look at.");
        Assert.True(inspector.Complaints.Count == 0, string.Join('\n', inspector.Complaints));
        Assert.InRange(inspector.MovesPerMinute, 0, 70);
    }

    /// <summary>Looks at the picture of each frame, once everything has its place.</summary>
    sealed class SignInspector : WorldSystem
    {
        /// <summary>
        /// The height at which each guest's last move was noted; a guest not yet listed counts as
        /// 0.
        /// </summary>
        readonly Dictionary<NpcPassenger, float> heights = [];
        float seconds, moves;

        public override Phase Phase => Phase.Sound;
        /// <summary>
        /// The same overlap recurs step after step, and the set keeps it once.
        /// </summary>
        public HashSet<string> Complaints { get; } = [];
        public int OrdersSeen { get; private set; }
        public int MarkersSeen { get; private set; }

        /// <summary>How often somebody in sight who is not being served has got up or sunk by 5 cm.</summary>
        public float MovesPerMinute => 60 * moves / seconds;

        public override void Step()
        {
            // Steps without guides add neither time nor moves, so the rate covers only what was
            // inspected.
            if (Camera.Main is not { ShowsGuides: true }) return;
            seconds += Clock.Delta;
            foreach (var guest in NpcSpawner.Boarded) WatchHeight(guest);
            // The parts chosen by name and the task rows pass the same last filter: whatever is
            // inactive or at most half opaque hides nothing.
            var display = World.All<Element>()
                .Where(part => part.Object.Name is "TopStrip" or "SatisfactionBar" or "FlightInfo" or "Corner")
                .Concat(World.All<TaskUIItem>().Select(row => row.Element))
                .Where(part => part.Object.IsActive && GroupState.Of(part.Object).Alpha > 0.5f)
                .ToList();

            foreach (var pin in World.Local<MarkerPainter>().Arrange())
            {
                MarkersSeen++;
                Inspect($"The marker of {pin.Marker.Object.Name}", pin.Head, display);
            }
            InspectOrders(display);
        }

        void WatchHeight(NpcPassenger guest)
        {
            var figure = guest.Object.Require<Figure>();
            // The comparison is with the last noted height, not with the previous frame, so slow
            // movement adds up: a gradual rise from 0 to 0.12 makes two moves.
            if (MathF.Abs(figure.Raised - heights.GetValueOrDefault(guest)) < 0.05f) return;
            // Noted before the test for sight, so a move made out of view is not counted once the
            // guest comes into view.
            heights[guest] = figure.Raised;
            var seen = Camera.Main!.ToScreen(figure.PlaceOf(Bone.Head));
            // A point behind the camera can still have screen coordinates within the picture,
            // hence the test of the depth.
            bool isInSight = seen.Z > 0 && new Rect(Vector2.Zero, Screens.Size).Contains(new(seen.X, seen.Y));
            if (isInSight && guest != World.First<ClearView>()!.Served) moves++;
        }

        void InspectOrders(List<Element> display)
        {
            foreach (var guest in NpcSpawner.Boarded)
            {
                var balloon = guest.Object.FindDeep("Balloon")!.Require<Element>();
                var sign = balloon.Object.GetInParents<FloatingSign>()!;
                // A guest without a visible order is passed over and does not count as seen.
                if (!guest.BubbleController.IsShown || sign.Area is null) continue;
                OrdersSeen++;
                Inspect($"The order of {guest.Object.Name}", balloon.ScreenRect, display);
            }
        }

        void Inspect(string what, Rect area, List<Element> taken)
        {
            // Each part of the display that is touched gives its own complaint, with the path that
            // tells which one it is.
            foreach (var other in taken.Where(other => other.ScreenRect.Overlaps(area)))
                Complaints.Add($"{what} meets {other.Object.Path}.");
        }
    }
}
