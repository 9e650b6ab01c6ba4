namespace Sunmerra.Core;

/// <summary>
/// Everything the game can play by name. The numbers are fixed; their ranges say what kind a sound is.
/// </summary>
public enum ESoundType
{
    None = 0,

    // Music and ambience
    AirportPublicAmbience = 1,
    MainMenuMusic = 2,
    AirplaneInteriorAmbience = 3,
    CabinMurmur = 4,
    Cough = 5,

    // Cinematics
    JetEngine = 10,
    CinematicTakeoff = 11,
    CinematicLanding = 12,
    CinematicHome = 13,
    CinematicAirport = 14,

    // The attendant over the loudspeakers
    Preboarding = 20,
    Boarding = 24,
    TakeOff = 26,
    InFlight = 28,
    Landing = 32,
    EndFlight = 36,

    // The captain over the loudspeakers
    PilotWelcome = 40,
    PilotSafetyInstructions = 41,
    PilotTakeOff = 42,
    PilotService = 43,
    PilotLanding = 44,
    PilotFlightEnd = 45,

    // Interface
    UIButtonClick = 50,
    Purchase = 51,
    LevelUp = 52,

    // Hands
    Interact = 70,
    Hold = 71,
    Release = 72,
    Push = 73,
    Collect = 74,
    Click = 75,
    DigitalClick1 = 76,
    Check = 77,
    DigitalClick2 = 78,
    DigitalClick3 = 79,
    TakeCup = 80,
    TakePaper = 81,
    TakeCloth = 82,

    // Cabin
    AddSomethingHere = 90,
    SeatbeltOn = 91,
    CabinLuggageCoverSoundOpen = 92,
    CabinLuggageCoverSoundClose = 93,
    FillingLiquid = 94,
    SeatFixing = 95,
    CreditCardBeep = 96,
    ReceiptPrint = 97,
    PlaneDoorOpen = 98,
    PlaneDoorClose = 99,
    VacuumCleanerStart = 100,
    VacuumCleanerLoop = 101,
    VacuumCleanerStop = 102,
    FireExtinguisher = 103,
    SafetyBriefingSuccess = 104,
    CollectTrash = 105,
    PhonePickup = 107,
    PhoneRelease = 108,
    WindowOpen = 109,
    Turbulence = 110,
    FireCrackling = 111,
    VomitGagging = 112,
    ScratchCardScratching = 113,
    VacuumRattle = 114,
    Wiping = 115,
    DoorKnock = 116,
    CabinAlert = 117,
    SmokeAlarm = 118,
    CallChime = 119,

    // Success and movement
    TaskCompleted1 = 120,
    TaskCompleted2 = 121,
    MissionCompleted1 = 122,
    MissionCompleted2 = 123,
    Footsteps = 124,
    CartPush = 125,
    Missed = 126,

    // The attendant face to face
    Greeting = 140,
    Farewell = 141,
    WarnPhone = 142,
    WakeUpPassenger = 143,
    CalmPassenger = 144,
    AdjustCabinTemperature = 145,
    GiveSleepKit = 146,
    GiveScratchCard = 147,

    // Gate
    BoardingPass = 150,
    Stamp = 151,
}
