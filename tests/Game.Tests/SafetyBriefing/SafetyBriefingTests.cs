/*
 * Runs the safety briefing in a flight without passengers and checks its clickable targets, its
 * slow motion and its clean-up. Start brings the flow to a running briefing, NextDot waits for a
 * target that can be pressed, and AssertEverythingComesBack waits for the end and compares the
 * game with its state before. Tests act between these calls by clicking, letting time pass or
 * ending the task from outside. Clock.Scale tells the phases apart: 1 is normal, 0.5 is a target
 * in slow motion and 0 is the lesson that waits.
 */
using Engine.Figures;
using Engine.Interface;
using Engine.Picture;
using Engine.Sound;
using Engine.Timelines;
using Sunmerra.Books;
using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Flow;
using Sunmerra.Hud;
using Sunmerra.PlayerBody;
using Sunmerra.Progress;
using Sunmerra.SafetyBriefing;
using Tests.Requests;

namespace Tests.SafetyBriefing;

public sealed class SafetyBriefingTests : IDisposable
{
    const string Dot = "HostessQteUI/Dot";
    const string Lesson = Consts.PlayerPrefKeys.Tutorials.SafetyBriefingQteHand;

    readonly Flight flight = new(0);
    readonly ScreenDriver screen;
    readonly Camera eyes;

    /// <summary>
    /// The flight field is initialised before this body runs, so Game and the main camera exist
    /// already. The camera is remembered here because the briefing switches to another one and has
    /// to give this one back.
    /// </summary>
    public SafetyBriefingTests() => (screen, eyes) = (new ScreenDriver(Game), Camera.Main!);

    static HostessBriefingSequenceController Briefing => World.First<HostessBriefingSequenceController>()!;

    static SceneObject Model => PlayerCharacterModelController.Instance.ModelInstance!;

    static Director Director => World.First<Director>()!;

    static int Score => FlightEndSummaryTracker.Instance.GetSatisfactionProgress().Score;

    GameHost Game => flight.Game;

    /// <summary>
    /// The stored number is reduced to one of three variants: 5 plays index 2 and stores 0, 4 plays
    /// index 1 and stores 2. A negative number such as -4 plays index 0 and stores 1.
    /// </summary>
    [Theory]
    [InlineData("hostess_a", 0, 1, "briefingBeltHers", "buckle tab flap")]
    [InlineData("hostess_a", 1, 2, "briefingMaskHers", "cup cup bag")]
    [InlineData("hostess_a", 5, 0, "briefingVestHers", "empty toggle whistle")]
    [InlineData("host_a", -4, 1, "briefingBeltHis", "buckle tab flap")]
    [InlineData("host_a", 4, 2, "briefingMaskHis", "cup cup bag")]
    [InlineData("host_a", 2, 0, "briefingVestHis", "empty toggle whistle")]
    public void VariantsTakeTurnsAndEveryTargetStaysOnWhatIsShown(
        string character, int stored, int storedAfter, string clip, string props)
    {
        Game.Data.SelectCharacter(character);
        SaveGameBridge.Data!.SafetyBriefingTimelineIndex = stored;
        Start();
        // Three props come first and the two hands last, which makes five targets.
        foreach (var (index, name) in $"{props} hand_r hand_l".Split(' ').Index())
        {
            var (dot, shown) = (NextDot(), Model.FindDeep(name)!);
            if (index == 0) Assert.Equal(clip, Model.GetInChildren<Animator>()!.Current().Clip!.Name);
            // Waiting 1.2 of the 1.5 seconds that a target lasts shows that the dot follows what
            // moves beneath it, and still leaves time for the click.
            Game.Run(1.2f);
            // Props are measured at the centre of what is drawn, hands at the position of their
            // bone.
            var place = index < 3 ? Drawn.BoundsOf(shown).Center : shown.Position;
            Assert.True(shown.IsActive);
            Assert.InRange(Vector2.Distance(Camera.Main!.ToScreen(place).AsVector2(), dot.ScreenCenter), 0, 40);
            Game.Click(dot.ScreenCenter);
            Game.Step(2);
        }

        AssertEverythingComesBack();
        Assert.Equal((5, 0), RequestFlight.Tally(SatisfactionType.SafetyBriefingQte));
        Assert.Equal(storedAfter, SaveGameBridge.Data.SafetyBriefingTimelineIndex);
    }

