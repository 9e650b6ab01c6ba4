/*
 * Follows a player through the jobs panel: a job locked by level, the training it asks for, the
 * application, and what the new employer changes. Most tests start in the hub with a prepared
 * save, pick up the tablet and press buttons by name, by pointer or by keys. Saves are given
 * exactly the money a skill costs, so a purchase leaves nothing over. The last test calls only the
 * rounding of the raise text.
 */
using Engine.Interface;
using Sunmerra.Hub;
using Sunmerra.Progress;

namespace Tests.Hub;

public sealed class JobsTests
{
    [Fact]
    public void TrainingThatIsOpenedWithTheTabletOnTheDeskShowsItForSoLongOnly()
    {
        using var game = Tablet.InHubAfter(2);
        var (screen, returns) = (new ScreenDriver(game), 0);
        // The panel is opened directly, without picking up the tablet. Going back must then call
        // the callback exactly once, leave the home screen hidden and release every control lock.
        World.First<MainMenu>()!.OpenSkillsForJobs(null, () => returns++);
        game.Run(0.5f);

        game.Choose("TrainingPanel/BackButton");

        Assert.Equal((1, false, Controls.None), (returns, screen.IsShown("PlayButton"), InputLocks.Locked));
    }

    [Fact]
    public void AJobOpensWithItsLevelLeadsToItsTrainingAndChangesPayRoutesAndAircraft()
    {
        // The money covers this one skill, which is the training the job will ask for.
        using var game = Tablet.InHubAfter(2, record =>
            (record.Money, record.PlayerName) = (Numbers.PriceOfSkills("HotMeals"), "Mia"));
        var screen = game.PickUpTablet();
        var old = game.Data.GetAirlineRequirementObject(AirlineCompanies.NortheasternAirlines)!;
        var job = game.Data.GetAirlineRequirementObject(AirlineCompanies.DCAirlines)!;
        game.Choose("JobsButton");
        Assert.Equal($"Lv {job.RequiredCharacterLevel}", screen.Read("DCAirlines/LockedState"));
        Assert.False(screen.IsShown("DCAirlines/DeniedIco"));

        // Levels count from 0 in the data but from 1 on screen, hence the minus one: a job marked
        // Lv 3 needs the XP of level 2.
        game.Data.XPEarned(game.Data.GetLevelRequirementXp(job.RequiredCharacterLevel - 1));
        game.Choose("DCAirlines/BtnTrain");
        Assert.Equal("HotMeals", screen.Find<Spotlight>("TrainingSpotlightOverlay").Target?.Object.Name);
        // While the spotlight is on the wanted skill, the other tab must not take a press.
        Assert.False(screen.CanPress("SalesTab"));
        game.Choose("HotMeals/TrainButton");
        game.Choose("TrainingPanel/BackButton");
        // The first save written after the click is caught, not the last. Employer, offer count
        // and welcome letter must all be in it already, so that quitting right then cannot
        // separate them.
        var saved = FirstWrite.Of(game, screen.Find<Button>("DCAirlines/BtnApply").Click);
        game.Run(0.6f);

        Assert.Equal((1, 1), (saved.AirlineCompany, saved.JobApplyOfferCount));
        Assert.Contains("Welcome to Bluefinch Air, Mia! You start as Rookie", saved.MailDataJson);
        // Newest first: the reply to the application stands above the receipt, and the old welcome
        // letter comes last.
        Assert.Equal(
            ["Re: Your Application", "Application Received", "Welcome Aboard!"],
            MailManager.Instance.GetAllMails().Select(mail => mail.Subject));
        // Pay on the offer is salary plus bonus, for the old job and the new alike; the raise is
        // worked out from these two sums.
        var newPay = job.SalaryPerFlight + job.BonusPerFlight;
        var raise = JobApplyPanelController.RaiseText(old.SalaryPerFlight + old.BonusPerFlight, newPay);
        // The second string lists the labels to read, in the order of the expected values.
        Assert.Equal(
            ["BLUEFINCH AIR", "Trainee", "Rookie", $"{newPay}", raise, Numbers.CityOf(job.CurrentAirline).DisplayName],
            "airlineCompanyTxt oldPosition newPosition SalaryAmount raiseAmountBG routeName"
                .Split(' ').Select(screen.Read));
        Legibility.AssertHolds(screen);

        game.Choose("continueBtn");
        Assert.Equal("Past job", screen.Read("NortheasternAirlines/Action"));
        Assert.False(screen.IsShown("NortheasternAirlines/NeedsEnglish"));
        game.Choose("JobsPanel/BackButton");
        Assert.Equal("airlines/bluefinch", screen.Find<Image>("Home/FinLogo").Sprite?.Name);
        Assert.False(screen.IsShown("SkillsNotificationBadge") || screen.IsShown("JobsNotificationBadge"));
        // The panel is closed by now, so these checks show that the new employer reaches salary
        // and routes too, not only the jobs screen.
        Assert.Equal(job.SalaryPerFlight, game.Data.GetCurrentFlightSalary().Base);
        Assert.Equal(DestinationLockState.NeedsGold, game.Data.GetDestinationState(FlightDestination.Berlin, out _));
    }

