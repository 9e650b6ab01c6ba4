/*
 * Checks that the crosshair or a tap picks the guest whom the player sees, that markers hang over
 * the right heads, and that a walk down the aisle shows each face. The phone round sets guests
 * waiting, which makes them targets. PickedAt places the player, aims at a head and reports who
 * was picked, while IsPlainlySeen works out from positions alone who ought to be. Both depend on
 * where the camera is, so the player has to be placed before anything is judged.
 */
using Engine.Figures;
using Engine.Interface;
using Engine.Picture;
using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Passengers;

namespace Tests.Passengers;

public sealed class GuestInFrontTests
{
    /// <summary>
    /// Metres ahead of the guest and above the head bone, tried when the first view from 0.3 m
    /// picks somebody else.
    /// </summary>
    static readonly (float Ahead, float Rise)[] OtherViews = [(0.3f, 0.22f), (0.7f, 0.11f), (0.9f, 0.11f), (1.1f, 0.11f)];

    /// <summary>Metres from the neck to just below the top of the hair.</summary>
    const float Crown = 0.27f;

    /// <summary>
    /// Evaluated anew at each use, so it shows at once who has stopped waiting.
    /// </summary>
    static IEnumerable<NpcPassenger> Waiting => NpcSpawner.Boarded.Where(guest => guest.Interactable.IsInteractable());

    [Fact]
    public void TheCrosshairOnAGuestsHeadPicksNobodyBehindItYetEverybodyCanBePickedFromTheAisle()
    {
        using var flight = Flight.Seated(0, new() { PhoneCount = 25 }, new WarnPhonePassengerTask());
        flight.Start("PhoneRound");
        flight.Game.Run(seconds: 3);

        foreach (var guest in flight.Passengers)
        {
            var picked = PickedAt(flight, guest, ahead: 0.3f, rise: 0.11f);
            // Aims at the face and at the hair. A nearer guest may be picked instead, or nobody,
            // but not one farther away.
            foreach (var seen in new[] { picked, PickedAt(flight, guest, ahead: 0.3f, rise: Crown) })
                if (seen is not null) Assert.True(DistanceTo(seen) <= DistanceTo(guest), $"{seen} behind {guest}");

            if (picked == guest || !guest.Object.Require<NPCInteractable>().IsInteractable()) continue;
            Assert.Contains(guest, OtherViews.Select(view => PickedAt(flight, guest, view.Ahead, view.Rise)));
        }
    }

    [Fact]
    public void WhoeverIsLookedAtPastTheirNeighboursIsTheTarget()
    {
        using var flight = WhereAllWait();
        var seen = 0;
        foreach (var guest in Waiting)
            foreach (var ahead in (float[])[0.1f, 0.4f, 0.7f])
            {
                var picked = PickedAt(flight, guest, ahead, rise: 0.11f);
                // Judged after PickedAt, which has just put the camera in place. Guests who are
                // partly covered are passed over, as either answer would do for them.
                if (!IsPlainlySeen(guest)) continue;
                Assert.Equal(guest, picked);
                seen++;
            }
        // Keeps the test from passing on too few views: with three views a guest, more than 100
        // takes at least 34 guests.
        Assert.True(seen > 100);
    }

    [Fact]
    public void WhoeverIsPressedOnWithTheSticksOnTheScreenIsTheOneSpokenTo()
    {
        using var flight = WhereAllWait();
        EventManager.Trigger(new JoystickEnabledEvent(true));
        foreach (var row in (float[])[-8.4f, -6.8f, -5.2f, -3.6f, -2])
            foreach (var side in (float[])[-1, 1])
            {
                flight.PutPlayerAt(0, row);
                flight.Player.LookTowards(new(side, 1.2f, row - 0.6f));
                flight.Game.Run(1);
                // Copied to a list, since each tap takes somebody out of Waiting.
                foreach (var guest in Waiting.Where(IsPlainlySeen).ToList())
                {
                    var (others, face) = (Waiting.Except([guest]).ToList(), Camera.Main!.ToScreen(FaceOf(guest)));
                    flight.Game.Click(new(face.X, face.Y));
                    // Exactly the guest tapped on has stopped waiting: nobody else was reached,
                    // and the tap did not miss.
                    Assert.Equal(others, Waiting);
                }
            }
        Assert.InRange(Waiting.Count(), 1, 25);
    }

