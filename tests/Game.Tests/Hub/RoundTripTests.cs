/*
 * Plays one full circle: train a skill, buy a route, fly it, collect the pay and set off again. It
 * compares the salary promised before take-off with the summary and the final balance, so the
 * salary is read once and kept.
 */
using Sunmerra.Core;
using Sunmerra.Progress;

namespace Tests.Hub;

public sealed class RoundTripTests
{
    [Fact]
    public void TheSalaryShownIsPaidAndTheNextFlightLeavesFromWhereTheLastLanded()
    {
        // The money covers exactly one skill and one destination, which makes the balance 0 before
        // the flight.
        using var game = Tablet.InHubAfter(2, record =>
            record.Money = Numbers.PriceOfSkills("Budget1") + Numbers.PriceOf(FlightDestination.London));
        var screen = game.PickUpTablet();
        game.Choose("SkillsButton");
        game.Choose("SalesTab");
        game.Choose("Budget1/TrainButton");
        game.Choose("TrainingPanel/BackButton");
        game.Choose("PlayButton");
        game.Choose("London/BuyButton");
        game.Choose("WorldTourPanel/PurchaseSuccessPanel/CloseButton");
        game.Choose("London/SelectButton");
        var salary = game.Data.GetCurrentFlightSalary();
        Assert.Equal("3,461 MI", screen.Read("DistanceText"));
        Assert.Equal(Money.InThousands(salary.Total), screen.Read("SalaryTotalText"));
        screen.Press("StartFlightButton");
        game.WaitFor(ESceneType.GameLevel);
        // The skill's bonus comes on top of the level's budget, and must be above 0 for the
        // comparison to mean anything.
        var raise = SkillManager.Instance.GetOwnedBriefingBudgetBonus();
        Assert.True(raise > 0);
        Assert.Equal(game.Data.GetCurrentLevelContentMoneyReward() + raise, game.Data.ContentMoney);

        EventManager.Trigger(Consts.EventNames.GameEnded);
        game.RunUntil(() => screen.CanPress("CollectButton"), seconds: 20);
        var rows = string.Join(' ', screen.Texts);
        Assert.Matches($@"Base Salary \D*{salary.Base} .*Long Flight Bonus \D*{salary.LongFlightBonus}", rows);
        screen.Press("CollectButton");
        game.WaitFor(ESceneType.CharacterRoom);

        game.PickUpTablet();
        // The tablet first shows the old balance and then counts up. Starting from 0, it must end
        // at the promised total.
        Assert.Equal("0", screen.Read("CurrencyPanel/MoneyText"));
        game.RunUntil(() => !game.Data.HasTabletRewardPresentationPending);
        Assert.Equal(($"{salary.Total}", 3461), (screen.Read("CurrencyPanel/MoneyText"), game.Data.TotalMiles));
        game.Choose("PlayButton");
        game.FlyTo(FlightDestination.NewYork);
        // The last landing was in London, so the new route begins there.
        Assert.Equal(FlightDestination.London, game.Data.GetCurrentFlightRoute().Origin);
    }
}
