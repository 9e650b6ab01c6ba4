/*
 * Checks what a level and its flow do to a running flight: which materials change, how seats are
 * dealt out, when the delivery man shows himself, and where the player ends up beside a guest or
 * after a fall. Each test opens its own Flight or GameHost with "using", changes something through
 * the static managers, lets game time pass in steps or seconds, and then reads positions and
 * flags. The managers are reached through static instances, so the host has to be opened first.
 */
using Engine.Picture;
using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Flow;
using Sunmerra.Passengers;

namespace Tests.Passengers;

public class LevelControllerTests
{
    const string Porter = """
        {
          "LevelController": { "applyOnAwake": false, "deliveryGuy": "Porter" },
          "children": { "Porter": { "position": [0, 0, -8] } }
        }
        """;

    [Fact]
    public void ALevelChangesOnlyTheMaterialsThatItBrings()
    {
        using var flight = new Flight(1);
        var (seat, wall) = (Content.Asset<Material>("CabinSeat"), Content.Asset<Material>("CabinWall"));
        // The colour is kept before the level is applied, because ApplyLevel writes into the very
        // Material objects fetched above. The level sets no wall material, so this colour must
        // survive.
        var wallColor = wall.Color;

        LevelController.Instance.ApplyLevel(new LevelSO { SeatMaterial = new() { Color = Color.Parse("A01020") } });

        Assert.Equal((Color.Parse("A01020"), wallColor), (seat.Color, wall.Color));
    }

    [Fact]
    public void AFullCabinKeepsOneSeatForThePassengerWhoGetsItWrong()
    {
        // A count of 0 comes out as a full cabin here: the assertion below expects one passenger
        // fewer than there are seats.
        using var flight = new Flight(0, new() { WrongSeatCount = 1 }, tasks: new CorrectSeatPassengerTask()).LineUp();

        var wrongSeat = Assert.Single(flight.Passengers, one => one.WrongSeatPoint is not null).WrongSeatPoint;
        Assert.Equal(SeatController.All.Count - 1, flight.Passengers.Count);
        Assert.DoesNotContain(flight.Passengers, one => one.SeatPoint == wrongSeat);
    }

    [Theory]
    [InlineData("DeliveryNpc", true)]
    [InlineData("PhoneObject", false)]
    public void TheDeliveryManComesOnlyInFlowsThatNeedHim(string target, bool comes)
    {
        using var game = GameHost.WithManagers(("Porter.template.json", Porter));
        var levels = LevelManager.Instance;
        var flow = new TaskFlowSO { FlowEntries = [new() { Task = new Visit(target) }] };
        // The flow has to be in place before the porter is spawned, since his first steps decide
        // from it whether he waits.
        levels.Database.Levels[levels.CurrentLevelIndex] = new LevelSO { TaskFlow = flow };
        var isDoorClosed = false;
        EventManager.Subscribe(Consts.EventNames.PlaneRearDoorCloseAfterDelivery, () => isDoorClosed = true);

        var porter = Content.Template("Porter").Spawn().Children[0];
        game.Step(2);
        // With "DeliveryNpc" he is hidden and the door event is still to come, so both are false.
        // With "PhoneObject" nobody waits for him: he stays active and the door event has already
        // been raised.
        Assert.Equal((!comes, !comes), (porter.IsActive, isDoorClosed));

        EventManager.Trigger(Consts.EventNames.ContentsRequestedEvent);
        EventManager.Trigger(Consts.EventNames.OrderRequested);
        Assert.True(porter.IsActive);
        // The player is moved to exactly -5.5 only when the flow has a delivery.
        Assert.Equal(comes, ObjectManager.Instance.FirstPersonController!.Object.Position.Z == -5.5f);
    }

    [Fact]
    public void ASecondAlignmentTakesOverFromTheFirst()
    {
        using var flight = Flight.Seated(3);
        var (first, second) = (flight.Passengers[0], flight.Passengers[2]);
        flight.PutPlayerAt(0, -4);

        HostessPassengerAlign.Play(flight.Player, first, duration: 2);
        // Five steps are meant to leave the two-second move unfinished, so that the second call
        // meets one still under way.
        flight.Game.Step(5);
        HostessPassengerAlign.Play(flight.Player, second);
        // This is also long enough for the first move to have ended, so a move that had not been
        // dropped would show in the row reached.
        flight.Game.Run(seconds: 2);

        Assert.Equal(second.Object.Position.Z, flight.Player.Object.Position.Z, 0.01f);
        // The player faces across the aisle: a guest at positive X gives a forward X of 1, one at
        // negative X gives -1.
        Assert.Equal(MathF.Sign(second.Object.Position.X), flight.Player.Object.Forward.X, 0.01f);
    }

    [Theory]
    [InlineData(-0.9f, 0.6f)]
    [InlineData(0.6f, 0.5f)]
    [InlineData(-0.3f, 1.6f)]
    [InlineData(0.6f, -11.2f)]
    public void WhoeverIsAddressedFromTheEntryOrAGalleyIsMetInTheAisle(float x, float z)
    {
        using var flight = Flight.Seated(0);
        // The guest is whoever sits nearest to the starting point along the cabin, so each row of
        // data tests a different approach.
        var guest = flight.Passengers.MinBy(guest => MathF.Abs(guest.Object.Position.Z - z))!;
        flight.PutPlayerAt(x, z);

        HostessPassengerAlign.AlignBesidePassenger(guest);
        flight.Game.Run(seconds: 1);

        Assert.Equal(0, flight.Player.Object.Position.X, 0.1f);
        Assert.InRange(flight.Player.Object.Position.Z - guest.Object.Position.Z, 0.4f, 0.7f);
    }

    [Fact]
    public void WhoeverFallsOutOfTheCabinStandsWhereTheFlightBegan()
    {
        using var flight = new Flight(1);
        // X = 6 lies outside the cabin, so the player has no floor there.
        flight.PutPlayerAt(6, -3);
        flight.Game.Run(seconds: 2);
        Assert.Equal(ObjectManager.Instance.SpawnPoint!.Position, flight.Player.Object.Position);
        Assert.Equal(1, flight.Player.Object.Up.Y, 0.001f);
    }

    /// <summary>
    /// The only entry of the test flow. Its target name is all that differs between the two cases.
    /// </summary>
    sealed class Visit(string target) : InteractObjectTask
    {
        public override string TargetObjectTypeName => target;
    }
}
