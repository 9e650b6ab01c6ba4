using Sunmerra.Books;
using Sunmerra.Emergencies;
using Sunmerra.Hud;
using Sunmerra.Progress;

namespace Tests;

/// <summary>
/// Numbers that are settled for good: content may name others, and wherever it names none, these hold. All other tests
/// ask the game for what something costs, takes or pays, so that a changed price or clock fails none of them.
/// </summary>
public class SettledNumbersTests
{
    [Theory]
    [InlineData("An emergency lasts 30 seconds", typeof(FireCountdown), "CountdownDuration", 30)]
    [InlineData("A missing supply costs 50 gems", typeof(AdSkipWithAdButton), "defaultGemCost", 50)]
    [InlineData("A full tip costs 50 gems", typeof(GemFillOffer), "gemCost", 50)]
    [InlineData("A miss costs half the points", typeof(SatisfactionSettings.SatisfactionEntry), "MissMultiplier", 0.5f)]
    [InlineData("250 coins stand in for a day's outfit", typeof(DailyRewardFallback), "Amount", 250)]
    [InlineData("A VIP outfit shines for 5 flights", typeof(DailyRewardConfig), "VipFlightDuration", 5)]
    public void WhereContentNamesNoOtherNumberItIsThis(string rule, Type type, string member, float number)
    {
        var authored = Member.Of(type).Single(one => one.Name == member);
        Assert.Equal((rule, number), (rule, Convert.ToSingle(authored.Get(Member.Blank(type)))));
    }
}
