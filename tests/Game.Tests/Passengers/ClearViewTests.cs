/*
 * Checks that the player can see the face of the guest she serves: those in the way sink into
 * their seats, a child gets up, heads ahead turn round, and the camera focuses on the face. Each
 * test gets its own full cabin from the field, and the constructor then puts water into the
 * player's hand, which the serving needs. Serve sets a guest waiting, moves and turns the player
 * and lets the poses settle; the tests then read heights, or distances from the line of sight.
 * Looking to the front of the cabin ends the serving view.
 */
using Engine.Figures;
using Engine.Picture;
using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Passengers;

namespace Tests.Passengers;

public sealed class ClearViewTests : IDisposable
{
    /// <summary>
    /// Metres from the normal seat, downwards. Compared within 0.01, so -0.17 to -0.15 passes and a
    /// guest sitting upright at 0 does not.
    /// </summary>
    const float Sunk = -0.16f;

    /// <summary>
    /// The 0 gives a full cabin here and not an empty one; the tests pick their guests from it.
    /// </summary>
    readonly Flight flight = Flight.Seated(0);

    public ClearViewTests() =>
        Interactor.Instance.TryHoldDirectly(Content.Template("Water").Spawn<HoldableObject>());

    public void Dispose() => flight.Dispose();

    /// <summary>
    /// The head bone lies below the face, hence the 0.13 m. Read it anew after each move, as guests
    /// sink, rise and turn.
    /// </summary>
    static Vector3 FaceOf(NpcPassenger guest) =>
        guest.Object.Require<Figure>().PlaceOf(Bone.Head) + new Vector3(0, 0.13f, 0);

    static float Height(NpcPassenger guest) => guest.Object.Require<Figure>().Raised;

    /// <summary>Metres from a face to the line between the eyes and another one.</summary>
    static float Clearance(NpcPassenger guest, NpcPassenger served)
    {
        var eyes = Camera.Main!.Object.Position;
        // The cross product with a unit vector is the distance from the line. With the eyes at the
        // origin, a served face at (0, 0, -2) and another at (0.1, 0, -1), it gives 0.1. The line
        // has no ends, so callers choose who is ahead themselves.
        return Vector3.Cross(FaceOf(guest) - eyes, (FaceOf(served) - eyes).Normalized()).Length();
    }

    /// <summary>Goes up to two rows ahead of somebody, who waits for the water in the player's hand.</summary>
    void Serve(NpcPassenger guest, float metres = 1.55f)
    {
        Flight.Order(guest, OrderType.Serving);
        guest.Interactable.SetServing(guest.WaterServe);
        // The move comes before the look, because the direction to the face depends on where she
        // stands.
        flight.PutPlayerAt(0, guest.Object.Position.Z + metres);
        flight.Player.LookTowards(FaceOf(guest));
        flight.Game.Run(1.5f);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoeverHidesTheServedGuestSinksIntoTheSeatUntilThePlayerTurnsAwayUnlessAsleep(bool isAsleep)
    {
        var served = flight.Passengers.First(guest => guest.Object.Position is { X: > 1.4f, Z: < -5 });
        flight.PutPlayerAt(0, served.Object.Position.Z + 1.55f);
        flight.Game.Step();
        // Measured from the spot where Serve will put the player, before anybody has made room.
        // The half metre leaves out the served guest's own row.
        var hiding = flight.Passengers.Where(guest => guest.Object.Position.Z > served.Object.Position.Z + 0.5f)
            .MinBy(guest => Clearance(guest, served))!;
        if (isAsleep) hiding.Sleep.FallAsleep(playSleep: true);

        Serve(served);
        Assert.Equal(isAsleep ? 0 : Sunk, Height(hiding), 0.01f);

        for (var turn = 0; turn < 8; turn++)
        {
            // Looks by turns at the face and at a point 1.5 m ahead of it, 0.4 s each. Such
            // glances must not make the guest sit up and sink again.
            flight.Player.LookTowards(FaceOf(served) + new Vector3(0, 0, turn % 2 * 1.5f));
            flight.Game.Run(0.4f);
            Assert.Equal(isAsleep ? 0 : Sunk, Height(hiding), 0.01f);
        }

        // The services allocate now and then; whoever makes room would do so in every frame.
        Assert.Contains(0, Enumerable.Range(0, 40).Select(_ => flight.Game.AllocatedDuring(frames: 10)));
        flight.Player.LookTowards(new Vector3(0, 1.6f, 20));
        flight.Game.Run(4);
        // No tolerance here: the guest has to come fully to rest, not just near it.
        Assert.Equal(0, Height(hiding));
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
        // Copied to a list first, because the filter reads live positions. The loop withdraws no
        // order, so guests from earlier rounds go on waiting.
        foreach (var served in flight.Passengers.Where(guest => guest.Object.Position.Z is < -2 and > -4).ToList())
        {
            Serve(served);
            var ahead = flight.Passengers.Where(guest => guest.Object.Position.Z > served.Object.Position.Z + 0.5f);
            Assert.All(ahead, guest => Assert.True(Clearance(guest, served) > 0.15f, $"{guest} hides {served}."));
        }
    }

    /// <summary>Nobody is left out of the picture for it, and nobody stays down who is wanted.</summary>
    [Fact]
    public void WhoeverIsRightBeforeThePlayerSinksIntoTheSeatWhileSheServesOthersAndSitsUpToBeServed()
    {
        var served = flight.Passengers.First(guest => guest.Object.Position is { X: > 1.4f, Z: < -5 });
        Serve(served, metres: 0.9f);
        var eyes = Camera.Main!.Object.Position;
        var close = flight.Passengers
            .Where(guest => guest.Object.Position.X > 0 && guest.Object.Position.Z < eyes.Z)
            .MinBy(guest => Vector3.Distance(FaceOf(guest), eyes))!;
        Assert.Equal(Sunk, Height(close), 0.01f);

        // Serve would move the player, so the order is given by hand and she just turns to the
        // guest who had sunk before her.
        Flight.Order(close, OrderType.Serving);
        close.Interactable.SetServing(close.WaterServe);
        flight.Player.LookTowards(FaceOf(close));
        flight.Game.Run(1.5f);
        Assert.InRange(FaceOf(close).Y, 1.25f, 1.4f);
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
                heights.Add([.. flight.Passengers.Select(Height)]);
                flight.Game.Run(0.1f);
            }
            // Joins heights to guests by index, which relies on Passengers keeping its order
            // during the samples.
            bobbing.AddRange(flight.Passengers
                .Where((_, index) => GoesBothWays(heights.ConvertAll(all => all[index])))
                .Select(guest => $"{guest}, beside {served}"));
        }
        Assert.Empty(bobbing);

