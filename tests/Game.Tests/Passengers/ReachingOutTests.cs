/*
 * Checks how a waiting guest holds out a hand for what the player brings, and how the thing then
 * travels from the player to the hand and on to the tray. The constructor has the first guest
 * order water and turns the player towards them; Bring() then puts a thing into the player's
 * hands. The tests let time pass and compare the hand, the held thing and the camera. Tests that
 * need neighbours open a full cabin of their own.
 */
using Engine.Bodies;
using Engine.Figures;
using Engine.Picture;
using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Passengers;

namespace Tests.Passengers;

public sealed class ReachingOutTests : IDisposable
{
    readonly Flight flight = Flight.Seated(2);

    /// <summary>
    /// Order and serving point both have to be set before the player brings anything, since a hand
    /// goes out only for what was ordered.
    /// </summary>
    public ReachingOutTests()
    {
        Flight.Order(Guest, OrderType.Serving);
        Guest.Interactable.SetServing(Guest.WaterServe);
        LookAtGuest();
    }

    NpcPassenger Guest => flight.Passengers[0];

    SceneObject Hand => Guest.Object.Require<ReachingOut>().Hand;

    Vector3 Eyes => flight.Player.Object.Position;

    bool IsOut => Guest.Object.Require<ReachingOut>().IsOut;

    public void Dispose() => flight.Dispose();

    /// <summary>
    /// Stands in the aisle 1.6 m from the guest along the cabin and looks at a height of 1.2 m,
    /// about the chest of somebody seated.
    /// </summary>
    void LookAtGuest()
    {
        flight.PutPlayerAt(0, Guest.Object.Position.Z + 1.6f);
        flight.Player.LookTowards(Guest.Object.Position + Vector3.UnitY * 1.2f);
    }

    /// <summary>
    /// Bypasses picking up, so the thing is held at once wherever the player stands.
    /// </summary>
    static void Bring(string thing) =>
        Interactor.Instance.TryHoldDirectly(Content.Template(thing).Spawn<HoldableObject>());

    [Fact]
    public void AHandIsOnlyHeldOutForWhatWasOrderedAndOnlyToWhoeverBringsIt()
    {
        bool IsOutAfter(Action deed)
        {
            deed();
            flight.Game.Run(1.5f);
            return IsOut;
        }

        // The player already looks at the guest here, so only the wrong thing can keep the hand
        // down.
        Assert.False(IsOutAfter(() => Bring("Napkin")));
        Assert.True(IsOutAfter(() => Bring("Water")));
        var (hand, face) = (Hand.Position, Guest.Object.Require<Figure>().PlaceOf(Bone.Head));
        // The hand must be nearer to the player than the head by more than 0.2 m, so a hand
        // resting in the lap doesn't pass.
        Assert.True(Ground.Distance(hand, Eyes) < Ground.Distance(face, Eyes) - 0.2f);

        // The services allocate now and then; whoever waits would do so in every frame.
        Assert.Contains(0, Enumerable.Range(0, 40).Select(_ => flight.Game.AllocatedDuring(frames: 10)));
        // Looking far down the cabin is enough to lower the hand, though the player still stands
        // there with the water.
        Assert.False(IsOutAfter(() => flight.Player.LookTowards(new Vector3(0, 1.6f, 20))));
        Assert.True(IsOutAfter(LookAtGuest));
    }

    [Fact]
    public void TheBubbleOfWhoeverWantsWhatIsBroughtIsLargerThanOthers()
    {
        var other = flight.Passengers[1];
        Flight.Order(other, OrderType.Napkin);
        other.Interactable.SetServing(other.NapkinServe);
        float SizeAfter(NpcPassenger guest, float seconds)
        {
            flight.Game.Run(seconds);
            return guest.Object.Find("Bubble")!.LocalScale.X;
        }

        foreach (var guest in flight.Passengers.Take(2))
            guest.BubbleController.ShowBubble(guest.RuntimeProfile.OrderType);
        // The left side runs the game and the right side adds no time, so both bubbles are
        // measured at the same moment. Before anything is brought they should be about equal.
        Assert.Equal(1, SizeAfter(Guest, 1.5f) / SizeAfter(other, 0), 0.2f);
        Bring("Water");
        // Only the guest who ordered water gets the larger bubble; the one who wants a napkin is
        // the measure.
        Assert.InRange(SizeAfter(Guest, 1.5f) / SizeAfter(other, 0), 1.4f, 2.2f);
    }

