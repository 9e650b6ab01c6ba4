namespace Sunmerra.Core;

/// <summary>What passengers can wish for beyond the meal service.</summary>
[Flags]
public enum SpecialRequestType
{
    None = 0,
    Blanket = 1,
    Headphones = 2,
    Pillow = 4,
    Painkiller = 8,
    Nuts = 16,
    Chocolate = 32,
    Popcorn = 64,
    Beer = 128,
    Wine = 256,
    Coffee = 512,
}
