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

        foreach (var guest in flight.Passengers.Take(2)) guest.BubbleController.ShowBubble(guest.RuntimeProfile.OrderType);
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

        var (eyes, hand) = (Camera.Main!.Object, Guest.Object.Require<ReachingOut>().Hand.Position);
        var thing = Interactor.Instance.GetHeldObject()!.Object.Position;
        var atRest = eyes.ToWorld(HandsAtEdge.Instance.RestingPlace);
        Assert.InRange(Vector3.Distance(thing, hand), 0.1f, Vector3.Distance(atRest, hand) * 0.8f);
        var face = Guest.Object.Require<LeaningAside>().Face;
        Assert.InRange(Maths.Angle(thing - eyes.Position, face - eyes.Position), 8, 40);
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
    public void TheHandCarriesWhatIsGivenToTheTray()
    {
        Bring("Water");
        flight.Game.Run(1.5f);
        var water = Interactor.Instance.GetHeldObject()!;
        Interactor.Instance.ForceEndHold(Guest.WaterServe);
        flight.Game.Run(PlayerHands.GiveSeconds);
        var taken = Hand.Position;
        flight.Game.Run(Figure.SecondsToCarry - 0.15f);
        Assert.InRange(Vector3.Distance(water.Object.Position, Hand.Position), 0, 0.06f);
        Assert.InRange(Vector3.Distance(taken, Hand.Position), 0.1f, 1);

        // Then it comes to rest, and is not held out once more.
        var heights = new List<float>();
        for (var frame = 0; frame < 30; frame++)
        {
            flight.Game.Step();
            heights.Add(Hand.Position.Y);
        }
        Assert.InRange(heights.Max() - heights.Min(), 0, 0.2f);
        Assert.Equal(Guest.WaterServe.Object.Position, water.Object.Position);
    }
}