    [Fact]
    public void TheWholeWayFromTheTabletToANewJobWorksByKeyboard()
    {
        using var game = Tablet.InHubAfter(4, record =>
        {
            record.Reach(level: 6);
            record.Money = Numbers.PriceOfSkills("Spanish");
            record.OwnedSkills.AddRange(["hot_meals", "warm_towels"]);
        });
        game.PickUpTablet();

        game.ChooseByKeys("JobsButton");
        game.ChooseByKeys("SouthernAirways/BtnTrain");
        // After this Enter the focus must be on a child of the skill's card. The next Enter buys
        // the skill, and Escape leaves the training panel.
        game.Tap(Key.Enter);
        Assert.Equal("Spanish", Screens.Focused?.Object.Parent?.Name);
        game.Tap(Key.Enter);
        game.Tap(Key.Escape);
        game.Run(0.5f);
        game.ChooseByKeys("SouthernAirways/BtnApply");

        // A balance of 0 proves that the skill was paid for, and the airline that the application
        // went through.
        Assert.Equal((0, AirlineCompanies.SouthernAirways), (game.Data.CurrentMoney, game.Data.CurrentAirlineCompany));
    }

    [Fact]
    public void ASpotlightOnACardThatCannotBeBoughtYetIsPutOutByAPressBesideIt()
    {
        using var game = Tablet.InHubAfter(9, record =>
        {
            record.Reach(level: 12);
            record.OwnedSkills.Add("first_aid");
        });
        var screen = game.PickUpTablet();
        game.Choose("JobsButton");
        // The skill this job asks for has a prerequisite that is not owned, so the spotlight falls
        // on a card without a purchase to offer.
        game.Choose("NorthAmerican/BtnTrain");
        Assert.Equal("After Hot Meals", screen.Read("GourmetMeals/PrerequisiteText"));

        // Start and end are the same point, 5 units in from the far corner, which makes this a
        // press without movement, well beside the card.
        screen.Drag(Screens.Size - Vector2.One * 5, Screens.Size - Vector2.One * 5);

        Assert.True(screen.CanPress("HotMeals/TrainButton"));
    }

    /// <summary>
    /// Halves go to the even neighbour: 8 to 9 is 12.5 and gives 12, while 200 to 227 is 13.5 and
    /// gives 14. A rise from 0 has no ratio and reads +100%, and 0 to 0 reads +0%.
    /// </summary>
    [Theory]
    [InlineData(100, 150, "+50%")]
    [InlineData(200, 150, "-25%")]
    [InlineData(0, 150, "+100%")]
    [InlineData(0, 0, "+0%")]
    [InlineData(8, 9, "+12%")]
    [InlineData(200, 227, "+14%")]
    public void ARaiseIsRoundedToTheEvenPercent(int before, int after, string text) =>
        Assert.Equal(text, JobApplyPanelController.RaiseText(before, after));
}
