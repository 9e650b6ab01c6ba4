namespace Sunmerra.Core;

/// <summary>What a passenger can ask for beyond the meal service.</summary>
public enum SpecialRequestItemType
{
    Pillow = 0,
    Headphones = 1,
    Blanket = 2,
    Painkiller = 3,
    Nuts = 4,
    Chocolate = 5,
    Popcorn = 6,
    Beer = 7,
    Wine = 8,
    Coffee = 9,
}
