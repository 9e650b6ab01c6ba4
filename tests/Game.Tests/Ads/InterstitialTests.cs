/*
 * Checks when interstitial ads may appear, what precedes them and what holds them back. Most tests
 * start a flight through Flying, which supplies remote values and waits until ads are enabled,
 * then report the task "Quiet" to the ad manager: true means that an ad is on its way. Running the
 * game then brings up the continue panel or the countdown, and WatchAd sits the ad out. Tests
 * about what outlasts a restart start two games, one after the other, on the same save folder.
 */
using Engine.Interface;
using Engine.Sound;
using Platform.Device;
using Platform.Pages;
using Sunmerra.Core;
using Sunmerra.Progress;
using Tests.Briefing;
using Tests.Flights;
using Tests.Hud;

namespace Tests.Ads;

public class InterstitialTests
{
    const string Panel = "ContinuePanel", Countdown = "CountdownPanel";

    static AddManager Ads => AddManager.Instance;

    /// <summary>
    /// A missing first flight index falls back to 1 but an unreadable one to 0, whereas the spacing
    /// falls back to 120 in both cases. Blanks and a plus sign around a number are accepted.
    /// </summary>
    [Theory]
    [InlineData(null, null, 1, 120)]
    [InlineData(" +4 ", "30", 4, 30)]
    [InlineData("soon", "often", 0, 120)]
    public void RemoteNumbersThatMakeNoSenseAreLeftOut(string? first, string? spacing, int index, int seconds)
    {
        var rules = InterstitialRules.Read(new Dictionary<string, string?>
        {
            ["INTERSTITIAL_FIRST_FLIGHT_INDEX"] = first, ["INTERSTITIAL_DELAY_BETWEEN_ADS"] = spacing,
            ["INTERSTITIAL_ENABLED"] = "True", ["INTERSTITIAL_AFTER_TASKS"] = " Tea ,,Coffee",
        }.GetValueOrDefault);

        // "True" with a capital does not count as enabled; Flying writes it in lower case.
        Assert.Equal((index, seconds, false), (rules.FirstFlightIndex, rules.DelayBetweenAds, rules.Enabled));
        Assert.Equal(["Tea", "Coffee"], rules.AfterTasks);
    }

    [Fact]
    public void TheFirstPreRollWaitsAndTheNextFiveCountDown()
    {
        using var game = Flying(spacing: 2);
        var (screen, seen) = (new ScreenDriver(game), new List<string>());
        // Otherwise the first interstitial would be the last one of this install.
        Ads.LimitInterstitialToOncePerInstall = false;
        // Only tasks named in the remote list may bring an ad.
        Assert.False(Ads.NotifyTaskCompleted("Another"));

        while (seen.Count < 7)
        {
            // Each turn ends with 2.1 seconds of flight, just over the spacing of 2, so the next
            // report is accepted again.
            Assert.True(Ads.NotifyTaskCompleted("Quiet"));
            game.Run(1.5f);
            seen.Add(screen.IsShown(Panel) ? Panel : screen.Read("AdTimerText"));
            if (screen.IsShown(Panel)) screen.Press("ContinueButton");
            game.WatchAd();
            // Right after an ad the spacing refuses the next one, and the sound must be back.
            Assert.False(Ads.NotifyTaskCompleted("Quiet") || Mixer.Paused);
            game.Run(2.1f);
        }

        // The panel waits for a press and the five countdowns after it do not; then the cycle
        // starts over with the panel.
        Assert.Equal([Panel, "Ad 2", "Ad 2", "Ad 2", "Ad 2", "Ad 2", Panel], seen);
    }

    [Fact]
    public void ATestersContinuePanelIsNotCountedAsAPreRoll()
    {
        using var game = Flying();
        var (screen, preRolls) = (new ScreenDriver(game), AddUIManager.Instance);

        // The timer comes second yet still shows the panel, because the tester's panel before it
        // did not use up the first pre-roll. Only the next timer, below, shows the countdown.
        foreach (var begin in new[] { preRolls.TestActivateContinuePanel, preRolls.TestActivateAdTimer })
        {
            begin();
            game.Run(0.5f);
            Assert.True(screen.IsShown(Panel));
        }

        preRolls.TestActivateAdTimer();
        game.Run(0.5f);
        Assert.Equal((false, true), (screen.IsShown(Panel), screen.IsShown(Countdown)));
    }

