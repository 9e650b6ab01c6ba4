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

    void LookAtGuest()
    {
        flight.PutPlayerAt(0, Guest.Object.Position.Z + 1.6f);
        flight.Player.LookTowards(Guest.Object.Position + Vector3.UnitY * 1.2f);
    }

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

        Assert.False(IsOutAfter(() => Bring("Napkin")));
        Assert.True(IsOutAfter(() => Bring("Water")));
        var (hand, face) = (Hand.Position, Guest.Object.Require<Figure>().PlaceOf(Bone.Head));
        Assert.True(Ground.Distance(hand, Eyes) < Ground.Distance(face, Eyes) - 0.2f);

        // The services allocate now and then; whoever waits would do so in every frame.
        Assert.Contains(0, Enumerable.Range(0, 40).Select(_ => flight.Game.AllocatedDuring(frames: 10)));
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
        Assert.Equal(1, SizeAfter(Guest, 1.5f) / SizeAfter(other, 0), 0.2f);
        Bring("Water");
        Assert.InRange(SizeAfter(Guest, 1.5f) / SizeAfter(other, 0), 1.4f, 2.2f);
    }

    [Fact]
    public void WhatIsBroughtIsHeldOutTowardsTheHandAndBesideTheFace()
    {
        Floor.Activate(typeof(NPCInteractable));
        Bring("Water");
        flight.PutPlayerAt(0, Guest.Object.Position.Z + 1);
        flight.Game.Step(2);
        flight.Player.LookTowards(Guest.Interactable.Object.GetInChildren<Shape>()!.Bounds.Center);
        flight.Game.Run(1.5f);
        Assert.Same(Guest.Interactable, Interactor.Instance.Current);

        var eyes = Camera.Main!.Object;
        var hand = Guest.Object.Require<ReachingOut>().Hand.Position - eyes.Position;
        var thing = Interactor.Instance.GetHeldObject()!.Object.Position - eyes.Position;
        var atRest = eyes.ToWorld(HandsAtEdge.Instance.RestingPlace) - eyes.Position;
        Assert.InRange(Maths.Angle(thing, hand), 2, Maths.Angle(atRest, hand) * 0.7f);
        Assert.InRange(thing.Length(), 0.6f, hand.Length());
        Assert.InRange(Maths.Angle(thing, Guest.Object.Require<LeaningAside>().Face - eyes.Position), 8, 40);
    }

    /// <summary>Anything else is carried low among guests, and its jet would miss the flames.</summary>
    [Theory]
    [InlineData("Extinguisher", false)]
    [InlineData("Water", true)]
    public void WhatIsAimedStaysAtItsPlaceAmongGuests(string thing, bool givesWay)
    {
        using var full = Flight.Seated(48);
        Bring(thing);
        var among = PlaceAt(full.Passengers[20].Object.Position.Z);
        Assert.Equal(givesWay, Vector3.Distance(PlaceAt(1), among) > 0.03f);

        Vector3 PlaceAt(float z)
        {
            full.PutPlayerAt(0, z);
            full.Player.LookTowards(new(0, 1.4f, z - 10));
            full.Game.Run(1);
            return Camera.Main!.Object.ToLocal(Interactor.Instance.GetHeldObject()!.Object.Position);
        }
    }

    [Theory]
    [InlineData("Water")]
    [InlineData("Meal")]
    public void WhatIsHeldOutOverOthersMeetsTheHandAndHidesNoneOfTheirFaces(string thing)
    {
        using var full = Flight.Seated(48);
        Floor.Activate(typeof(NPCInteractable));
        var order = thing == "Meal" ? OrderType.Meal : OrderType.Serving;
        List<float> gaps = [];
        foreach (var guest in full.Passengers.Where(guest => full.Passengers.Any(other => IsAhead(other, guest))))
        {
            Flight.Order(guest, order);
            guest.Interactable.SetServing(thing == "Meal" ? guest.FoodServe : guest.WaterServe);
            Bring(thing);
            full.PutPlayerAt(0, guest.Object.Position.Z + 1.5f);
            full.Game.Step(2);
            full.Player.LookTowards(guest.Interactable.Object.GetInChildren<Shape>()!.Bounds.Center);
            full.Game.Run(1.5f);
            var held = Interactor.Instance.GetHeldObject()!;
            if (Interactor.Instance.Current == guest.Interactable)
            {
                var waiting = guest.Object.Require<ReachingOut>();
                gaps.Add(Gap(held.Object, waiting.Hand.Position));
                Assert.InRange(
                    Vector3.Distance(waiting.HandFor(Camera.Main!.Object.Position, out _), waiting.Hand.Position), 0, 0.2f);
                Assert.All(full.Passengers, other =>
                    Assert.False(Hides(held.Object, other), $"{thing} for {guest} hides {other}"));
            }
            Interactor.Instance.ForceClear(held, triggerRelease: false);
            held.Object.Destroy();
            guest.ReturnToIdle();
        }
        Assert.True(gaps.Count > 4, $"Only {gaps.Count} were served.");
        Assert.InRange(gaps.Min(), 0.04f, 0.15f);
        Assert.InRange(gaps.Average(), 0.05f, 0.26f);

        static bool IsAhead(NpcPassenger other, NpcPassenger guest) =>
            Ground.Distance(other.Object.Position, guest.Object.Position + Vector3.UnitZ * 0.8f) < 0.2f;
    }

    /// <summary>Whether a corner of the thing is before the middle of somebody's face, who hasn't bent over.</summary>
    static bool Hides(SceneObject thing, NpcPassenger guest) =>
        !guest.Object.Require<LeaningAside>().IsOut && Gap(thing, guest.Object.Require<LeaningAside>().FaceNow) < 0.1f;

    /// <summary>Metres at a place from there to the nearest corner of the thing, as they are seen.</summary>
    static float Gap(SceneObject thing, Vector3 place)
    {
        var eyes = Camera.Main!.Object;
        var way = place - eyes.Position;
        return eyes.ToLocal(place).Z <= 0 ? float.MaxValue : thing.AllInChildren<MeshRenderer>().Min(part =>
            part.Mesh!.Parts.SelectMany(piece => piece.Vertices).Min(corner =>
            {
                var seen = part.Object.ToWorld(corner.Position) - eyes.Position;
                return Vector3.Dot(seen, way) > 0 ? Vector3.Cross(seen, way).Length() / seen.Length() : float.MaxValue;
            }));
    }

    [Fact]
    public void ATrayIsLevelFromTheBoxOnWhereverThePlayerLooks()
    {
        var meal = Content.Template("Meal").Spawn<HoldableObject>();
        meal.Object.SetPose(Eyes + new Vector3(0.3f, 0.9f, -0.8f), Rotations.Euler(30, 150, 0));
        Interactor.Instance.TryHoldDirectly(meal);
        foreach (float height in (float[])[1.2f, 0.2f, 2])
        {
            flight.Player.LookTowards(Guest.Object.Position + Vector3.UnitY * height);
            for (var frame = 0; frame < 30; frame++)
            {
                flight.Game.Step();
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
        Assert.True(IsOut);

        if (reason == "asleep") Guest.Sleep.FallAsleep(playSleep: true);
        else if (reason == "the thing is gone") Interactor.Instance.GetHeldObject()!.Object.Destroy();
        else
        {
            Flight.Serve(Guest, "Water", OrderType.Serving, Guest.WaterServe);
            Guest.ReturnToIdle();
        }

        flight.Game.Run(1.2f);
        Assert.False(IsOut);
        Assert.DoesNotContain("Reach", Guest.Anim.Animator.Current(layer: 1).Id.Name);
    }

    [Fact]
    public void WhatIsGivenLiesInTheHandOnItsWholeWayToTheTray()
    {
        Bring("Water");
        flight.Game.Run(1.5f);
        var water = Interactor.Instance.GetHeldObject()!;
        Interactor.Instance.ForceEndHold(Guest.WaterServe);
        flight.Game.Run(PlayerHands.GiveSeconds + 0.05f);
        var (taken, place) = (Hand.Position, Hand.ToLocal(water.Object.Position));
        var whileDrinking = Guest.Props.PlaceOf(WaterProps.GetWaterHandPropForSelectedTier()).Position;
        Assert.Equal(MathF.Abs(whileDrinking.X), MathF.Abs(place.X), 0.01f);
        Assert.Equal(whileDrinking.Y, place.Y, 0.01f);
        for (var frame = 0; frame < 24; frame++)
        {
            flight.Game.Step();
            Assert.Equal(0, Vector3.Distance(place, Hand.ToLocal(water.Object.Position)), 0.01f);
        }
        Assert.InRange(Vector3.Distance(taken, Hand.Position), 0.1f, 1);

        // Then it comes to rest, and is not held out once more.
        flight.Game.Run(0.1f);
        var heights = new List<float>();
        for (var frame = 0; frame < 30; frame++)
        {
            flight.Game.Step();
            heights.Add(Hand.Position.Y);
        }
        Assert.InRange(heights.Max() - heights.Min(), 0, 0.15f);
        Assert.Equal(Guest.WaterServe.Object.Position, water.Object.Position);
    }
}
