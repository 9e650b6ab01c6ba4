/*
 * Checks how trash is revealed, aimed at, collected and drawn from a pool. Each test builds its
 * own world, either a bare floor from a few JSON objects or a seated flight, and disposes it at
 * the end. The game is then stepped by hand, so what is asserted depends on how much time has run
 * since the last call.
 */
using Engine.Figures;
using Engine.Picture;
using Sunmerra.Cabin;
using Sunmerra.Flow;
using Sunmerra.Passengers;
using Sunmerra.Service;

namespace Tests.Service;

public class TrashTests
{
    [Fact]
    public void LooseTrashLeavesItsParentAliveCountsOnceAndLandsInTheTrolleyItself()
    {
        using var floor = new Floor("""
            "Trolley": { "template": "TrashTrolley", "position": [3, 0, 0] },
            "Row": { "position": [0, 1.6, 1], "children": { "Peel": { "template": "Trash" } } }
            """);
        var peel = floor.Get<TrashObject>("Peel");
        // Row and look are fetched first, because the peel is gone at the end while its look lives
        // on under the heap.
        var (row, look, collected) = (peel.Object.Parent, peel.Object.Find("Look")!, 0);
        peel.OnCollect += () => collected++;

        peel.RevealForCollection();
        floor.Game.Step(2);
        Assert.True(row.IsAlive());
        Assert.Equal(new(0, 1.6f, 1), peel.Object.Position);

        peel.Collect();
        floor.Game.Run(PlayerHands.SecondsToPush + 0.25f);
        peel.Collect();
        // Halfway from (0, 1.6, 1) to the trolley at (3, 0, 0) gives x 1.5 and z 0.5. The second
        // Collect comes just before this and must neither restart the arc nor count again.
        Assert.True(Vector3.Distance(new(1.5f, 2, 0.5f), peel.Object.Position) < 0.12f, "It is at the top of its arc.");
        floor.Game.Run(seconds: 0.35f);
        Assert.Equal((1, false), (collected, peel.IsAlive()));
        Assert.Same(floor.Get<TrashHeap>("Heap").Object, look.Parent);
    }

    [Theory]
    [InlineData(0.1f)]
    [InlineData(0.3f)]
    public void WhoeverLooksAtTheGuestUnderTheSignCanTakeTheirTrash(float metresOverTheNeck)
    {
        using var flight = Flight.Seated(6);
        var guest = flight.Passengers.MinBy(guest => MathF.Abs(guest.Object.Position.X))!.Object.Require<Figure>();
        var trash = Content.Template("Trash").Spawn(Vector3.Zero, Quaternion.Identity).Require<TrashObject>();
        trash.BindSeat(World.All<SeatController>().Single(seat => seat.Sitter == guest));
        trash.RevealForCollection();
        flight.PutPlayerAt(0, guest.Object.Position.Z + 0.9f);
        flight.Player.LookTowards(guest.PlaceOf(Bone.Head) + metresOverTheNeck * Vector3.UnitY);
        flight.Game.Step(3);
        // Aim alone is not enough: the trash becomes current only once its class is registered as
        // an active task type.
        Assert.Null(Interactor.Instance.Current);

        TaskManager.Instance.RegisterActiveTaskType(typeof(TrashObject));
        flight.Game.Step(2);
        Assert.Same(trash, Interactor.Instance.Current);
    }

    [Theory]
    [InlineData("[null, null]", -1)]
    [InlineData("""[null, "FoodTrolley", null]""", 1)]
    public void LitterIsDrawnOnlyFromTheSortsThatAreThere(string sorts, int expected)
    {
        using var floor = new Floor($$""" "Pools": { "DirtTrashPoolManager": { "trashPrefabs": {{sorts}} } } """);
        var pools = DirtTrashPoolManager.Instance;
        // Twelve draws make it all but certain that a pick of an empty slot would show. With no
        // sort at all the index is -1 and the litter null, which ReturnTrash must accept too.
        for (var draw = 0; draw < 12; draw++)
        {
            var litter = pools.GetRandomTrash(out var index);
            Assert.Equal((expected, expected >= 0), (index, litter?.IsActive == true));
            pools.ReturnTrash(litter);
            Assert.False(litter?.IsActive == true);
        }
    }
}
