/*
 * Opens the screens of a flight and of the tablet one after another and has Legibility check each.
 * The tests only bring up varied states; LookAt does the waiting and the checking, so it must
 * follow each change that should be covered.
 */
using Engine.Interface;
using Sunmerra.Core;
using Sunmerra.Hud;
using Tests.Flights;

namespace Tests.Hud;

/// <summary>The game's own screens have the contrast that the gallery shows for the kit.</summary>
public class LegibilityTests
{
    [Fact]
    public void EveryTextOfAFlightCanBeReadOverAnyCabin()
    {
        using var game = GameHost.InFlight(flight: 2);
        // One task stays open and one fails, so both looks of a row are checked.
        TaskUI.Instance.AddTask("Trash", "All of it", null, 0, 4, isOptional: true);
        TaskUI.Instance.AddTask("Blanket", "For 3A", null, 0, 1, isOptional: true);
        TaskUI.Instance.CompleteTask("Blanket", failed: true);
        LookAt(game);
        game.Tap(Key.Escape);
        LookAt(game);
        game.Tap(Key.Escape);

        var (player, screen) = (new TestPlayer(game), new ScreenDriver(game));
        player.FlyUntil(() => screen.IsShown("NextButton"));
        LookAt(game);
        // A loss gives the summary a negative row to check as well.
        game.Data.UpdateSatisfaction(-4, SatisfactionType.Haggling);
        screen.Press("NextButton");
        EventManager.Trigger(Consts.EventNames.GameEnded);
        game.RunUntil(() => screen.CanPress("CollectButton"));
        LookAt(game);
    }

    /// <summary>
    /// The buttons are pressed in order and the screen is checked after each, so a name must be
    /// reachable from the state that the one before it left.
    /// </summary>
    [Theory]
    [InlineData(1, "PlayButton")]
    [InlineData(5, "JobsButton")]
    [InlineData(5, "SkillsButton SalesTab Budget1/TrainButton btnNoThanks LanguageTab OverviewButton ServiceCard")]
    [InlineData(5, "MailButton DeleteAllButton")]
    [InlineData(5, "MapButton Region1/PinButton RegionRewardsCard/CloseButton PartRewardButton")]
    [InlineData(5, "MapButton LogbookButton")]
    [InlineData(4, "PlayButton SelectButton StartFlightButton NoThanksButton")]
    [InlineData(5, "CompanyCardButton EditButton")]
    public void EveryTextOfTheTabletCanBeRead(int flights, string buttons)
    {
        using var game = Tablet.InHubAfter(flights);
        game.PickUpTablet();
        LookAt(game);
        foreach (var button in buttons.Split(' '))
        {
            game.Choose(button);
            LookAt(game);
        }
    }

    static void LookAt(GameHost game)
    {
        // Gives fades and movements a second to settle before the contrast is measured.
        game.Run(1);
        Legibility.AssertHolds(new ScreenDriver(game));
    }
}
