namespace Sunmerra.Core;

/// <summary>What a supply puts on board. The first nine are the three tiers of meals, water and napkins.</summary>
public enum ItemType
{
    BudgetMeal,
    HotMeal,
    GourmetSteak,
    TapWater,
    BottledWater,
    GlacialWater,
    CheapPaper,
    StandardPaper,
    HotTowel,
    FirstAidKit,
    FireExtinguisher,
    VomitBags,
    BaristaCoffee,
    PainKillers,
    FilterCoffee,
    Latte,
    Cappuccino,
    Headphones,
    Blanket,
    Pillow,
    Nuts,
    Chocolate,
    Popcorn,
    Beer,
    Wine,
}
