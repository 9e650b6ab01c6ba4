/*
 * Checks how the plane picks the seats that are filled first when fewer guests board than there
 * are seats. Cabin builds a sixteen-seat scene from generated JSON, loads it and has the spawn
 * order prepared. The test then applies the repairs to the first seats of that order, one after
 * the other on the same list, and looks at the result once all have run.
 */
using Sunmerra.Cabin;
using Sunmerra.Passengers;

namespace Tests.Passengers;

public class SeatOrderTests
{
    /// <summary>Two columns of eight. Only the last three rows have a tray; two seats are mandatory.</summary>
    static TestHost Cabin(int seed)
    {
        // Index 5 gives row 2, column 1, so Seat21 at x = 1, z = -2. Each entry ends in a comma
        // because the Plane entry follows the last one.
        var seats = Enumerable.Range(0, 16).Select(index => (Row: index / 2, Column: index % 2)).Select(seat => $$"""
            "Seat{{seat.Row}}{{seat.Column}}": {
              "position": [{{seat.Column * 2 - 1}}, 0, {{-seat.Row}}],
              "SeatController": {
                "columnIndex": {{seat.Column}}, "noSeatInFront": {{(seat.Row < 5 ? "true" : "false")}},
                "mandatory": {{(seat == (2, 0) || seat == (3, 0) ? "true" : "false")}}
              }
            },
            """);
        var host = new TestHost(options => options with { Seed = seed },
            ("Seats.scene.json", $$"""{ {{string.Concat(seats)}} "Plane": { "PlaneManager": {} } }"""));
        host.Load("Seats");
        PlaneManager.Instance.PrepareSpawnOrder();
        return host;
    }

    /// <summary>
    /// Both mandatory seats lack a tray and lie in column 0. Of 5 boarded, 3 places remain for
    /// trays; of 3, only 1; of 2, none. With 6 boarded, column 1 must get 3 of the 4 free places.
    /// </summary>
    [Theory]
    [InlineData(5, 3, 0, 3, 0)]
    [InlineData(3, 3, 0, 1, 0)]
    [InlineData(2, 3, 2, 0, 0)]
    [InlineData(6, 0, 3, 0, 3)]
    public void RepairsFillTraysAndColumnsButMandatorySeatsStay(
        int boarded, int trays, int perColumn, int leastTrays, int leastInColumn)
    {
        for (var seed = 1; seed <= 10; seed++)
        {
            using var host = Cabin(seed);
            var plane = PlaneManager.Instance;

            plane.CloseUp(boarded);
            plane.EnsureMinFoodOrderableSeatsInPrefix(boarded, trays);
            plane.EnsureMinPerColumnInPrefix(boarded, perColumn);
            plane.FillRowsFromTheWindow(boarded);

            var filled = plane.SpawnOrder.Take(boarded).ToList();
            // The mandatory seats close the filled part, Seat30 before Seat20, whichever repairs
            // came before.
            Assert.Equal(["Seat30", "Seat20"], filled.TakeLast(2).Select(seat => seat.Object.Name));
            Assert.True(filled.Count(seat => !seat.NoSeatInFront) >= leastTrays);
            Assert.All(
                [0, 1], column => Assert.True(filled.Count(seat => seat.ColumnIndex == column) >= leastInColumn));
            Assert.Equal(SeatController.All.ToHashSet(), plane.SpawnOrder.ToHashSet());
            Assert.DoesNotContain(plane.GetUnusedSeat(boarded), filled.Select(seat => seat.SeatPoint));
            // With all 16 seats boarded none is left over, so the answer is null.
            Assert.Null(plane.GetUnusedSeat(16));
        }
    }
}