    [Theory]
    [InlineData(0.1f, "Amazing")]
    [InlineData(0.45f, "Perfect")]
    [InlineData(1.05f, "Perfect")]
    [InlineData(null, "Miss")]
    public void ATargetLastsASecondAndAHalfInSlowMotionAndIsGradedByHaste(float? clickAfter, string grade)
    {
        Start();
        Game.Data.UpdateSatisfaction(20);
        var dot = NextDot();
        // Time is taken from the unscaled clock, since the scaled one runs at half speed while the
        // target is shown.
        float shownAt = Clock.UnscaledTime;
        Assert.Equal((0.5f, false), (Clock.Scale, Input.IsCaptured));
        if (clickAfter is { } seconds)
        {
            Game.Run(seconds);
            Game.Click(dot.ScreenCenter);
        }
        else
        {
            // Neither keys nor a click 200 to the side may count as a hit, so the target has to
            // run out after 1.5 seconds.
            foreach (var key in new[] { Key.Tab, Key.Space, GameKeys.Take }) Game.Tap(key);
            Game.Click(dot.ScreenCenter + new Vector2(200, 0));
        }
        Game.RunUntil(() => !screen.IsShown(Dot));

        Assert.Equal(clickAfter ?? 1.5f, Clock.UnscaledTime - shownAt, 0.08f);
        Assert.Contains(grade, screen.Texts);
        // Normal speed comes back after a short moment, so the clock and the score are read only
        // now.
        Game.Run(0.22f);
        var points = clickAfter is null
            ? -SatisfactionManager.Instance.GetMissPenaltyMagnitude(SatisfactionType.SafetyBriefingQte)
            : SatisfactionManager.Instance.GetSatisfactionValue(SatisfactionType.SafetyBriefingQte);
        Assert.Equal((1f, 20 + points), (Clock.Scale, Score));
    }

    [Fact]
    public void TheFirstTargetOfTheFirstBriefingWaitsAtHalfItsSize()
    {
        Start(isFirstTime: true);
        var dot = NextDot();
        // The clock stands still during the lesson, so the target must still be there after five
        // seconds instead of the usual 1.5.
        Game.Run(5);
        Assert.Equal((0f, 65f), (Clock.Scale, dot.Size.X));
        var strap = Model.FindDeep("Strap")!;
        var (left, right) = (Model.FindDeep("buckle")!.Position, Model.FindDeep("tongue")!.Position);
        // The lowest link has to be more than 0.3 below the lower of the two ends.
        Assert.True(strap.Children.Min(link => link.Position.Y) < MathF.Min(left.Y, right.Y) - 0.3f, "It hangs.");
        Assert.True(screen.IsShown("Lesson/Card") && screen.IsShown("HandHint"));
        var row = TaskUI.Instance.Find("Give the safety briefing")!.Element.ScreenRect;
        // The intersection equals the row only if the card covers the row completely.
        Assert.Equal(row, screen.Find<Element>("Lesson/Card").ScreenRect.Intersect(row));
        screen.Press(Dot);

        AssertEverythingComesBack();
        // Only the first target waits. It is pressed, and the other four run out as misses.
        Assert.Equal((1, 4), RequestFlight.Tally(SatisfactionType.SafetyBriefingQte));
        Assert.True(Game.Data.IsTutorialCompleted(Lesson));
    }

    [Theory]
    [InlineData(5)]
    [InlineData(10)]
    [InlineData(60)]
    public void TheBeltHangsDownHoweverFewPicturesThereAre(int picturesPerSecond)
    {
        // Each frame is made as long as the given rate implies, for example 0.2 seconds at 5
        // pictures per second.
        Game.NextFrameSeconds = () => 1f / picturesPerSecond;
        Start();
        Game.RunUntil(() => Model.FindDeep("Strap") is { IsActive: true });
        var links = Model.FindDeep("Strap")!.Children;
        // The check starts once the first link is in front of the camera and within the height of
        // the screen.
        Game.RunUntil(() => Camera.Main!.ToScreen(links[0].Position) is { Y: > 0 and < 720, Z: > 0 });
        // In each frame until the strap is hidden, its middle link must stay below the higher of
        // its two ends.
        for (; links[0].IsActive; Game.Step())
        {
            float higherEnd = MathF.Max(links[0].Position.Y, links[^1].Position.Y);
            Assert.True(links[links.Count / 2].Position.Y < higherEnd, $"It stands up after {Director.Time} s.");
        }
    }

