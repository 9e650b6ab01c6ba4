namespace Sunmerra.Passengers;

/// <summary>
/// Who belongs to the party aboard: groups of two rows on one side of the aisle, with others between, so that one of
/// them is always in view.
/// </summary>
static class PartySeats
{
    const int RowsTogether = 2;

    /// <summary>Tells everybody who has a seat.</summary>
    public static void Assign(IReadOnlyList<NpcPassenger> passengers)
    {
        var party = TravelParties.Aboard;
        int every = party is null ? 1 : Math.Max(RowsTogether, Maths.RoundToInt(RowsTogether / party.Share));
        int first = party is null ? 0 : Chance.Range(0, every);
        foreach (var side in passengers.GroupBy(passenger => passenger.SeatPoint!.Position.X > 0))
        {
            var rows = side.GroupBy(passenger => Maths.RoundToInt(passenger.SeatPoint!.Position.Z * 10));
            foreach (var (number, row) in rows.OrderBy(row => row.Key).Index())
            {
                bool belongs = (number + first + (side.Key ? every / 2 : 0)) % every < RowsTogether;
                foreach (var passenger in row)
                    passenger.Object.Get<PartyWear>()?.Join(belongs ? party : null, isOnTheRight: side.Key);
            }
        }
    }
}