    [Theory]
    [InlineData("Extinguisher")]
    [InlineData("Meal")]
    [InlineData("Water")]
    public void WhatIsHeldStaysInOnePlaceAmongGuestsWhoReachForIt(string thing)
    {
        using var full = Flight.Seated(48);
        Bring(thing);
        // Taken while looking down the empty aisle and before anybody orders, as the place to
        // compare with.
        var atRest = PlaceBefore(new(0, 1.4f, 10));
        foreach (var guest in full.Passengers)
        {
            Flight.Order(guest, OrderType.Serving);
            guest.Interactable.SetServing(guest.WaterServe);
        }
        foreach (var guest in full.Passengers.Take(8))
        {
            full.PutPlayerAt(0, guest.Object.Position.Z + 1);
            Assert.InRange(
                Vector3.Distance(atRest, PlaceBefore(guest.Object.Position + Vector3.UnitY * 1.2f)), 0, 0.08f);
        }

        // Gives the place of the held thing as seen from the camera, so turning and moving the
        // player don't count as a change.
        Vector3 PlaceBefore(Vector3 sight)
        {
            full.Player.LookTowards(sight);
            full.Game.Run(1);
            return Camera.Main!.Object.ToLocal(Interactor.Instance.GetHeldObject()!.Object.Position);
        }
    }

    [Fact]
    public void WhatIsGivenOverOthersMeetsTheHandThatWaitsForIt()
    {
        using var full = Flight.Seated(48);
        Floor.Activate(typeof(NPCInteractable));
        int met = 0;
        // Only guests with somebody about 0.8 m in front of them, on the side the player comes
        // from, so that the thing has to pass over a neighbour.
        foreach (var guest in full.Passengers.Where(guest => full.Passengers.Any(other => IsAhead(other, guest))))
        {
            Flight.Order(guest, OrderType.Serving);
            guest.Interactable.SetServing(guest.WaterServe);
            Bring("Water");
            full.PutPlayerAt(0, guest.Object.Position.Z + 1.5f);
            full.Game.Step(2);
            // Aims at the middle of the guest's own shape, which gives the best chance of hitting
            // it past the seats and heads in between.
            full.Player.LookTowards(guest.Interactable.Object.GetInChildren<Shape>()!.Bounds.Center);
            full.Game.Run(1.5f);
            var water = Interactor.Instance.GetHeldObject()!;
            // Some guests can't be aimed at from here. Their turn is skipped and the water taken
            // back, without counting as served.
            if (Interactor.Instance.Current == guest.Interactable)
            {
                Assert.True(guest.Object.Require<ReachingOut>().IsOut, $"{guest} doesn't reach for it.");
                Interactor.Instance.ForceEndHold(guest.WaterServe);
                // Waits just past the time that giving takes, when the thing should have arrived
                // in the hand.
                full.Game.Run(PlayerHands.GiveSeconds + 0.05f);
                Assert.InRange(Vector3.Distance(water.Object.Position, guest.AisleHand.Position), 0, 0.2f);
                met++;
            }
            else Interactor.Instance.ForceClear(water, triggerRelease: false);
            // Each round ends with empty hands and an idle guest, so that the next one starts
            // alike.
            water.Object.Destroy();
            guest.ReturnToIdle();
        }
        // Keeps the test from passing when almost everybody was skipped.
        Assert.True(met > 4, $"Only {met} were served.");

        static bool IsAhead(NpcPassenger other, NpcPassenger guest) =>
            Ground.Distance(other.Object.Position, guest.Object.Position + Vector3.UnitZ * 0.8f) < 0.2f;
    }

