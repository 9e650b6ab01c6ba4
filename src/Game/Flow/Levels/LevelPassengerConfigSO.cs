namespace Sunmerra.Flow;

/// <summary>How many passengers of a level, at most, get each order or behaviour. With 0 its task is skipped.</summary>
public sealed class LevelPassengerConfigSO : Asset
{
    /// <summary>Passengers who order water.</summary>
    [Authored(Min = 0)] public int WaterCount { get; init; }

    /// <summary>Passengers who order a meal.</summary>
    [Authored(Min = 0)] public int MealCount { get; init; }

    /// <summary>Passengers who order a napkin.</summary>
    [Authored(Min = 0)] public int NapkinCount { get; init; }

    /// <summary>Passengers with a special request.</summary>
    [Authored(Min = 0)] public int SpecialRequestCount { get; init; }

    /// <summary>Duty-free customers.</summary>
    [Authored(Min = 0)] public int DutyFreeCustomerCount { get; init; }

    /// <summary>Passengers in a wrong seat; the cabin keeps only one seat spare for it.</summary>
    [Authored(Min = 0, Max = 1)] public int WrongSeatCount { get; init; }

    /// <summary>Passengers who board with a suitcase.</summary>
    [Authored(Min = 0)] public int SuitcaseCount { get; init; }

    /// <summary>Passengers on the phone.</summary>
    [Authored(Min = 0)] public int PhoneCount { get; init; }

    /// <summary>Passengers who are sick.</summary>
    [Authored(Min = 0)] public int VomitCount { get; init; }

    /// <summary>Passengers hurt by turbulence.</summary>
    [Authored(Min = 0)] public int TurbulenceCount { get; init; }

    /// <summary>Passengers who fall asleep.</summary>
    [Authored(Min = 0)] public int SleepCount { get; init; }

    /// <summary>Passengers who panic at take-off or landing.</summary>
    [Authored(Min = 0)] public int NervousCount { get; init; }

    /// <summary>Passengers who panic when a fire is not put out.</summary>
    [Authored(Min = 0)] public int FireNervousCount { get; init; }

    /// <summary>Passengers who lose something.</summary>
    [Authored(Min = 0)] public int LostItemCount { get; init; }

    /// <summary>Passengers with a nosebleed.</summary>
    [Authored(Min = 0)] public int NosebleedCount { get; init; }

    /// <summary>Passengers whose pass is checked in the cabin.</summary>
    [Authored(Min = 0)] public int BoardingPassCount { get; init; }

    /// <summary>Seats that get dirty.</summary>
    [Authored(Min = 0)] public int SeatDirtCount { get; init; }

    /// <summary>Passengers who ask for a scratch card.</summary>
    [Authored(Min = 0)] public int ScratchCardCount { get; init; }

    /// <summary>Spills caused by passengers who were served.</summary>
    [Authored(Min = 0)] public int PassengerSpillCount { get; init; }

    /// <summary>All orders that are handed out.</summary>
    public int TotalOrderSlots => WaterCount + MealCount + NapkinCount + SpecialRequestCount;

    // Nothing here calls what follows.

    /// <summary>All behaviours that are handed out; the two kinds of panic share their passengers.</summary>
    public int TotalBehaviorSlots =>
        SuitcaseCount + PhoneCount + VomitCount + TurbulenceCount + Math.Max(NervousCount, FireNervousCount)
        + SleepCount + LostItemCount + NosebleedCount + BoardingPassCount + ScratchCardCount;
}
