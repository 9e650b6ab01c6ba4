using Item = Sunmerra.Core.SpecialRequestItemType;
using Request = Sunmerra.Core.SpecialRequestType;
using Words = Sunmerra.Core.Consts.ServeItemTypeKeys;

namespace Sunmerra.Core;

/// <summary>
/// One thing that passengers can ask for, by its name in each enumeration. All mappings read these rows.
/// </summary>
/// <param name="Request">The wish.</param>
/// <param name="Order">What the bubble and the release area go by.</param>
/// <param name="Item">What is reported as delivered.</param>
/// <param name="Supply">What is bought for it.</param>
/// <param name="Icon">Its picture.</param>
/// <param name="Thanks">The passenger's answer, if there is a line for it.</param>
/// <param name="Score">What each hand-over scores; null where only its task does.</param>
/// <param name="ClassWord">The word by which its classes are recognised.</param>
public sealed record Extra(
    Request Request, OrderType Order, Item Item, ItemType Supply, GameIconId Icon,
    ENpcSoundType Thanks, SatisfactionType? Score, string ClassWord)
{
    /// <summary>The lowest request first.</summary>
    public static readonly IReadOnlyList<Extra> All =
    [
        new(Request.Blanket, OrderType.Blanket, Item.Blanket, ItemType.Blanket, GameIconId.Blanket,
            ENpcSoundType.None, SatisfactionType.GiveBlanket, Words.Blanket),
        new(Request.Headphones, OrderType.Headphones, Item.Headphones, ItemType.Headphones, GameIconId.Headphones,
            ENpcSoundType.None, SatisfactionType.GiveHeadphones, Words.Headphone),
        new(Request.Pillow, OrderType.Pillow, Item.Pillow, ItemType.Pillow, GameIconId.Pillow,
            ENpcSoundType.None, SatisfactionType.GivePillow, Words.Pillow),
        new(Request.Painkiller, OrderType.Painkiller, Item.Painkiller, ItemType.PainKillers, GameIconId.Painkiller,
            ENpcSoundType.None, SatisfactionType.GivePainkiller, Words.Painkiller),
        new(Request.Nuts, OrderType.Nuts, Item.Nuts, ItemType.Nuts, GameIconId.Nuts,
            ENpcSoundType.Nuts, SatisfactionType.GiveNuts, Words.Nuts),
        new(Request.Chocolate, OrderType.Chocolate, Item.Chocolate, ItemType.Chocolate, GameIconId.Chocolate,
            ENpcSoundType.Chocolate, SatisfactionType.GiveChocolate, Words.Chocolate),
        new(Request.Popcorn, OrderType.Popcorn, Item.Popcorn, ItemType.Popcorn, GameIconId.Popcorn,
            ENpcSoundType.Popcorn, SatisfactionType.GivePopcorn, Words.Popcorn),
        new(Request.Beer, OrderType.Beer, Item.Beer, ItemType.Beer, GameIconId.Beer,
            ENpcSoundType.Beer, SatisfactionType.GiveBeer, Words.Beer),
        new(Request.Wine, OrderType.Wine, Item.Wine, ItemType.Wine, GameIconId.Wine,
            ENpcSoundType.Wine, SatisfactionType.GiveWine, Words.Wine),
        new(Request.Coffee, OrderType.Coffee, Item.Coffee, ItemType.BaristaCoffee, GameIconId.Coffee,
            ENpcSoundType.Coffee, null, Words.Coffee),
    ];

    /// <summary>The rewarded ad that stands in when it was not bought: "BEERADUNLOCK", and so on.</summary>
    public string Placement { get; } = Request.ToString().ToUpperInvariant() + "ADUNLOCK";

    /// <summary>The first row that fits. Allocates nothing, given a static test.</summary>
    public static Extra? Find<T>(T wanted, Func<Extra, T, bool> fits)
    {
        for (var i = 0; i < All.Count; i++)
            if (fits(All[i], wanted)) return All[i];
        return null;
    }

    /// <summary>The row of a single request; none for a combination.</summary>
    public static Extra? Of(Request request) => Find(request, static (row, request) => row.Request == request);

    /// <summary>The lowest among these orders.</summary>
    public static Extra? Of(OrderType orders) => Find(orders, static (row, orders) => (row.Order & orders) != 0);

    public static Extra? Of(Item item) => Find(item, static (row, item) => row.Item == item);
}
