using static Sunmerra.Core.SpecialRequestItemType;

namespace Sunmerra.Core;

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