    [Fact]
    public void SignalsQueueUpAndAreAllPlayedEvenWhenTheTimelineStopsBeforeItsEnd()
    {
        Start();
        NextDot();
        // A second signal comes while the first target is still shown, and then the timeline
        // stops. Both targets must still be played, hence two misses below.
        Briefing.TriggerHostessBriefingQteStart();
        Director.Stop();
        // Asking for another run while one is going on gives a task that is already completed.
        Assert.True(Briefing.RunSequenceAsync(Briefing.Lifetime).IsCompleted);

        AssertEverythingComesBack();
        Assert.Equal((0, 2), RequestFlight.Tally(SatisfactionType.SafetyBriefingQte));
        Assert.Single(Game.Logged, entry => entry.Message.Contains("before completion signal"));
    }

    [Fact]
    public void ATargetBehindTheCameraIsDroppedAtNormalSpeed()
    {
        // With the camera target turned round, no place on the screen can be found for the target.
        // It is dropped without a score, and slow motion must end within 0.2 seconds.
        ObjectManager.Instance.GetQteCameraTarget()!.Object.Rotation = Rotations.Yaw(180);
        Start();
        Game.RunUntil(() => Clock.Scale < 1, seconds: 10);
        Game.Run(0.2f);
        Assert.Equal((1f, 0, false), (Clock.Scale, Score, screen.IsShown(Dot)));
        Game.ExpectError("could not resolve QTE target viewport position");
    }

    [Theory]
    [InlineData(0.1f)] // fading out
    [InlineData(1.5f)] // seen from another camera
    [InlineData(6.05f)] // slowing down
    [InlineData(9)] // frozen
    public void CompletingTheTaskFromOutsideGivesThePlayerBack(float after)
    {
        Start(isFirstTime: true);
        Game.Run(after);
        TaskRunner.Instance.CompleteAllActiveTasks(failed: false);
        Game.Run(0.1f);

        Assert.False(Briefing.IsRunning);
        AssertEverythingComesBack();
        // An interrupted briefing does not use up its turn.
        Assert.Equal(0, SaveGameBridge.Data!.SafetyBriefingTimelineIndex);
    }

    [Fact]
    public void ABriefingThatIsEndedFromOutsideFallsSilent()
    {
        Start();
        Game.RunUntil(() => Mixer.Speaker is not null, seconds: 10);
        // The line is remembered before the task ends, so the check concerns this very sound and
        // not just whoever speaks later.
        var line = Mixer.Speaker!;

        TaskRunner.Instance.CompleteAllActiveTasks(failed: false);
        Game.Step(2);

        Assert.DoesNotContain(line, Mixer.Playing);
    }

    public void Dispose() => flight.Dispose();

    void Start(bool isFirstTime = false)
    {
        // Unless the lesson is marked as completed, the first target waits for a press, and tests
        // that let targets run out would not get past it.
        if (!isFirstTime) Game.Data.MarkTutorialCompleted(Lesson);
        // A second task follows the briefing, so the flow does not end together with it.
        flight.Start(Content.Asset<BaseTaskSo>("GiveBriefing"), new WaitUISelection { Delay = 0 });
        Game.RunUntil(() => Briefing.IsRunning);
    }

    Element NextDot()
    {
        Game.RunUntil(() => screen.CanPress(Dot), seconds: 10);
        return screen.Find<Element>(Dot);
    }

    void AssertEverythingComesBack()
    {
        // Targets that nobody clicks run their full time, so the rest of the briefing may take up
        // to 40 seconds.
        Game.RunUntil(() => !Briefing.IsRunning, seconds: 40);
        Game.Run(0.5f);
        Assert.Equal((1f, Controls.None, eyes), (Clock.Scale, InputLocks.Locked, Camera.Main));
        Assert.True(Input.IsCaptured && screen.IsShown("Crosshair/Dot"));
        Assert.DoesNotContain(["BlackScreen", Dot, "Lesson/Card", "HandHint"], screen.IsShown);
        Assert.False(Model.IsActive || Model.FindDeep("LifeVest")!.IsActiveSelf);
        Assert.Empty(World.All<Director>());
    }
}