    [Fact]
    public void ATrayIsLevelFromTheBoxOnWhereverThePlayerLooks()
    {
        var meal = Content.Template("Meal").Spawn<HoldableObject>();
        // Starts turned and tilted, as it might lie in a box, so the tray has to be levelled as it
        // is taken.
        meal.Object.SetPose(Eyes + new Vector3(0.3f, 0.9f, -0.8f), Rotations.Euler(30, 150, 0));
        Interactor.Instance.TryHoldDirectly(meal);
        foreach (float height in (float[])[1.2f, 0.2f, 2])
        {
            flight.Player.LookTowards(Guest.Object.Position + Vector3.UnitY * height);
            for (var frame = 0; frame < 30; frame++)
            {
                flight.Game.Step();
                // Tested in every frame, the first after taking included: a tilt that lasts a
                // moment would already spill the meal.
                Assert.InRange(Maths.Angle(meal.Object.Up, Vector3.UnitY), 0, 15);
            }
        }
    }

    [Theory]
    [InlineData("served by somebody else")]
    [InlineData("asleep")]
    [InlineData("the thing is gone")]
    public void TheHandGoesDownWhenThereIsNothingLeftToWaitFor(string reason)
    {
        Bring("Water");
        flight.Game.Run(1.5f);
        // Without this the test would also pass if the hand had never gone up.
        Assert.True(IsOut);

        if (reason == "asleep") Guest.Sleep.FallAsleep(playSleep: true);
        else if (reason == "the thing is gone") Interactor.Instance.GetHeldObject()!.Object.Destroy();
        else
        {
            // Somebody else's serving fills the same serving point while the player still holds
            // water.
            Flight.Serve(Guest, "Water", OrderType.Serving, Guest.WaterServe);
            Guest.ReturnToIdle();
        }

        flight.Game.Run(1.2f);
        Assert.False(IsOut);
        // The arm is moved on layer 1, so the reaching pose has to be gone from there too and not
        // only from the flag.
        Assert.DoesNotContain("Reach", Guest.Anim.Animator.Current(layer: 1).Id.Name);
    }

    [Fact]
    public void WhatIsGivenLiesInTheHandOnItsWholeWayToTheTray()
    {
        Bring("Water");
        flight.Game.Run(1.5f);
        // Kept now, because the player no longer holds it once it is given.
        var water = Interactor.Instance.GetHeldObject()!;
        Interactor.Instance.ForceEndHold(Guest.WaterServe);
        flight.Game.Run(PlayerHands.GiveSeconds + 0.05f);
        // The place is stored in the hand's own space: if it stays the same there, the water moves
        // with the hand.
        var (taken, place) = (Hand.Position, Hand.ToLocal(water.Object.Position));
        var whileDrinking = Guest.Props.PlaceOf(WaterProps.GetWaterHandPropForSelectedTier()).Position;
        // The sign of X depends on which hand takes the water, so only its size is compared with
        // the place used for drinking.
        Assert.Equal(MathF.Abs(whileDrinking.X), MathF.Abs(place.X), 0.01f);
        Assert.Equal(whileDrinking.Y, place.Y, 0.01f);
        for (var frame = 0; frame < 24; frame++)
        {
            flight.Game.Step();
            Assert.Equal(0, Vector3.Distance(place, Hand.ToLocal(water.Object.Position)), 0.01f);
        }
        // The hand must have moved between 0.1 and 1 m meanwhile; for a hand at rest the loop
        // above would prove nothing.
        Assert.InRange(Vector3.Distance(taken, Hand.Position), 0.1f, 1);

        // Then it comes to rest, and is not held out once more.
        flight.Game.Run(0.1f);
        var heights = new List<float>();
        for (var frame = 0; frame < 30; frame++)
        {
            flight.Game.Step();
            heights.Add(Hand.Position.Y);
        }
        // Over 30 frames the hand may rise or sink by 0.15 m at most, which a second reach would
        // exceed.
        Assert.InRange(heights.Max() - heights.Min(), 0, 0.15f);
        // The water ends exactly on the serving point, no longer carried by the hand.
        Assert.Equal(Guest.WaterServe.Object.Position, water.Object.Position);
    }
}