    [Fact]
    public void MarkersHangJustOverTheHairOfWhomTheyMean()
    {
        using var flight = Flight.Seated(20, new() { PhoneCount = 8 }, new WarnPhonePassengerTask());
        flight.Start("PhoneRound");
        flight.Game.Run(seconds: 3);

        var marked = flight.Passengers.Where(guest => guest.Interactable.IsMarked).ToList();
        Assert.NotEmpty(marked);
        foreach (var guest in marked)
        {
            // Called to place and turn the player; who is picked does not matter here.
            PickedAt(flight, guest, ahead: 0.5f, rise: 0.11f);
            var tip = guest.Object.Require<Marker>().Place(Screens.Size)!.Value.Point;
            var chin = Camera.Main!.ToScreen(guest.Object.Require<Figure>().PlaceOf(Bone.Head));
            // Pixels to a metre at the depth of the head. A screen 1000 high with a spread of 0.5
            // and a depth of 2 gives 1000 / 0.5 / 2 / 2 = 500.
            var metre = Screens.Size.Y / Camera.Main.View.Spread / 2 / chin.Z;
            // Screen heights grow downwards, so the tip above the chin gives a positive number.
            Assert.InRange((chin.Y - tip.Y) / metre, 0.2f, 0.36f);
            Assert.Equal(0, (chin.X - tip.X) / metre, 0.05f);
        }
    }

    [Fact]
    public void WhoeverWalksPastSeesEveryFaceSoNoWishStaysHidden()
    {
        using var flight = Flight.Seated(0);
        var unseen = flight.Passengers.ToHashSet();
        for (float z = -10; z < 0.5f; z += 0.25f)
        {
            flight.PutPlayerAt(0, z);
            flight.Game.Step(2);
            // With steps of 0.25 m, a guest within the walk is looked at from four or five places,
            // and one clear view is enough.
            unseen.RemoveWhere(guest => MathF.Abs(guest.Object.Position.Z - z) < 0.6f
                && !KeptInSight.IsFaceHidden(guest.Object.Require<Figure>()));
        }
        Assert.Empty(unseen);
    }

    /// <summary>
    /// Gives null when the crosshair is on nothing or on something other than a guest.
    /// </summary>
    static NpcPassenger? PickedAt(Flight flight, NpcPassenger guest, float ahead, float rise)
    {
        flight.PutPlayerAt(0, guest.Object.Position.Z + ahead);
        flight.Game.Step(2);
        // Guests turn their heads to whoever comes near, so look where the head is now.
        for (var step = 0; step < 30; step++)
        {
            flight.Player.LookTowards(guest.Object.Require<Figure>().PlaceOf(Bone.Head) + Vector3.UnitY * rise);
            flight.Game.Step();
        }
        return (Interactor.Instance.Current as NPCInteractable)?.Passenger;
    }

    /// <summary>A full cabin, where everybody who has a phone is on it.</summary>
    static Flight WhereAllWait()
    {
        var flight = Flight.Seated(0, new() { PhoneCount = 60 }, new WarnPhonePassengerTask());
        flight.Start("PhoneRound");
        flight.Game.Run(seconds: 3);
        return flight;
    }

    static Vector3 FaceOf(NpcPassenger guest) =>
        guest.Object.Require<Figure>().Socket(Bone.Head).GetInChildren<KeptInSight>()!.Object.Position;

    /// <summary>Whether a face is within reach and in view, and no nearer head is close to the line of sight.</summary>
    static bool IsPlainlySeen(NpcPassenger guest)
    {
        var (eyes, face) = (Camera.Main!.Object, FaceOf(guest));
        var way = face - eyes.Position;
        // Nearer guests must keep their faces over 0.2 m from the line of sight. The guest passes
        // this test too, being no nearer than himself.
        return way.Length() < 2.8f && Maths.Angle(eyes.Forward, way) < 30 && !Partitions.LieBetween(eyes.Position, face)
            && NpcSpawner.Boarded.All(other => DistanceTo(other) >= DistanceTo(guest)
                || Vector3.Cross(FaceOf(other) - eyes.Position, way.Normalized()).Length() > 0.2f);
    }

    static float DistanceTo(NpcPassenger guest) => Ground.Distance(Camera.Main!.Object.Position, guest.Object.Position);
}
