using Engine.Interface;
using Sunmerra.Books;
using Sunmerra.Briefing;
using Tests.Flights;

namespace Tests.Briefing;

/// <summary>Fills in the supplies order, from the budget alone, and keeps enough back for emergencies.</summary>
sealed class OrderingSupplies : Skill
{
    /// <summary>The most stars that a meal, water or napkin may have.</summary>
    public int Stars { get; set; } = 1;

    /// <summary>Which of the supplies beyond those three it takes.</summary>
    public Predicate<ContentSubCategorySo> Wants { get; set; } = _ => true;

    /// <summary>Raised on each page, when the usual has been bought.</summary>
    public event Action? Browsing;

    public override bool Applies => Screen.IsShown("Briefing/NextButton");

    static ContentManager Supplies => ContentManager.Instance;

    public override void Act()
    {
        Body.Stand();
        Game.Run(1);
        foreach (var category in World.All<CategoryUI>().Select(column => column.Category).ToList())
            foreach (var item in category.IsService ? Choice(category) : Extras(category))
                if (Player.Pressable(item.Name).FirstOrDefault() is { } card) Player.Press(card);
        Browsing?.Invoke();
        Player.PictureOnce($"supplies {Screen.Read("PolicyTitle")}");
        if (!Screen.CanPress("Briefing/NextButton")) return;
        Player.Press(Screen.Find<Button>("Briefing/NextButton"));
        Game.Run(0.7f);
        if (!Applies) Player.PictureOnce("delivery");
    }

    static bool CanBuy(ContentSubCategorySo item) =>
        !Supplies.IsPurchased(item) && Supplies.IsUnlocked(item) && Supplies.CanPurchaseWithContentMoney(item);

    IEnumerable<ContentSubCategorySo> Choice(ContentCategorySo category)
    {
        var starsSoFar = category.SubCategories.Find(Supplies.IsPurchased)?.StarRating ?? 0;
        return category.SubCategories
            .Where(item => item.StarRating > starsSoFar && item.StarRating <= Stars && CanBuy(item)).TakeLast(1);
    }

    /// <summary>Each is weighed when the one before has been paid for.</summary>
    IEnumerable<ContentSubCategorySo> Extras(ContentCategorySo category)
    {
        var reserve = Supplies.GetAllCategories()
            .Where(other => other != category && ContentManager.IsEmergencyCategory(other))
            .SelectMany(other => other.SubCategories).Where(item => Wants(item)).Sum(item => item.Cost);
        return category.SubCategories.Where(item => Wants(item) && CanBuy(item)
            && Supplies.TotalCost + item.Cost + reserve <= Game.Data.ContentMoney);
    }
}
