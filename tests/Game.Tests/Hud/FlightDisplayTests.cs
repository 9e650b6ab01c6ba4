/*
 * Checks what the player sees during a flight: the satisfaction bar with its signs and flying
 * texts, the money, the pause notice, the prompts and the interphone. Most tests raise events or
 * call the managers directly, let frames pass and then read the screen. They share one host made
 * for each test, while tests that need a real flight or hub start their own and read it through a
 * local driver. Positions are compared in screen coordinates, with Y growing downwards.
 */
using Engine.Interface;
using Sunmerra.Books;
using Sunmerra.Core;
using Sunmerra.Flow;
using Sunmerra.Hud;

namespace Tests.Hud;

public sealed class FlightDisplayTests : IDisposable
{
    /// <summary>
    /// xUnit creates the class anew for each test, so no state carries over, and Dispose ends this
    /// host. Where a test starts another game, the Screen property still reads this one, so it
    /// needs a driver of its own.
    /// </summary>
    readonly GameHost game = GameHost.WithManagers();

    ScreenDriver Screen => new(game);

    public void Dispose() => game.Dispose();

    [Fact]
    public void WhileAnotherWindowHasTheFocusTheGameStandsStillAndSaysSo()
    {
        using var game = GameHost.InFlight();
        var (screen, time) = (new ScreenDriver(game), Clock.Time);
        // Thirty frames pass in each state, so an unchanged clock shows that game time stopped
        // although frames went on.
        game.World.SetWindowState(hasFocus: false, isPaused: true);
        game.Step(30);
        Assert.Equal((time, "Paused. Click to go on."), (Clock.Time, screen.Read("PauseNotice/Page")));

        game.World.SetWindowState(hasFocus: true, isPaused: false);
        game.Step(30);
        Assert.Equal((true, false), (Clock.Time > time, screen.IsShown("PauseNotice/Page")));
    }

    [Fact]
    public void EachTipHasASignThatStaysWhereItIsEarnedAndIsNeverHiddenByTheFace()
    {
        var bar = World.First<SatisfactionBarController>()!;
        game.Step();
        // Taken once before the loop, so each percentage is compared with the first layout and
        // slow drift would show too.
        var places = Signs().ConvertAll(sign => sign.ScreenRect);

        var tips = FlightEndSummaryTracker.TipRaises;
        // The signs on screen must match the tip table in number and order.
        Assert.Equal(tips.Select(raise => raise.Sign), Screen.Texts.Where(text => text.StartsWith('x')));
        for (var percent = 0; percent <= 100; percent++)
        {
            bar.SetSatisfactionInstant(percent / 100f);
            game.Step();
            var face = bar.IndicatorTransform.ScreenRect;
            Assert.Equal(places, Signs().ConvertAll(sign => sign.ScreenRect));
            Assert.All(places, place => Assert.False(place.Overlaps(face), $"{percent} %"));
        }
    }

    [Fact]
    public void ALossTurnsTheLostStretchRedAndItsTextsLandOnTheIndicator()
    {
        var tracker = FlightEndSummaryTracker.Instance;
        tracker.InitializeSatisfactionProgress(baseFlightScore: 0, floor: 0, authoredMaximum: 100);
        Book(100);
        game.Run(3);
        var fill = Screen.Find<Image>("FillImage");
        // A full bar is drawn at 0.99, not at 1.
        Assert.Equal((0.99f, false), (fill.Amount, Screen.IsShown("LossFillImage")));
        Assert.True(Signs()[^1].HasClass("tip-reached"));

        Book(-40);
        // The start position applies to the next texts, so it has to be set before they are shown.
        FloatingSatisfactionAnimator.Instance.SetNextStartScreenPosition(Screens.Size / 2);
        FloatingSatisfactionAnimator.Instance.ShowSatisfaction(-40);
        game.Run(0.2f);
        var loss = Screen.Find<Image>("LossFillImage");
        // Shortly after the loss the red image still reaches the old 0.99, while the fill is
        // already on its way down from 100 points to 60.
        Assert.True(loss.Amount == 0.99f && fill.Amount < 0.8f && loss.Tint.R > 2 * loss.Tint.G);
        var texts = World.All<Label>().FindAll(label => label.Text == "-XP");
        // All five labels exist, but only one is visible so far: the texts of a loss set out one
        // after another.
        Assert.Single(Screen.All<Label>(), label => label is { Text: "-XP", Tint.A: > 0 });
        Assert.Equal(5, texts.Count);

        var (first, landed) = (texts[0], Vector2.Zero);
        // Keeps the last position before the label is switched off, which is where it landed.
        for (; first.Object.IsActive; game.Step()) landed = first.ScreenCenter;
        Assert.InRange(Vector2.Distance(landed, IngameUIManager.Instance.IndicatorTransform.ScreenCenter), 0, 80);
        game.Run(1);
        Assert.False(Screen.IsShown("LossFillImage") || Screen.Texts.Contains("-XP"));

        // Recording changes the score; publishing tells the bar to follow it.
        void Book(int points)
        {
            tracker.RecordSatisfactionValue(points);
            tracker.PublishSatisfactionProgressChanged();
        }
    }