    [Fact]
    public void AnInstallMeetsOneAndTheNextTaskWaitsASecondForItsPreRoll()
    {
        using var saves = new TemporaryFolder();
        // This block closes the first game before the second one opens the same save folder.
        using (var rig = new FlowRig(Flying(saves: saves)))
        {
            var quiet = FlowRig.Chore("Quiet");
            rig.Run(quiet, FlowRig.Chore("After"));
            rig.Game.Step(2);
            rig.Finish(quiet);
            // At 0.8 seconds the next task is still held back and at 1.1 it has started, which
            // brackets the wait of one second.
            rig.Game.Run(0.8f);
            Assert.DoesNotContain("After", rig.Started);
            rig.Game.Run(0.3f);
            Assert.Contains("After", rig.Started);

            Legibility.AssertHolds(new ScreenDriver(rig.Game));
            rig.Game.Choose("ContinueButton");
            Assert.True(Mixer.Paused);
            rig.Game.WatchAd();
        }

        using var again = Flying(saves: saves);
        Assert.True(Ads.IsInterstitialSuppressed);
    }

    [Fact]
    public void AsShippedTheFourthFlightBringsTheGuestsOfferAndAfterItsLandingTheOneInterstitial()
    {
        // No remote values are given here, so the game's own defaults decide.
        using var game = GameHost.InFlight(flight: 4);
        var (player, shown) = (new TestPlayer(game), 0);
        player.Repertoire.Get<OrderingSupplies>().Wants = _ => false;
        player.Repertoire.Get<AnsweringOffers>().Always = AnsweringOffers.Answer.NoThanks;
        EventManager.Subscribe(Consts.EventNames.InterstitialOpened, () => shown++, new Scope());

        // Stops at whichever comes first, the guest's offer or an ad; the zero below proves that
        // it was the offer.
        player.FlyUntil(() => World.First<NoAds30MinOfferInvoker>() is not null || shown > 0);
        Assert.Equal(0, shown);
        player.Fly();

        Assert.Equal((1, true), (shown, Ads.IsInterstitialSuppressed));
    }

    [Fact]
    public void NoneComesBeforeItsFlightOrTheInitialDelayNorSoonAfterAVideo()
    {
        // Flight 3 is refused and flight 4 accepted with a first flight index of 3, so the index
        // counts flights from zero.
        using (Flying(flight: 3))
            Assert.False(Ads.NotifyTaskCompleted("Quiet"));

        using var game = Flying(initialDelay: 10);
        Assert.False(Ads.NotifyTaskCompleted("Quiet"));
        game.Run(10);
        Assert.True(SaveGameBridge.IsInterstitialInitialDelayElapsed());

        // A rewarded video starts the spacing of 20 seconds too: refused after 18, accepted after
        // 21.
        Assert.True(Ads.ShowRewarded("test"));
        game.WatchAd();
        game.Run(18);
        Assert.False(Ads.NotifyTaskCompleted("Quiet"));
        game.Run(3);
        Assert.True(Ads.NotifyTaskCompleted("Quiet"));
    }

    [Fact]
    public void TheTimeLoopBringsThemByTheClock()
    {
        using var game = Flying(initialDelay: 14, loops: true);
        var screen = new ScreenDriver(game);
        Ads.LimitInterstitialToOncePerInstall = false;

        Assert.False(screen.IsShown(Panel));
        // No task is reported in this test; with the time loop on, the clock alone brings the
        // panel once the initial delay has passed.
        game.RunUntil(() => screen.CanPress("ContinueButton"), seconds: 5);
        screen.Press("ContinueButton");
        game.WatchAd();
        game.Run(18);
        Assert.False(screen.IsShown(Countdown));
        // 18 seconds without a countdown and at most 3 more fit the spacing of 20. The ad then
        // opens without a press.
        game.RunUntil(() => screen.IsShown(Countdown), seconds: 3);
        game.RunUntil(() => AdPage.IsOpen, seconds: 4);
    }

    [Fact]
    public void AGuestOffersHalfAnHourWithoutThemWhichOutlastsARestart()
    {
        using var saves = new TemporaryFolder();
        using (var game = Flying(saves: saves))
        {
            var (player, screen) = (new TestPlayer(game), new ScreenDriver(game));
            player.FlyUntil(() => World.First<NoAds30MinOfferInvoker>() is not null);
            var offer = World.First<NoAds30MinOfferInvoker>()!.Object;
            var spot = new Vector3(0, 0, offer.Position.Z + 0.9f);
            // The condition also steers: each time it is checked it turns the walk towards the
            // spot, until the eyes are within 0.4 of it, height left aside.
            game.RunUntil(() =>
            {
                player.Body.WalkTowards(spot);
                return (Body.Eyes.Position - spot).Flat().Length() < 0.4f;
            });
            // Without this the player would walk on while aiming.
            player.Body.Stand();
            player.Watch(offer.Position, 1);
            var seen = offer.Require<Element>().ScreenCenter; // It may have stepped aside.
            // Aims a second time, now through the middle of the offer as it appears on screen, so
            // that the click hits it.
            player.Watch(Engine.Picture.Camera.Main!.ScreenPointToRay(seen).At(1.5f), 1);
            player.Desk.Click();
            game.WatchAd();

            game.Step(2);
            Assert.False(screen.IsShown("NoAdsOffer") || Ads.NotifyTaskCompleted("Quiet"));
        }

        using var again = Flying(saves: saves);
        // The half hour is saved as time remaining; the bounds leave some room around 30 minutes.
        Assert.InRange(DailyWheelSystem.Instance.NoAdsRemaining.TotalMinutes, 28, 35);
        Assert.True(Ads.IsInterstitialSuppressed);
        // 36 minutes lie beyond the upper bound of 35. Ads return only because no interstitial was
        // shown in this install, which would have suppressed them for good.
        World.Current.Step(36 * 60);
        Assert.False(Ads.IsInterstitialSuppressed);
    }

