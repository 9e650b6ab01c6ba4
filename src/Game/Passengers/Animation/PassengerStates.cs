using Engine.Figures;

namespace Sunmerra.Passengers;

/// <summary>A pose that exists twice: for a seat left of the aisle, and mirrored for one right of it.</summary>
public readonly record struct SidedState(StateId Left, StateId Right)
{
    /// <summary>The one for a side.</summary>
    public StateId For(bool isLeft) => isLeft ? Left : Right;
}

/// <summary>The names of states and parameters that a passenger's state table is expected to have.</summary>
public static class PassengerStates
{
    /// <summary>On one's feet.</summary>
    public static readonly StateId StandingIdle = "Idle", Walk = "Walk", WalkSuitcase = "WalkSuitcase",
        StowSuitcase = "StowSuitcase", SitDown = "SitDown", StandUp = "StandUp";

    /// <summary>On the upper layer.</summary>
    public static readonly StateId GreetingRaise = "GreetingRaise", GreetingWave = "GreetingWave",
        GreetingKiss = "GreetingKiss", Receive = "Receive", ReceiveAcross = "ReceiveAcross",
        TakeDown = "TakeDown", TakeDownAcross = "TakeDownAcross",
        Call = "Call", CallLow = "CallLow", CallAgain = "CallAgain",
        Reach = "Reach", ReachOver = "ReachOver", ReachHigh = "ReachHigh", ReachAcross = "ReachAcross";

    /// <summary>Parameters.</summary>
    public static readonly StateId IdleIndex = "IdleIndex", RightOfAisle = "RightOfAisle",
        BagInLeftHand = "BagInLeftHand", AtWindow = "AtWindow", IsWithCrew = "IsWithCrew",
        IsReaching = "IsReaching", IsCalling = "IsCalling", HasBeltOnLap = "HasBeltOnLap", AirportWalk = "WalkNormal",
        Ticket = "Ticket";

    /// <summary>Asking and resting.</summary>
    public static readonly StateId Order = "Order", FixWindow = "FixWindow", Liedown = "Liedown", Sleep = "Sleep",
        KitToSleep = "KitToSleep", LostItemIdle = "LostItemIdle";

    /// <summary>Enjoying what was served.</summary>
    public static readonly StateId FoodGrab = "FoodGrab", SandwichGrab = "SandwichGrab", Drink = "Drink",
        Napkin = "Napkin", Pillow = "Pillow",
        EatingFromPlateTransition = "EatingFromPlate_Transition", EatingFromPlate = "EatingFromPlate",
        EatingFromBowl = "EatingFromBowl", EatingFromHand = "EatingFromHand", Headphone = "Headphone",
        PillowRest = "PillowRest", Listen = "Listen";

    /// <summary>In trouble.</summary>
    public static readonly StateId Turbulence = "Turbulence", Scared = "Scared", VomitStart = "VomitStart",
        VomitGood = "VomitGood", VomitBad = "VomitBad", HotStart = "Hot_Start", HotEnd = "Hot_End",
        ColdStart = "Cold_Start", ColdEnd = "Cold_End", NosebleedHold = "NosebleedHold",
        NosebleedRelief = "NosebleedRelief", VomitGoodEnding = "VomitGoodEnding", VomitBadEnding = "VomitBadEnding";

    /// <summary>Towards whoever stands in the aisle.</summary>
    public static readonly SidedState
        SleepWakeup = new("SleepWakeup", "SleepWakeupRight"),
        TakeSleepKit = new("TakeSleepKit", "TakeSleepKitRight"),
        ScratchCard = new("ScratchCard", "ScratchCardRight"),
        ScratchCardGood = new("ScratchCardGood", "ScratchCardGoodRight"),
        ScratchCardNeutral = new("ScratchCardNeutral", "ScratchCardNeutralRight"),
        ScratchCardBad = new("ScratchCardBad", "ScratchCardBadRight"),
        Payment = new("PaymentLeft", "PaymentRight"),
        CashPaymentEnter = new("CashPaymentLeftEnter", "CashPaymentRightEnter"),
        CashPaymentExit = new("CashPaymentLeftExit", "CashPaymentRightExit"),
        EmergencyWakeup = new("EmergencyWakeupLeft", "EmergencyWakeupRight"),
        CalmDown = new("CalmDown", "CalmDownRight"),
        ShyAway = new("ShyAway", "ShyAwayRight"),
        LookBack = new("LookBack", "LookBackRight"),
        OrderBack = new("OrderBack", "OrderBackRight"),
        Angry = new("AngryLeft", "AngryRight"),
        PhoneIdle = new("PhoneIdle", "PhoneIdleRight"),
        PhoneEnd = new("PhoneEnd", "PhoneEndRight"),
        LostItemTalk = new("LostItemTalk", "LostItemTalkRight"),
        LostItemReceived = new("LostItemReceived", "LostItemReceiveRight"),
        ShowBoardingPassEnter = new("ShowBoardingPassLeftEnter", "ShowBoardingPassRightEnter"),
        ShowBoardingPassIdle = new("ShowBoardingPassLeftIdle", "ShowBoardingPassRightIdle"),
        ShowBoardingPassExit = new("ShowBoardingPassLeftExit", "ShowBoardingPassRightExit"),
        NosebleedWipe = new("NosebleedWipe", "NosebleedWipeRight");

    /// <summary>The way into one of the seated idles.</summary>
    public static StateId IdleTransition(int variation) => $"Idle{variation}_Transition";

    /// <summary>How somebody takes the result of a scratch card.</summary>
    public static SidedState Reaction(ScratchCardResult result) => result switch
    {
        ScratchCardResult.Prize => ScratchCardGood,
        ScratchCardResult.MoneyBack => ScratchCardNeutral,
        _ => ScratchCardBad,
    };
}
