namespace Sunmerra.Books;

/// <summary>The kinds of money that a flight earns.</summary>
public enum EarningType
{
    BaseSalary = 0,
    CoffeeSales = 1,
    FoodSales = 2,
    SpecialRequests = 3,
    DutyFreeSales = 4,
    CompanyBudgetSaved = 5,
    VIPCloth = 6,
    LongFlightBonus = 7,
}

/// <summary>How a row of earnings stands out on the level-end screen.</summary>
public enum EarningRowHighlightType
{
    None = 0,
    SpecialRequest = 1,
    RewardedBonus = 2,
    CelebrityBonus = 3,
    PreFlightBoost = 4,
}