        // Heights of 0, -0.05, 0 give steps of -0.05 and 0.05 and count as bobbing; 0, -0.08,
        // -0.16 just goes down and does not. Moves up to 1 cm are let through.
        static bool GoesBothWays(List<float> heights)
        {
            var steps = heights.Zip(heights.Skip(1), (before, after) => after - before).ToList();
            return steps.Max() > 0.01f && steps.Min() < -0.01f;
        }
    }

    /// <summary>
    /// The player stands abreast of the row, and the one ahead would show her the backs of heads. Not everybody turns: some
    /// nap, look out of the window or are busy.
    /// </summary>
    [Fact]
    public void ThoseWhoSitAheadTurnRoundToWatchHowSomebodyIsServed()
    {
        var faces = new List<float>();
        foreach (var served in flight.Passengers.Where(guest => guest.Object.Position is { X: > 1.4f, Z: < -2 }).ToList())
        {
            Serve(served, metres: 0.1f);
            flight.Game.Run(1);
            var eyes = Camera.Main!.Object.Position;
            faces.AddRange(flight.Passengers
                .Where(guest => guest.Object.Position.X > 0.9f
                    && guest.Object.Position.Z - served.Object.Position.Z is > 0.5f and < 1)
                .Select(guest => MathF.Abs(guest.Object.Require<Figure>().Socket(Bone.Head).ToLocal(eyes).Flat().Yaw())));
        }
        // The division drops the remainder: of 10 faces more than 3 must be turned to her by less
        // than 40 degrees. No faces at all fails too, as 0 is not above 0.
        Assert.True(faces.Count(degrees => degrees < 40) > faces.Count / 3, string.Join(", ", faces));
    }

    [Fact]
    public void AChildGetsUpToBeSeenOverTheSeatAheadUntilThePlayerTurnsAway()
    {
        var child = flight.Passengers.First(guest => guest is { IsChild: true, Object.Position.Z: < 5 });
        // Taken before the order, as the height that the child must leave by 0.1 m and come back
        // to.
        var sitting = FaceOf(child).Y;
        Serve(child);
        Assert.InRange(FaceOf(child).Y, sitting + 0.1f, 1.4f);

        flight.Player.LookTowards(new Vector3(0, 1.6f, 20));
        flight.Game.Run(4);
        Assert.Equal(sitting, FaceOf(child).Y, 0.05f);
    }
}
