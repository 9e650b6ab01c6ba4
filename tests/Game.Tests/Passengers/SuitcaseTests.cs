/*
 * Follows the guests' bags from boarding, through the bins, to leaving the plane. The flight tests
 * board a cabin, run until everyone sits and then release the guests, and that order matters
 * because bags are stowed on the way in and fetched on the way out. One test checks where bags end
 * up, one measures them in each check along the way, and the last draws bag types from the
 * database without a flight.
 */
using Engine.Figures;
using Engine.Picture;
using Sunmerra.Cabin;
using Sunmerra.Flow;
using Sunmerra.Passengers;

namespace Tests.Passengers;

public class SuitcaseTests
{
    [Fact]
    public void EachBagIsCarriedInLiesInAPlaceOfItsOwnInTheNearestBinAndIsCarriedOut()
    {
        using var flight = new Flight(12, new LevelPassengerConfigSO { SuitcaseCount = 8 });
        flight.Board();
        var carriers = flight.Passengers.Where(passenger => passenger.HasBehavior(NpcBehavior.Suitcase)).ToList();
        // Twelve guests board with eight bags, and those who hold one are exactly those with the
        // behavior.
        Assert.Equal(carriers, flight.Passengers.Where(passenger => passenger.IsHoldingSuitcase));

        flight.Game.RunUntil(() => NpcSpawner.Instance.SitEveryone, seconds: 120);
        var bags = carriers.Select(carrier => carrier.Suitcase.SuitcaseObject!).ToList();
        // Eight distinct positions mean that no two bags lie in the same place.
        Assert.Equal(8, bags.Select(bag => bag.Position).Distinct().Count());
        Assert.All(carriers.Zip(bags), pair =>
        {
            var seat = pair.First.Object.Position;
            // The nearest bin is measured from where the guest sits, not from where they stood
            // while stowing.
            var nearest = World.All<LuggageBehavior>().MinBy(bin => Vector3.Distance(bin.Object.Position, seat))!;
            Assert.Same(nearest.LuggagePoint, pair.Second.Parent);
        });

        var kind = carriers[0].Suitcase.BagType;
        NpcSpawner.Instance.ReleaseNpc();

        // Who waved now would soon do so with the bag.
        flight.Game.RunUntil(() =>
        {
            carriers[0].StartGreeting();
            return carriers[0].IsHoldingSuitcase;
        }, seconds: 60);
        flight.Game.Run(1.1f);
        Assert.InRange(bags[0].Position.Y, 0, 0.9f);
        // Even when told to place it on the way out, the guest keeps the bag, and its type is the
        // one noted before.
        carriers[0].Suitcase.PlaceSuitcase();
        Assert.Equal((true, kind), (carriers[0].IsHoldingSuitcase, carriers[0].Suitcase.BagType));
    }

    [Fact]
    public void NobodyMovesTheirBagThroughTheirFaceOrTheWallBeforeTheFirstRow()
    {
        const float HalfAisle = 0.47f, PaddingOfTheWall = 0.02f;
        using var flight = new Flight(9, new() { SuitcaseCount = 9 });
        // The starting values lie outside the ranges checked at the end, so the test fails if no
        // bag was ever measured.
        var (nearest, furthestAhead) = (float.MaxValue, float.MinValue);
        flight.Board();
        // Watched measures each time the condition is asked and hands the flag back unchanged, so
        // the wait ends as it would without it.
        flight.Game.RunUntil(() => Watched(NpcSpawner.Instance.SitEveryone), seconds: 120);
        NpcSpawner.Instance.ReleaseNpc();
        flight.Game.RunUntil(() => Watched(flight.Passengers.All(one => !one.IsActive)), seconds: 60);
        Assert.InRange(nearest, 0.4f, 2);
        Assert.InRange(furthestAhead, -1, PaddingOfTheWall);

        bool Watched(bool isOver)
        {
            foreach (var carrier in flight.Passengers.Where(one => one.IsActive && one.IsHoldingSuitcase))
            {
                var figure = carrier.Object.Require<Figure>();
                // The pose is taken before measuring, so that head and bag are compared in the
                // same posture.
                figure.TakePose();
                var bag = Drawn.BoundsOf(carrier.Suitcase.SuitcaseObject!);
                nearest = MathF.Min(nearest, Vector3.Distance(bag.Center, figure.PlaceOf(Bone.Head)));
                // A bag from x = 0.2 to 0.6 gives 0.6, more than 0.47, and reaches out of the
                // aisle. Only such bags of guests behind z = 0 count towards the wall.
                bool isBesideAisle = MathF.Max(-bag.Min.X, bag.Max.X) > HalfAisle;
                if (carrier.Object.Position.Z < 0 && isBesideAisle)
                    furthestAhead = MathF.Max(furthestAhead, bag.Max.Z);
            }
            return isOver;
        }
    }

    [Fact]
    public void ABagChosenByChanceIsOneOfThoseListedOrAnyRealOneIfNoneIs()
    {
        using var host = new TestHost();
        var database = new SuitcasePoseDatabase();
        // If three types are equally likely, fifty draws miss one of them only about five times in
        // a billion.
        HashSet<ESuitcaseType> Drawn() =>
            [.. Enumerable.Range(0, 50).Select(_ => database.ResolveType(ESuitcaseType.Random))];

        Assert.Equal([ESuitcaseType.DefaultSuitcase, ESuitcaseType.TravelBag, ESuitcaseType.SportBag], Drawn().Order());
        database.Entries.Add(new SuitcasePoseEntry { Type = ESuitcaseType.TravelBag });
        Assert.Equal([ESuitcaseType.TravelBag], Drawn());
    }
}
