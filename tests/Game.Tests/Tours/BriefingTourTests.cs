/*
 * Plays the guided tour of the briefing before a flight, and the cards that announce new features.
 * The tour tests prepare a save in which the tour is still owed, trigger the event that opens the
 * contents and then follow the headings as cards are pressed. They cover the question about gems,
 * the shop that opens for lack of them and a flight cut short. The feature tests clear the list of
 * features already shown and check when a card appears, closes and stays away.
 */
using Engine.Interface;
using Sunmerra.Books;
using Sunmerra.Core;
using Sunmerra.Hud;
using Sunmerra.Tours;
using static Sunmerra.Core.Consts.PlayerPrefKeys;

namespace Tests.Tours;

public class BriefingTourTests
{
    [Fact]
    public void TheQuestionAboutGemsIsExplainedOnceAndThePageGoesOnWhereItWas()
    {
        using var game = GameHost.InFlight(prepare: record =>
        {
            (record.Gem, record.MovementTutorialCompleted) = (99, 1);
            // Taking the id out of the completed ones makes the tour due again.
            record.CompletedTutorialIds.Remove(Tutorials.PreFlightBriefing);
        });
        var screen = new ScreenDriver(game);
        EventManager.Trigger(Consts.EventNames.ContentsRequestedEvent);
        game.Run(1);
        AllowOnlyThePlainestNapkin(game);
        Assert.False(screen.CanPress("SupplyTapWater"));

        // Presses the paths one after the other and returns the heading read 1.1 seconds after
        // each. The spread runs the whole sequence before the method returns.
        string[] Heard(params string[] presses) => [.. presses.Select(path =>
        {
            screen.Press(path);
            game.Run(1.1f);
            return screen.Read("Tour/HeaderText");
        })];

        // Five presses give five headings. The last equals the second, because cancelling the
        // question about gems leads back to the napkin.
        Assert.Equal(
            ["Something to drink", "And a napkin", "This one costs gems", "Your choice", "And a napkin"],
            Heard("SupplyBudgetMeal", "SupplyGlacialWater", "SupplyWetWipe", "TapAnywhereButton", "CancelButton"));
        Assert.Equal(["Your choice", "Over budget?"], Heard("SupplyWetWipe", "ApplyButton"));
        Legibility.AssertHolds(screen);

        screen.Press("TapAnywhereButton");
        game.Run(2);
        var napkin = ContentManager.GetGemAlternatePrice(Numbers.Supply("WetWipe"));
        var gift = FirstTimes.GemsOf(Tutorials.PreFlightBriefing);
        // The price in gems comes off the 99 and the tour's reward goes on top, so both must have
        // been booked exactly once.
        Assert.Equal((99 - napkin + gift, true), (game.Data.CurrentGem, screen.IsShown("NextHand")));
        Assert.True(game.Data.IsTutorialCompleted(Tutorials.PreFlightBriefing));
    }

    [Fact]
    public void TheShopThatOpensForLackOfGemsLiesOverTheTourWhichThenGoesOn()
    {
        using var game = GameHost.InFlight(prepare: record =>
        {
            record.MovementTutorialCompleted = 1;
            record.CompletedTutorialIds.Remove(Tutorials.PreFlightBriefing);
        });
        var screen = new ScreenDriver(game);
        EventManager.Trigger(Consts.EventNames.ContentsRequestedEvent);
        AllowOnlyThePlainestNapkin(game);
        foreach (var card in (string[])["SupplyBudgetMeal", "SupplyGlacialWater", "SupplyWetWipe"])
        {
            game.Run(1);
            screen.Press(card);
        }
        // Gives the shop time to open after the last card, which is beyond the budget and, in this
        // save, beyond the gems.
        game.Run(4);

        game.Choose("Shop/BackButton");
        game.Choose("SupplyPaperNapkin");

        Assert.Equal("Over budget?", screen.Read("Tour/HeaderText"));
    }

    [Fact]
    public void AFlightThatIsForcedToItsEndLeavesNeitherOrderNorTourOverItsSummary()
    {
        using var game = GameHost.InFlight(prepare: record =>
        {
            record.MovementTutorialCompleted = 1;
            record.CompletedTutorialIds.Remove(Tutorials.PreFlightBriefing);
        });
        var screen = new ScreenDriver(game);
        EventManager.Trigger(Consts.EventNames.ContentsRequestedEvent);
        // The tour has to be on the screen before the flight is ended, or there would be nothing
        // to clear away.
        game.RunUntil(() => screen.IsShown("Tour/Card"));

        LevelEndUI.Instance.ActivatePanel();
        game.RunUntil(() => screen.CanPress("CollectButton"), seconds: 15);

        Assert.False(screen.IsShown("SupplyBudgetMeal") || screen.IsShown("Tour/Card"));
        // A tour that was cut off does not count as completed.
        Assert.False(game.Data.IsTutorialCompleted(Tutorials.PreFlightBriefing));
    }

    [Fact]
    public void EachFeatureIsAnnouncedInAFlightThatHasItAndOnlyOnce()
    {
        using TemporaryFolder saves = new();
        // Both games use one folder. The first is disposed of at the end of the block, before the
        // second loads what it saved.
        using (var game = GameHost.InFlight(2, record => record.ShownNewFeatureIds.Clear(), saves.Path))
        {
            game.Run(1);
            var screen = new ScreenDriver(game);
            Assert.Equal("Guests with wishes", screen.Read("UnlockHeader"));
            Legibility.AssertHolds(screen);
            // The flight's name comes from the level at which the task begins, with two digits:
            // level 3 gives Flight03. Entries in a flow may be null, hence the question mark.
            Assert.All(Content.Asset<NewFeatureCatalogSO>("NewFeatures").Features, feature => Assert.Contains(
                feature.Task,
                Content.Asset<Sunmerra.Flow.TaskFlowSO>($"Flight{feature.Task.MinimumLevel:00}").FlowEntries
                    .Select(entry => entry?.Task)));
        }
        // Nothing is cleared this time, so the card stays away only if the first game saved that
        // it was shown.
        using var again = GameHost.WithSaves(saves);
        again.GoTo(ESceneType.GameLevel);
        again.Run(1);
        Assert.False(new ScreenDriver(again).IsShown("OkayButton"));
    }

    [Fact]
    public void TheKeyThatActsClosesACardOnceItCanHaveBeenRead()
    {
        using var game = GameHost.InFlight(2, record => record.ShownNewFeatureIds.Clear());
        var screen = new ScreenDriver(game);
        game.RunUntil(() => screen.CanPress("OkayButton"));
        // Neither a tap as the card appears nor a key then held for two seconds may close it. It
        // takes a fresh tap afterwards.
        game.Tap(GameKeys.Take);
        game.Feed.KeyDown(GameKeys.Take);
        game.Run(2);
        game.Feed.KeyUp(GameKeys.Take);
        Assert.True(screen.CanPress("OkayButton"));

        game.Tap(GameKeys.Take);
        game.Run(1);
        Assert.False(screen.IsShown("OkayButton"));
    }

    /// <summary>A budget for the finest water, but then only for the plainest of the rest.</summary>
    internal static void AllowOnlyThePlainestNapkin(GameHost game) =>
        game.Data.ContentMoneySet(Numbers.PriceOfSupplies("BudgetMeal", "GlacialWater", "PaperNapkin"));
}
