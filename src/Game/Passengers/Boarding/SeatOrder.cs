using Sunmerra.Cabin;

namespace Sunmerra.Passengers;

/// <summary>
/// The seats in the order of boarding. Only the first so many get passengers; the repairs swap seats into that
/// part, and never a mandatory one out of it.
/// </summary>
sealed class SeatOrder
{
    /// <summary>Metres from the first row to the exits. These rows are as good as each other.</summary>
    const float FrontRows = 3;

    /// <summary>How many times as far back as the first empty seat the last guest may sit.</summary>
    const float LooseEnd = 1.35f;

    readonly List<SeatController> seats;

    public SeatOrder(IReadOnlyList<SeatController> cabin)
    {
        var rest = cabin.Where(seat => !seat.IsMandatory).ToList();
        Chance.Shuffle(rest);
        seats = [.. cabin.Where(seat => seat.IsMandatory), .. rest];
    }

    public IReadOnlyList<SeatController> Seats => seats;

    /// <summary>
    /// Lets guests sit together from the front on, where most are served: whoever would sit well behind an empty seat
    /// takes that one. What stays empty lies here and there among the last of them.
    /// </summary>
    public void CloseUp(int boarded)
    {
        boarded = Math.Clamp(boarded, 0, seats.Count);
        var first = seats.Max(seat => (float?)seat.SeatPoint.Position.Z) ?? 0;
        while (seats.Take(boarded).Where(seat => !seat.IsMandatory).MaxBy(Behind) is { } last
            && seats.Skip(boarded).MinBy(Behind) is { } empty && Behind(last) > Behind(empty) * LooseEnd)
            TrySwap(seats.IndexOf(last), seats.IndexOf(empty));

        float Behind(SeatController seat) => Math.Max(first - seat.SeatPoint.Position.Z, FrontRows);
    }

    /// <summary>Brings seats with a tray in front among the boarded ones, as far as there are any.</summary>
    public void EnsureTrays(int boarded, int wanted)
    {
        boarded = Math.Clamp(boarded, 0, seats.Count);
        while (seats.Take(boarded).Count(HasTray) < wanted)
        {
            var leaving = seats.FindIndex(0, boarded, seat => !seat.IsMandatory && !HasTray(seat));
            if (!TrySwap(leaving, seats.FindIndex(boarded, HasTray)))
                return;
        }
    }

    /// <summary>Gives every column so many passengers, at the cost of the fullest columns.</summary>
    public void EnsureColumns(int boarded, int wanted)
    {
        boarded = Math.Clamp(boarded, 0, seats.Count);
        foreach (var column in seats.Select(seat => seat.ColumnIndex).Distinct().Order().ToList())
        {
            while (CountIn(column, boarded) < wanted)
            {
                var coming = seats.FindIndex(boarded, seat => seat.ColumnIndex == column);
                if (!TrySwap(FirstOfFullestColumn(boarded, wanted), coming))
                    break;
            }
        }
    }

    /// <summary>
    /// Lets those who share a row board window first, and leaves a spare seat with a clear way to the aisle: nobody has
    /// to climb over a neighbour. The queue is reversed, so that the last guests take the mandatory aisle seats at the
    /// front and have the shortest way.
    /// </summary>
    public void FillRowsFromTheWindow(int boarded)
    {
        boarded = Math.Clamp(boarded, 0, seats.Count);
        LeaveAClearSpareSeat(boarded);
        seats.Reverse(0, boarded);
        for (var earlier = 0; earlier < boarded; earlier++)
            for (var later = earlier + 1; later < boarded; later++)
            {
                if (SeatRows.Blocks(seats[earlier], seats[later]))
                    TrySwap(earlier, later);
            }
    }

    static bool HasTray(SeatController seat) => !seat.NoSeatInFront;

    /// <summary>
    /// It is the clear one nearest to the door. Where every empty seat lies behind somebody, one who has a clear way
    /// moves there.
    /// </summary>
    void LeaveAClearSpareSeat(int boarded)
    {
        if (boarded == seats.Count) return;
        var taken = seats[..boarded];
        var spare = seats[boarded..].Where(IsClear).MaxBy(seat => seat.SeatPoint.Position.Z) ?? taken.Find(IsClear);
        if (spare is not null) TrySwap(boarded, seats.IndexOf(spare));

        bool IsClear(SeatController seat) =>
            !seat.IsMandatory && !taken.Exists(other => SeatRows.Blocks(other, seat));
    }

    int CountIn(int column, int boarded) => seats.Take(boarded).Count(seat => seat.ColumnIndex == column);

    int FirstOfFullestColumn(int boarded, int wanted)
    {
        var (first, most) = (-1, wanted);
        for (var index = 0; index < boarded; index++)
        {
            var count = CountIn(seats[index].ColumnIndex, boarded);
            if (count > most && !seats[index].IsMandatory)
                (first, most) = (index, count);
        }
        return first;
    }

    bool TrySwap(int one, int other)
    {
        if (one < 0 || other < 0)
            return false;
        (seats[one], seats[other]) = (seats[other], seats[one]);
        return true;
    }
}
