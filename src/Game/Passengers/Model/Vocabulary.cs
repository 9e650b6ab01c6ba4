namespace Sunmerra.Passengers;

/// <summary>What a passenger does or suffers on this flight; several may hold at once.</summary>
[Flags]
public enum NpcBehavior
{
    None = 0,
    Suitcase = 1,
    Phone = 2,
    Vomit = 4,
    Turbulence = 16,
    Nervous = 32,
    Sleep = 64,
    LostItem = 128,
    BoardingPass = 256,
    CabinTemperature = 512,
    Nosebleed = 1024,
    ScratchCard = 2048,
}

/// <summary>The activity that decides a passenger's pose. The numbers are no order of priority.</summary>
public enum PassengerPoseOwner
{
    None,
    Vomit,
    Phone,
    Sleep,
    Panic,
    LostItem,
    BoardingPass,
    CabinTemperature,
    Nosebleed,
    ScratchCard,
    FixSeat,
}

/// <summary>What a passenger finds wrong with the air.</summary>
public enum CabinTemperatureKind
{
    Hot,
    Cold,
}

/// <summary>What a scratch card reveals.</summary>
public enum ScratchCardResult
{
    NoPrize,
    MoneyBack,
    Prize,
}

/// <summary>The hand that carries a bag.</summary>
public enum ESuitcaseHand
{
    Left,
    Right,
}

/// <summary>Which way passengers cross a checkpoint in the aisle.</summary>
public enum PassengerCheckpointKind
{
    Boarding,
    Goodbye,
}
