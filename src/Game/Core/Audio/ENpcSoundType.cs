/*
 * Names a passenger's line, by which NpcSoundManager finds the clip and decides whether it is
 * spoken.
 */
namespace Sunmerra.Core;

/// <summary>What a passenger can say.</summary>
public enum ENpcSoundType
{
    None = 0,
    PassBy = 1,
    Coffee = 10,
    Water = 11,
    Napkin = 12,
    Beer = 13,
    VomitEnd = 14,
    Greeting = 15,
    Farewell = 16,
    Trash = 17,
    FirstAid = 18,
    Wine = 19,
    Meal = 20,
    Nuts = 21,
    Chocolate = 22,
    Popcorn = 23,
    /// <summary>
    /// From 30 up, NpcSoundManager skips the chance roll for passengers without a profile.
    /// </summary>
    LostPhone = 30,
    LostPassport = 31,
    LostWallet = 32,
    LostItemThanks = 33,
    TemperatureThanks = 34,
    NosebleedThanks = 35,
    SleepKitThanks = 36,
    ScratchCardBad = 37,
    ScratchCardNeutral = 38,
    ScratchCardGood = 39,
}
