/*
 * Checks how a seat spawner lays out its columns and how seats and aisles find one another. Cabin
 * builds a scene with two aisles and two columns from fragments of JSON, and loading it already
 * spawns the seats, which the cases then find through SeatController.All.
 */
using Sunmerra.Cabin;

namespace Tests.Levels;

public class SeatLayoutTests
{
    /// <summary>
    /// Both fragments are pasted into the JSON as they are: layout needs its own trailing comma,
    /// column must not have one.
    /// </summary>
    static TestHost Cabin(string layout, string column)
    {
        var host = new TestHost(("Chair.template.json", """{ "SeatController": {} }"""), ("Rows.scene.json", $$"""
            {
              "Left": { "position": [-1, 0, 0], "CabinAisle": { "length": 10 } },
              "Right": { "position": [1, 0, 0], "CabinAisle": { "length": 4, "aisleIndex": 1 } },
              "Seats": {
                "SeatSpawnController": {
                  "seatPrefab": "Chair", {{layout}}
                  "columns": [
                    { "label": "A", "firstPoint": "A", {{column}} }, { "label": "B", "firstPoint": "B", {{column}} }
                  ]
                },
                "children": { "A": {}, "B": { "position": [0.1, 0, 0.5] } }
              }
            }
            """));
        host.Load("Rows");
        return host;
    }

    static SeatController Seat(string name) => SeatController.All.Single(seat => seat.Object.Name == $"Seat_{name}");

    /// <summary>
    /// With a gap at row 2, the default skips that number and leaves four seats. When gaps take no
    /// slot all five remain, and seat 2 moves on to 3. Facing pairs lie 2.6 apart, so pair 2 starts
    /// at 5.2.
    /// </summary>
    [Theory]
    [InlineData("", """ "seatCount": 5, "gapRows": [2] """, "0@0 1@1 3@3 4@4")]
    [InlineData(""" "gapsConsumeSlot": false, """, """ "seatCount": 5, "gapRows": [2] """, "0@0 1@1 2@3 3@4 4@5")]
    [InlineData(""" "layoutMode": "FacingPairs", """, """ "pairCount": 3, "gapPairs": [1] """,
        "P0_A@0< P0_B@1.4 P2_A@5.2< P2_B@6.6")]
    public void SeatsAreLaidOutAroundTheirGapsAndOnlyOnce(string layout, string column, string expected)
    {
        using var host = Cabin(layout, column);
        // Loading has spawned the seats already, so a second spawn must not double them.
        World.First<SeatSpawnController>()!.Spawn();
        host.Step();

        // Cuts off the seven characters of "Seat_A_", leaving the row or pair.
        Assert.Equal(expected, string.Join(' ', SeatController.All.Where(seat => seat.ColumnIndex == 0).Select(seat =>
            $"{seat.Object.Name[7..]}@{Math.Abs(seat.Object.Position.Z):0.#}{Facing(seat)}")));

        static string Facing(SeatController seat) => seat.Object.Forward.Z < 0 ? "<" : "";
    }

    [Fact]
    public void AColumnWithoutAFirstPointIsPassedOverWithAWarning()
    {
        using var host = new TestHost(("Chair.template.json", """{ "SeatController": {} }"""), ("Rows.scene.json", """
            { "Seats": { "SeatSpawnController": { "seatPrefab": "Chair", "rightFirstPoint": "." } } }
            """));
        host.Load("Rows");

        Assert.Equal(Enumerable.Repeat(1, 10), SeatController.All.Select(seat => seat.ColumnIndex));
        Assert.Contains(host.Logged, entry => entry.Message.Contains("Left first point is not assigned."));
    }

    [Fact]
    public void TheSeatInFrontIsOfTheSameColumnAndAnAisleAppliesOnlyAlongItsLength()
    {
        using var host = Cabin("", """ "seatCount": 3 """);
        // A seat of column B lies only half a row ahead of A_2 and must be passed over.
        Assert.Same(Seat("A_1"), Seat("A_2").FindSeatInFront(0.75f));
        Assert.Null(Seat("A_0").FindSeatInFront(0.75f));

        // Lengths are centred on the aisle, so the right one reaches to z = 2 and the left one to
        // z = 5. At 3 only the left applies, and at 6 neither does, which gives 0.5.
        Assert.Equal([1, -1, 0.5f], new[] { 1, 3, 6 }.Select(z => CabinAisle.NearestRailX(new(0.9f, 0, z))));
        Assert.Equal(1, CabinAisle.NearestByX(new(0.9f, 0, 6))!.Index);
        // Both aisles are 1 away from the origin; the tie goes to index 0.
        Assert.Equal(0, CabinAisle.Nearest(Vector3.Zero)!.Index);
    }
}
