using static Sunmerra.Core.SpecialRequestItemType;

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

/// <summary>What a passenger does with something that they asked for.</summary>
public enum SpecialRequestConsumeStyle
{
    Drink = 0,
    Eat = 1,
    PlaceItem = 2,
    Medicine = 3,
}

/// <summary>Tells the style from the item.</summary>
public static class SpecialRequestItemTypeExtensions
{
    public static SpecialRequestConsumeStyle GetConsumeStyle(this SpecialRequestItemType item) => item switch
    {
        Beer or Wine or Coffee => SpecialRequestConsumeStyle.Drink,
        Nuts or Chocolate or Popcorn => SpecialRequestConsumeStyle.Eat,
        Painkiller => SpecialRequestConsumeStyle.Medicine,
        _ => SpecialRequestConsumeStyle.PlaceItem,
    };
}
