using Engine.Figures;
using Engine.Picture;
using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Passengers;

namespace Tests.Passengers;

public sealed class ClearViewTests : IDisposable
{
    readonly Flight flight = Flight.Seated(0);

    public ClearViewTests() =>
        Interactor.Instance.TryHoldDirectly(Content.Template("Water").Spawn<HoldableObject>());

    public void Dispose() => flight.Dispose();

    static Vector3 FaceOf(NpcPassenger guest) =>
        guest.Object.Require<Figure>().PlaceOf(Bone.Head) + new Vector3(0, 0.13f, 0);

    static bool Leans(NpcPassenger guest) => guest.Object.Require<Figure>().Aside != 0;

    /// <summary>Metres from a face to the line between the eyes and another one.</summary>
    static float Clearance(NpcPassenger guest, NpcPassenger served)
    {
        var eyes = Camera.Main!.Object.Position;
        return Vector3.Cross(FaceOf(guest) - eyes, (FaceOf(served) - eyes).Normalized()).Length();
    }

    /// <summary>Goes up to two rows ahead of somebody, who waits for the water in the player's hand.</summary>
    void Serve(NpcPassenger guest, float metres = 1.55f)
    {
        Flight.Order(guest, OrderType.Serving);
        guest.Interactable.SetServing(guest.WaterServe);
        flight.PutPlayerAt(0, guest.Object.Position.Z + metres);
        flight.Player.LookTowards(FaceOf(guest));
        flight.Game.Run(1.5f);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoeverHidesTheServedGuestLeansAsideUntilThePlayerTurnsAwayUnlessAsleep(bool isAsleep)
    {
        var served = flight.Passengers.First(guest => guest.Object.Position is { X: > 1.4f, Z: < -5 });
        flight.PutPlayerAt(0, served.Object.Position.Z + 1.55f);
        flight.Game.Step();
        var hiding = flight.Passengers.Where(guest => guest.Object.Position.Z > served.Object.Position.Z + 0.5f)
            .MinBy(guest => Clearance(guest, served))!;
        if (isAsleep) hiding.Sleep.FallAsleep(playSleep: true);

        Serve(served);
        Assert.Equal(!isAsleep, Leans(hiding));

        var aside = hiding.Object.Require<Figure>().Aside;
        for (var turn = 0; turn < 8; turn++)
        {
            flight.Player.LookTowards(FaceOf(served) + new Vector3(0, 0, turn % 2 * 1.5f));
            flight.Game.Run(0.4f);
            Assert.Equal(aside, hiding.Object.Require<Figure>().Aside, 2f);
        }

        // The services allocate now and then; whoever makes room would do so in every frame.
        Assert.Contains(0, Enumerable.Range(0, 40).Select(_ => flight.Game.AllocatedDuring(frames: 10)));
        flight.Player.LookTowards(new Vector3(0, 1.6f, 20));
        flight.Game.Run(4);
        Assert.False(Leans(hiding));
    }

    [Fact]
    public void TheEyesFocusOnWhoeverIsServedAndSeeAllSharplyAgainAfterwards()
    {
        var served = flight.Passengers.First(guest => guest.Object.Position is { X: > 1.4f, Z: < -5 });
        Serve(served);
        Assert.Equal(Vector3.Distance(FaceOf(served), Camera.Main!.Object.Position), Camera.Main.View.Focus, 0.1f);

        flight.Player.LookTowards(new Vector3(0, 1.6f, 20));
        flight.Game.Run(4);
        Assert.Equal(0, Camera.Main.View.Focus);
    }

    [Fact]
    public void InAFullCabinTheFaceOfWhoeverIsServedIsFree()
    {
        foreach (var served in flight.Passengers.Where(guest => guest.Object.Position.Z is < -2 and > -4).ToList())
        {
            Serve(served);
            var ahead = flight.Passengers.Where(guest => guest.Object.Position.Z > served.Object.Position.Z + 0.5f);
            Assert.All(ahead, guest => Assert.True(Clearance(guest, served) > 0.15f, $"{guest} hides {served}."));
        }
    }

    /// <summary>The player hands water to all sides, and looks round at the one at her elbow.</summary>
    [Fact]
    public void InAFullCabinNobodysFaceIsCutOffByThePicturesLowerEdge()
    {
        var cutOff = new List<string>();
        foreach (var served in flight.Passengers.Where(guest => guest.Object.Position.Z is < -2 and > -4).ToList())
        {
            Serve(served, metres: 0.9f);
            // Whoever had bent over for the last one has come up by now.
            flight.Player.LookTowards(FaceOf(served));
            flight.Game.Run(1);
            cutOff.AddRange(flight.Passengers.Where(IsCutOff).Select(guest => $"{guest}, beside {served}"));
        }
        Assert.Empty(cutOff);

        var eyes = Camera.Main!.Object.Position;
        var beside = flight.Passengers.MinBy(guest => Ground.Distance(guest.Object.Position, eyes))!;
        Assert.True(beside.Object.Require<Figure>().Bowed > 20);
        flight.Player.LookTowards(FaceOf(beside));
        flight.Game.Run(1.5f);
        Assert.Equal(0, beside.Object.Require<Figure>().Bowed);
    }

    [Fact]
    public void WhoeverHasBentOverComesUpToAskForSomething()
    {
        var served = flight.Passengers.First(guest => guest.Object.Position.Z is < -2 and > -4);
        Serve(served, metres: 0.9f);
        var bent = flight.Passengers.Where(guest => guest.Object.Require<LeaningAside>().IsOut).ToList();
        Assert.NotEmpty(bent);

        foreach (var guest in bent) guest.HeadAim.BeginOrderPresentation();
        flight.Game.Run(3);
        Assert.DoesNotContain(bent, guest => guest.Object.Require<LeaningAside>().IsOut);
    }

    [Fact]
    public void InAFullCabinNobodyBobsWhileThePlayerStandsBeforeSomebody()
    {
        var bobbing = new List<string>();
        foreach (var served in flight.Passengers.Where(guest => guest.Object.Position.Z is < -2 and > -4).ToList())
        {
            Serve(served, metres: 1);
            var heights = new List<List<float>>();
            for (var tenth = 0; tenth < 10; tenth++)
            {
                heights.Add([.. flight.Passengers.Select(guest => guest.Object.Require<Figure>().Raised)]);
                flight.Game.Run(0.1f);
            }
            bobbing.AddRange(flight.Passengers
                .Where((_, index) => GoesBothWays(heights.ConvertAll(all => all[index])))
                .Select(guest => $"{guest}, beside {served}"));
        }
        Assert.Empty(bobbing);

        static bool GoesBothWays(List<float> heights)
        {
            var steps = heights.Zip(heights.Skip(1), (before, after) => after - before).ToList();
            return steps.Max() > 0.01f && steps.Min() < -0.01f;
        }
    }

    /// <summary>Whether the eyes are in the picture and the mouth is below it.</summary>
    static bool IsCutOff(NpcPassenger guest)
    {
        var (camera, figure, screen) = (Camera.Main!, guest.Object.Require<Figure>(), World.Current.ScreenSize);
        var eyes = Vector3.Lerp(figure.PlaceOf(Bone.EyeL), figure.PlaceOf(Bone.EyeR), 0.5f);
        var (seen, mouth) = (camera.ToScreen(eyes), camera.ToScreen(eyes - Vector3.UnitY * 0.085f));
        return seen.Z > 0 && seen.X > 0 && seen.X < screen.X && seen.Y < screen.Y && mouth.Y > screen.Y;
    }

    [Fact]
    public void InAFullCabinThoseBehindOthersLookOnOverTheirHeads()
    {
        var (camera, hidden) = (Camera.Main!, new List<string>());
        var eyes = camera.Object;
        foreach (var served in flight.Passengers.Where(guest => guest.Object.Position.Z is < -2 and > -4).ToList())
        {
            Serve(served, metres: 0.95f);
            var seen = flight.Passengers.Where(guest => guest != served && IsNear(guest) && IsSeen(guest)).ToList();
            hidden.AddRange(
                from guest in seen
                from other in flight.Passengers
                where eyes.ToLocal(FaceOf(other)).Z > 0 && Far(other) < Far(guest) - 0.2f && CoversChin(other, guest)
                select $"{guest} behind {other}");
        }

        // Who sits at the window right behind a neighbour would have to stand up for it.
        Assert.True(hidden.Distinct().Count() <= 1, string.Join("; ", hidden));

        float Far(NpcPassenger guest) => Vector3.Distance(eyes.Position, FaceOf(guest));

        bool IsNear(NpcPassenger guest) => Far(guest) < 2.6f;

        bool IsSeen(NpcPassenger guest) =>
            camera.ToScreen(FaceOf(guest)) is { Z: > 0, X: > 0 } place && place.X < World.Current.ScreenSize.X;

        bool CoversChin(NpcPassenger other, NpcPassenger guest)
        {
            var way = FaceOf(guest) - new Vector3(0, 0.05f, 0) - eyes.Position;
            return Vector3.Cross(FaceOf(other) - eyes.Position, way.Normalized()).Length() < 0.17f;
        }
    }

    /// <summary>The player stands abreast of the row, and the one ahead would show her the backs of heads.</summary>
    [Fact]
    public void WhoeverSitsAheadTurnsRoundToWatchHowSomebodyIsServed()
    {
        var served = flight.Passengers.First(guest => guest.Object.Position is { X: > 1.4f, Z: < -5 });
        Serve(served, metres: 0.1f);
        flight.Game.Run(1);
        var eyes = Camera.Main!.Object.Position;
        var ahead = flight.Passengers.Where(guest => guest.Object.Position.X > 0.9f
            && guest.Object.Position.Z - served.Object.Position.Z is > 0.5f and < 1);
        Assert.NotEmpty(ahead);
        Assert.All(ahead, guest =>
        {
            var face = guest.Object.Require<Figure>().Socket(Bone.Head);
            Assert.InRange(face.ToLocal(eyes).Flat().Yaw(), -35, 35);
        });
    }

    [Fact]
    public void AChildGetsUpToBeSeenOverTheSeatAheadUntilThePlayerTurnsAway()
    {
        var child = flight.Passengers.First(guest => guest is { IsChild: true, Object.Position.Z: < 5 });
        var sitting = FaceOf(child).Y;
        Serve(child);
        Assert.InRange(FaceOf(child).Y, sitting + 0.1f, 1.4f);

        flight.Player.LookTowards(new Vector3(0, 1.6f, 20));
        flight.Game.Run(4);
        Assert.Equal(sitting, FaceOf(child).Y, 0.05f);
    }

    [Fact]
    public void InAFullCabinNobodyLeansIntoANeighbourOrTheWall()
    {
        foreach (var served in flight.Passengers.Where(guest => guest.Object.Position.Z is < -2 and > -4).ToList())
        {
            Serve(served);
            Assert.All(flight.Passengers.Where(Leans), guest =>
            {
                Assert.InRange(FaceOf(guest).X, -1.64f, 1.64f);
                var others = flight.Passengers.Where(other => other != guest);
                Assert.All(others, other => Assert.True(Vector3.Distance(FaceOf(guest), FaceOf(other)) > 0.35f));
            });
        }
    }
}
