/*
 * Gives orders separate bits, so one value can combine several.
 */
namespace Sunmerra.Core;

/// <summary>What a passenger asks for.</summary>
[Flags]
public enum OrderType
{
    None = 0,
    Napkin = 1,

    /// <summary>Water.</summary>
    Serving = 2,
    /// <summary>
    /// Extra lists it last, so Beer with Coffee resolves to Beer despite the lower bit.
    /// </summary>
    Coffee = 4,
    Meal = 8,
    Headphones = 16,
    Blanket = 32,
    Pillow = 64,
    Painkiller = 128,
    Nuts = 256,
    Chocolate = 512,
    Popcorn = 1024,
    Beer = 2048,
    Wine = 4096,
    SleepKit = 8192,
    ScratchCard = 16384,
}
