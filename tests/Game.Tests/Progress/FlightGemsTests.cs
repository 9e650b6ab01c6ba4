/*
 * Follows the gems through one flight and checks after each deed what a restart would find. Until
 * the flight is settled, gems spent on supplies must come back; afterwards the last choice is paid
 * for good. FirstWrite captures what each deed writes first, and copies of the folder keep the
 * last unsettled state for real restarts at the end.
 */
using Sunmerra.Books;
using Sunmerra.Progress;

namespace Tests.Progress;

/// <summary>A flight that the game was closed in begins anew, with all the gems that it had cost.</summary>
public sealed class FlightGemsTests
{
    const int Gems = 99, Won = 7, TipPrice = 50;

    static ContentManager Supplies => ContentManager.Instance;

    static DataManager Data => DataManager.Instance;

    /// <summary>The cases follow on one another, and after each write the program may die.</summary>
    [Fact]
    public void UntilItIsSettledTheNextStartFindsNoGemLessAndNoneMore()
    {
        using TemporaryFolder saves = new(), unsettled = new();
        var own = 0;
        using (var game = GameHost.WithSaves(saves))
        {
            Data.GemUpdated(Gems);
            Data.ContentMoneySet(0);
            LevelEndSettlement? settlement = null;
            // Only the meal chosen last is charged, so the swaps before it leave no trace in this
            // sum.
            own = Gems + Won - ContentManager.GetGemAlternatePrice(Numbers.Supply("GourmetSteak"));
            (string Deed, Action Do, int Expected)[] cases =
            [
                ("picks a meal", () => Buy("HotMeal"), Gems),
                ("swaps it for a dearer one", () => Buy("GourmetSteak"), Gems),
                ("swaps that for a cheaper one", () => Buy("HotMeal"), Gems),
                ("gives it back", () => Buy("HotMeal"), Gems),
                ("picks another sort", () => Buy("BottledWater"), Gems),
                ("gets a larger budget", () => Data.ContentMoneySet(Numbers.Supply("BottledWater").Cost), Gems),
                ("which pays for that", () => Supplies.ConvertAffordableGemPurchasesToBudget(), Gems),
                ("picks the dear meal after all", () => Buy("GourmetSteak"), Gems),
                ("wins some gems", () => Data.GemUpdated(Won), Gems + Won),
                ("finishes the flight", () => settlement = LevelEndSettlement.Settle(Data), own),
                ("fills up the tip", () => settlement!.TryFillTip(TipPrice), own - TipPrice),
            ];
            foreach (var (deed, act, expected) in cases)
            {
                var written = FirstWrite.Of(game, act);
                Assert.Equal((deed, expected), (deed, FirstWrite.GemsAtNextStart(written)));
                // Besides the first write, the state the game has reached by now must give the
                // same count.
                Assert.Equal((deed, expected), (deed, FirstWrite.GemsAtNextStart(game)));
                // Each copy replaces the one before, so the folder ends up as it was after the
                // gems were won.
                if (settlement is null) saves.CopyTo(unsettled.Path);
            }
        }

        // The unsettled folder is started twice, because gems given back at the first start must
        // not be given again at the second.
        var starts = new[] { (unsettled, Gems + Won), (unsettled, Gems + Won), (saves, own - TipPrice) };
        foreach (var (folder, gems) in starts)
        {
            using var again = GameHost.WithSaves(folder);
            Assert.Equal(gems, Data.CurrentGem);
        }
    }

    static void Buy(string name) => Supplies.TryPurchase(Numbers.Supply(name));
}
