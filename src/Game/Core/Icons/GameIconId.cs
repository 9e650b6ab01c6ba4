namespace Sunmerra.Core;

/// <summary>The small pictures that stand for an item or a kind of work.</summary>
public enum GameIconId
{
    None,
    Napkin,
    Serving,
    Coffee,
    Meal,
    Headphones,
    Blanket,
    Pillow,
    Painkiller,
    Nuts,
    Chocolate,
    Popcorn,
    Beer,
    Wine,
    Water,
    LostItem = 20,
    Vomit,
    FirstAid,
    Greeting,
    CabinTemperature,
    BoardingPass,
    WakePassenger,
    CalmPassenger,
    Goodbye,
    WarnPassenger,
    DoorOpen,
    DoorClose,
    Mirror,
    Tablet,
    Vacuum,
    DutyFree,
    Cart,
    Window,
    SleepKit,
    SeatBelt,
    FireExtinguisher,
    ScratchCard,
}

/// <summary>The colouring of an icon.</summary>
public enum IconVariant
{
    Colored,
    White,
    Black,
}