    /// <summary>
    /// Texts follow the points up to five, so 12 points still show only five.
    /// </summary>
    [Theory]
    [InlineData(1, 1)]
    [InlineData(3, 3)]
    [InlineData(12, 5)]
    public void EachPointUpToFiveIsSeenFlyingIntoTheBar(int points, int texts)
    {
        FloatingSatisfactionAnimator.Instance.SetNextStartScreenPosition(Screens.Size / 2);
        FloatingSatisfactionAnimator.Instance.ShowSatisfaction(points);
        game.Step();
        // The dictionary is keyed by label, so its count is the number of different texts and its
        // values end as their last distances. The highest count in one frame must equal it, which
        // means that all of them were in view together.
        var (bar, wayLeft, most) = (IngameUIManager.Instance.IndicatorTransform, new Dictionary<Label, float>(), 0);
        for (var frame = 0; frame < 90; frame++, game.Step())
        {
            var seen = Screen.All<Label>().Where(label => label.Text == "+XP").ToList();
            most = Math.Max(most, seen.Count);
            foreach (var text in seen) wayLeft[text] = Vector2.Distance(text.ScreenCenter, bar.ScreenCenter);
        }

        Assert.Equal((texts, texts), (wayLeft.Count, most));
        Assert.All(wayLeft.Values, way => Assert.InRange(way, 0, 80));
    }

    [Fact]
    public void WhatWasMissedCanBeReadBelowTheBar()
    {
        FloatingSatisfactionAnimator.Instance.ShowSatisfaction(-5, missed: "Haggling");
        game.Run(0.3f);

        var words = Assert.Single(Screen.All<Label>(), label => label.Text == "Missed: Haggling").ScreenRect;
        var bar = IngameUIManager.Instance.IndicatorTransform.ScreenRect;
        // The words must start between the bar's lower edge and 100 units beneath it.
        Assert.InRange(words.Min.Y, bar.Max.Y, bar.Max.Y + 100);
        game.Run(1.5f);
        Assert.DoesNotContain("Missed: Haggling", Screen.Texts);
    }

    [Fact]
    public void GoingFromTheTabletToTheMirrorKeepsTheDisplayHidden()
    {
        // Closing the tablet starts to bring the display back; the mirror opens 0.4 seconds later,
        // and neither that return nor the explicit restore may show it.
        EventManager.Trigger(new TabletInteracted(true));
        EventManager.Trigger(new TabletInteracted(false));
        game.Run(0.4f);
        EventManager.Trigger(new MirrorInteracted(true));
        IngameUIManager.Instance.RestorePlayerHudCanvas();
        Assert.False(game.TryRunUntil(() => Screen.IsShown("MoneyText") || Screen.IsShown("Crosshair"), seconds: 2));

        EventManager.Trigger(new MirrorInteracted(false));
        game.Run(0.55f);
        Assert.True(Screen.IsShown("MoneyText") && Screen.IsShown("Crosshair"));
    }

    [Fact]
    public void TheMoneyShowsOnFlightsButNotInTheRoom()
    {
        // The stray fraction of the float must not reach the display, which reads 1046.4.
        using var hub = Tablet.InHubAfter(flights: 1, record => record.Money = 1046.4001f);
        var screen = new ScreenDriver(hub);
        Assert.False(screen.IsShown("PlayerHud/MoneyText"));
        hub.GoTo(ESceneType.GameLevel);
        Assert.Equal("1046.4", screen.Read("PlayerHud/MoneyText"));
    }

    [Fact]
    public void EscapeOpensTheSettingsAgainAfterACutscene()
    {
        EventManager.Trigger(new SceneLoadedEvent(ESceneType.GameLevel));
        EventManager.Trigger(new CutsceneAction(true));
        // A scene event in the middle of the cutscene must neither unlock Escape early nor keep it
        // locked once the cutscene ends.
        EventManager.Trigger(new SceneLoadedEvent(ESceneType.None));
        game.Tap(Key.Escape);
        Assert.Null(Screens.TopModal);

        EventManager.Trigger(new CutsceneAction(false));
        game.Tap(Key.Escape);
        game.Step(2);
        Assert.True(Screens.TopModal?.Object.IsInside(SettingsManager.Instance.Object));
    }

    [Fact]
    public void WithTheSticksATapOnTheCrosshairDoesWhatThePromptOffers()
    {
        using var hub = Tablet.InHubAfter(flights: 1);
        var screen = new ScreenDriver(hub);
        EventManager.Trigger(new JoystickEnabledEvent(true));
        // The tap works only once the prompt is up and the middle can be pressed; the tablet's
        // PlayButton then proves that it was picked up.
        hub.RunUntil(() => screen.IsShown("Prompts/Hold") && screen.CanPress("Middle"));
        screen.Press("Middle");
        hub.RunUntil(() => screen.CanPress("PlayButton"));
    }

    [Fact]
    public void OnlyTheAnnouncementThatIsDueEndsTheWaitAndTheLastOneRepeats()
    {
        // Each name is what is due in one round; the last stands twice to show that it stays due.
        string[] due = ["Preboarding", "Boarding", "TakeOff", "InFlight", "Landing", "EndFlight", "EndFlight"];
        foreach (var name in due)
        {
            var flow = TaskRunner.Instance.RunFlow(FlowRig.Flow(new WaitUISelection { Delay = 0 }), false);
            IngameUIManager.Instance.ShowInterphoneUI();
            game.Step(5);
            // A wrong caller goes first, Landing or, when that is due, Boarding. The check at the
            // top of the second pass then proves that its announcement did not end the wait.
            foreach (var caller in new[] { name == "Landing" ? "Boarding" : "Landing", name })
            {
                Assert.False(flow.IsCompleted);
                Screen.Press($"Callers/{caller}");
                Screen.Press("Announce");
            }
            game.Await(flow);
            Assert.False(Screen.IsShown("Interphone"));
        }
    }

    /// <summary>
    /// Follows the order in which the bar's lines are found, so the last entry is the sign that a
    /// full bar reaches.
    /// </summary>
    static List<Element> Signs() =>
        World.All<SatisfactionLineVisual>().ConvertAll(line => line.Object.Find("Sign")!.Require<Element>());
}
