using Engine.Figures;
using Engine.Interface;
using Engine.Picture;
using Sunmerra.Cabin;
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
            var places = twins.Select(twin => twin.SeatPoint!.Position.Z).Order().ToList();
            Assert.All(places.Zip(places.Skip(1)), pair => Assert.True(pair.Second - pair.First > ThreeRows));
        });

        var inspector = World.Local<SignInspector>();
        player.Fly();

        Assert.True(inspector.OrdersSeen > 1000 && inspector.MarkersSeen > 1000, "There was too little to look at.");
        Assert.True(inspector.Complaints.Count == 0, string.Join('\n', inspector.Complaints));
    }

    /// <summary>Looks at the picture of each frame, once everything has its place.</summary>
    sealed class SignInspector : WorldSystem
    {
        /// <summary>Pixels round the display that stay free of signs.</summary>
        const float Edge = 6;

        static readonly Vector3 FaceAboveJoint = new(0, 0.11f, 0);

        readonly Dictionary<NpcPassenger, float> hiddenAt = [];

        public override Phase Phase => Phase.Sound;
        public HashSet<string> Complaints { get; } = [];
        public int OrdersSeen { get; private set; }
        public int MarkersSeen { get; private set; }

        public override void Step()
        {
            if (Camera.Main is not { ShowsGuides: true } camera) return;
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
            InspectOrders(camera, display);
        }

        void InspectOrders(Camera camera, List<Element> taken)
        {
            foreach (var guest in NpcSpawner.Boarded)
            {
                if (!guest.BubbleController.IsShown)
                {
                    hiddenAt[guest] = Clock.Time;
                    continue;
                }
                var balloon = guest.Object.FindDeep("Balloon")!.Require<Element>();
                var head = guest.Object.Require<Figure>().PlaceOf(Bone.Head);
                if (Partitions.LieBetween(camera.Object.Position, head)) hiddenAt[guest] = Clock.Time;
                var isAhead = camera.ToScreen(balloon.Object.Position).Z > 0.4f;
                if (!isAhead || !balloon.ScreenRect.Overlaps(new Rect(Vector2.Zero, Screens.Size)))
                {
                    hiddenAt[guest] = Clock.Time;
                    continue;
                }

                // One that is on its way out has no place of its own any more, and small ones may do without.
                var sign = balloon.Object.GetInParents<FloatingSign>()!;
                if (sign.Area is null && (sign.IsOneOfMany || !IsSeen(camera.ToScreen(head + FaceAboveJoint))))
                {
                    hiddenAt[guest] = Clock.Time;
                }
                else if (sign.Area is not null && balloon.IsShown && IsInView(guest))
                {
                    OrdersSeen++;
                    Inspect($"The order of {guest.Object.Name}", balloon.ScreenRect, taken);
                    taken.Add(balloon);
                }
                else if (MathF.Abs(guest.Object.Position.Z - camera.Object.Position.Z) < ThreeRows && IsInView(guest))
                {
                    Complaints.Add($"The order of {guest.Object.Name} is near, but faded out.");
                }
            }
        }

        static bool IsSeen(Vector3 pixel)
        {
            var place = new Vector2(pixel.X, pixel.Y);
            return pixel.Z > 0 && new Rect(Vector2.Zero, Screens.Size).Contains(place)
                && !World.All<SignCover>().Any(cover => cover.Area?.Grown(Edge).Contains(place) == true);
        }

        /// <summary>An order leaves with its guest's face, or for nearer ones, and needs a moment to come back.</summary>
        bool IsInView(NpcPassenger guest) => Clock.Time > hiddenAt.GetValueOrDefault(guest) + 0.2f;

        void Inspect(string what, Rect area, List<Element> taken)
        {
            foreach (var other in taken.Where(other => other.ScreenRect.Overlaps(area)))
                Complaints.Add($"{what} meets {other.Object.Path}.");
        }
    }
}