    [Fact]
    public void WithoutANetworkThePlayerIsHeldUntilARetrySucceedsUnlessSpared()
    {
        using var game = Flying();
        var screen = new ScreenDriver(game);
        ConductTable.Current.Set("reachability", Behaviour.Silent);
        game.RunUntil(() => screen.CanPress("RetryButton"), seconds: 16);
        Legibility.AssertHolds(screen);

        // The button goes away while the retry is under way and returns once that has failed.
        game.Choose("RetryButton");
        Assert.False(screen.IsShown("RetryButton"));
        game.RunUntil(() => screen.CanPress("RetryButton"), seconds: 6);
        // Set before the press, since it is the retry that must find the network again.
        ConductTable.Current.Set("reachability", Behaviour.Answer);
        game.Choose("RetryButton");
        Assert.False(screen.IsShown("NoInternet"));

        ConductTable.Current.Set("reachability", Behaviour.Fail);
        // A running time without ads also spares the player the network screen, although the
        // network is failing.
        DailyWheelSystem.Instance.Claim(new() { Reward = new NoAdsTimerRewardSO() });
        game.Run(12);
        Assert.False(screen.IsShown("NoInternet"));
    }

    [Fact]
    public void TheSoundComesBackWithTheLastAdOrTheFocusOrAtLastByItself()
    {
        using var game = GameHost.WithManagers();
        var silence = World.First<AdSilence>()!;

        // Mutes are counted: two of them need two unmutes before the sound returns.
        silence.MuteGameAudioForAd();
        silence.MuteGameAudioForAd();
        silence.UnmuteGameAudioAfterAd();
        Assert.True(Mixer.Paused);
        silence.UnmuteGameAudioAfterAd();
        // One unmute too many must not be carried over, for the single mute below has to pause the
        // sound again.
        silence.UnmuteGameAudioAfterAd();
        Assert.False(Mixer.Paused);

        silence.MuteGameAudioForAd();
        World.Current.SetWindowState(hasFocus: false, isPaused: false);
        Assert.True(Mixer.Paused);
        // Regaining focus brings the sound back although no unmute came; losing it did not.
        World.Current.SetWindowState(hasFocus: true, isPaused: false);
        Assert.False(Mixer.Paused);

        silence.MuteGameAudioForAd();
        // One second short of the limit the sound is still off; 1.1 seconds more pass the limit
        // and it returns by itself.
        World.Current.Step(AdSilence.AdAudioMuteWatchdogSeconds - 1);
        game.Step(2);
        Assert.True(Mixer.Paused);
        game.Run(1.1f);
        Assert.False(Mixer.Paused);
    }

    /// <summary>In a flight whose remote values have been read; an interstitial may follow the task "Quiet".</summary>
    static GameHost Flying(
        int flight = 4, int initialDelay = 0, int spacing = 20, bool loops = false, TemporaryFolder? saves = null)
    {
        // Without a save folder the path is null and nothing carries over from another test. The
        // defaults allow an ad at once: flight 4 meets the index of 3 and the initial delay is 0.
        var game = GameHost.InFlight(flight, dataFolder: saves?.Path, files: ("services/remote-values.json", $$"""
            { "INTERSTITIAL_ENABLED": "true", "INTERSTITIAL_AFTER_TASKS": "Quiet",
              "INTERSTITIAL_FIRST_FLIGHT_INDEX": "3", "INTERSTITIAL_WITH_TIMELOOP": "{{(loops ? "true" : "false")}}",
              "INTERSTITIAL_INITIAL_DELAY": "{{initialDelay}}", "INTERSTITIAL_DELAY_BETWEEN_ADS": "{{spacing}}" }
            """));
        // The values are read after the flight has begun. A task reported earlier would meet a
        // manager whose ads are still off.
        game.RunUntil(() => Ads.EnableAds);
        return game;
    }
}
