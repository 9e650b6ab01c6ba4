/*
 * Follows lessons from their trigger to their stored completion, and checks how they hold tasks,
 * input and the task list meanwhile. The flight tests use the real opening lessons; the others
 * load the probe lessons below, which start on the task Pour or are called by id. A FlowRig is
 * used where the task body matters, since it counts runs, and a bare TaskStart event where only
 * the lessons do. Lessons queue one after another, so a test must let each become readable before
 * its press can end it.
 */
using Engine.Interface;
using Sunmerra.Core;
using Sunmerra.Flow;
using Sunmerra.Hud;
using Sunmerra.Progress;

namespace Tests.Hud;

public class TutorialTests
{
    /// <summary>
    /// First and Second share a trigger, so they run in turn. Second shows only "Tilt it": its
    /// first step names no stepType and its next is null, and both are passed over. Aside has no
    /// trigger and must be started by its id.
    /// </summary>
    static readonly (string, string) Lessons = ("tutorials/probe.assets.json", """
        {
          "First": { "type": "TutorialDefinition", "tutorialId": "First",
              "triggerType": "OnTaskStart", "taskName": "Pour",
            "steps": [{ "title": "Lift the pot", "stepType": "SelectInput" }] },
          "Second": { "type": "TutorialDefinition", "tutorialId": "Second",
              "triggerType": "OnTaskStart", "taskName": "Pour",
            "steps": [{ "title": "Skipped" }, null, { "title": "Tilt it", "stepType": "SelectInput" }] },
          "Aside": { "type": "TutorialDefinition", "tutorialId": "Aside", "displayMode": "Inline",
            "steps": [{ "stepType": "LookInput" }] }
        }
        """);

    static TutorialManager Tutorials => TutorialManager.Instance;

    [Fact]
    public void OnTheFirstFlightNoTaskAppearsUntilThePlayerHasMovedAndLooked()
    {
        using var game = GameHost.InFlight(flight: 1);
        var screen = new ScreenDriver(game);
        // Looking around during the move lesson must not count ahead, so the text is still "Move
        // around" twenty seconds later and the look lesson waits for its own movement.
        game.Look(new(40, 0));
        game.Run(20);
        Assert.Equal("Move around", screen.Read("TutorialBg"));
        Assert.False(screen.IsShown("SatisfactionBar"));

        game.Hold(GameKeys.Forward, 0.2f);
        game.Run(20);
        Assert.Equal("Look around", screen.Read("TutorialBg"));
        Assert.True(screen.Find<Element>("TutorialBg").ScreenCenter.X < Screens.Size.X / 2);
        Assert.Empty(World.All<TaskUIItem>());

        game.Look(new(40, 0));
        // The first task row is the sign that the opening lessons have let the flow go on.
        game.RunUntil(() => World.First<TaskUIItem>() is not null);
        Assert.Equal((false, true), (screen.IsShown("TutorialBg"), screen.IsShown("SatisfactionBar")));
    }

    [Fact]
    public void LessonsTeachTheControlsThatArePlayedWithAndStayWhileTheSticksAreUsed()
    {
        // Taking this id out of the record makes the acting tutorial count as unseen, so it plays
        // during the test.
        using var game = GameHost.InFlight(
            flight: 1, prepare: record => record.CompletedTutorialIds.Remove("ActingTutorialCompleted"));
        var screen = new ScreenDriver(game);
        // The demonstration can show while the feet are still locked, and a drag made then would
        // not move the player.
        game.RunUntil(() => screen.IsShown("Demonstrations/MoveJoystick") && !InputLocks.IsLocked(Controls.Feet));

        // The record and the event are both set, as the settings screen does, so that code reading
        // either one sees the joystick on.
        SaveGameBridge.Data!.JoystickEnabled = 1;
        EventManager.Trigger(new JoystickEnabledEvent(true));
        Assert.True(screen.IsShown("Demonstrations/MoveStick") && !screen.IsShown("Demonstrations/MoveJoystick"));
        game.Run(1);
        var stick = screen.Find<Element>("Sticks/MoveStick").ScreenCenter;
        screen.Drag(stick, stick - new Vector2(0, 60));
        game.RunUntil(() => screen.IsShown("Demonstrations/LookStick"), seconds: 20);
        Assert.DoesNotContain("mouse", screen.Read("TutorialBg/TutorialDescriptionText"));

        var look = screen.Find<Element>("Sticks/LookStick").ScreenCenter;
        screen.Drag(look, look + new Vector2(60, 0));
        game.RunUntil(() => screen.IsShown("ContinueHint"), seconds: 20);
        Assert.Contains("tap", screen.Read("TutorialView/DescriptionText"));
        // Steering and sprinting go on during a lesson that waits for a tap, and neither may be
        // taken for that tap.
        screen.Drag(stick, stick - new Vector2(0, 60));
        screen.Press("Sticks/Sprint");
        game.Run(1);
        Assert.True(screen.IsShown("ContinueHint"));
    }

    [Fact]
    public void ATasksLessonsHoldItsBodyAndTheRowsReturnAsTheyAreNow()
    {
        using var rig = new FlowRig(GameHost.WithManagers(Lessons));
        var (game, screen, pour) = (rig.Game, new ScreenDriver(rig.Game), FlowRig.Chore("Pour"));
        TaskUI.Instance.AddTask("Grind", "", null, 0, 0, isOptional: false);
        // Grind is finished before the lesson opens, so its row must not come back; Trash arrives
        // during the lesson and must appear afterwards with its latest count.
        TaskUI.Instance.CompleteTask("Grind");
        rig.Run(pour);
        game.Run(10);
        Assert.Null(TaskUI.Instance.Find("Grind"));
        TaskUI.Instance.AddTask("Trash", "", null, 0, 4, isOptional: true);
        TaskUI.Instance.UpdateTaskProgress("Trash", 2, 4);
        EventManager.Trigger(new SectionStart("Service", null, null, Section.InFlight));
        // While a lesson is open the header reads TUTORIAL, and the section name that came in
        // meanwhile is held until the rows return.
        Assert.Equal(("Lift the pot", "TUTORIAL"), (screen.Read("TutorialView"), screen.Read("PermanentHeader")));
        Assert.False(screen.IsShown("Trash"));

        game.Click();
        game.Run(2);
        // First has ended but Second is open, so the body of Pour still has not run; it waits for
        // the whole queue.
        Assert.Equal(("Tilt it", 0), (screen.Read("TutorialView"), pour.Runs));
        game.Tap(GameKeys.Take);
        game.RunUntil(() => pour.Runs == 1, seconds: 1);
        Assert.Equal(("2/4", "Service"), (screen.Read("Trash/ProgressText"), screen.Read("PermanentHeader")));
        Assert.True(screen.IsShown("Pour"));

        // Both lessons are stored by now, so the same trigger opens nothing.
        EventManager.Trigger(new TaskStart("Pour"));
        Assert.True(Tutorials.IsIdle);
    }

    [Fact]
    public void ASecondQuickPressNeverEndsALessonThatNobodyCouldRead()
    {
        using var rig = new FlowRig(GameHost.WithManagers(Lessons));
        var (game, screen) = (rig.Game, new ScreenDriver(rig.Game));
        rig.Run(FlowRig.Chore("Pour"));
        game.RunUntil(() => screen.IsShown("TutorialView"), seconds: 2);

        // Two presses half a second apart must leave the lesson open. A press ends it once
        // ContinueHint shows, which is what the second half of the test waits for.
        game.Tap(GameKeys.Take);
        game.Run(0.5f);
        game.Click();
        Assert.Equal(("Lift the pot", false), (screen.Read("TutorialView"), screen.IsShown("ContinueHint")));

        game.RunUntil(() => screen.IsShown("ContinueHint"), seconds: 1);
        game.Tap(GameKeys.Take);
        game.RunUntil(() => screen.Read("TutorialView") == "Tilt it", seconds: 1);
    }

    [Fact]
    public void APressInAPanelLeavesTheLessonBeneathItToBeRead()
    {
        using var rig = new FlowRig(GameHost.WithManagers(Lessons));
        var (game, screen) = (rig.Game, new ScreenDriver(rig.Game));
        rig.Run(FlowRig.Chore("Pour"));
        game.Run(2);

        SettingsManager.Instance.Open();
        game.Run(1);
        // This click lands in the settings panel above the lesson and must not also be taken as
        // the lesson's own press.
        screen.Press("Back");
        game.Run(2);

        Assert.Null(Screens.TopModal);
        Assert.Equal("Lift the pot", screen.Read("TutorialView"));
    }

    [Fact]
    public void EveryLessonAboutATaskNamesOneThatExistsAndWaitsToBeRead()
    {
        using var host = new TestHost();
        var tasks = Content.AssetsIn<BaseTaskSo>();
        // Checks the shipped content: a misspelt task name would leave a lesson that never
        // triggers, and a step of type None would be passed over unread.
        Assert.All(Content.AssetsIn<TutorialDefinition>().Where(lesson => lesson.IsTaskStartTrigger), lesson =>
        {
            Assert.Contains(tasks, task => lesson.MatchesTask(task.TaskName));
            Assert.DoesNotContain(lesson.Steps, step => step?.StepType == TutorialStepType.None);
        });
    }

    [Fact]
    public void AFailingLessonIsNotStoredAndTheNextOneRuns()
    {
        using var game = GameHost.WithManagers(Lessons);
        // The assertion throws inside the handler when First completes a step, which makes that
        // lesson fail while Second passes through untouched.
        Tutorials.TutorialStepCompleted += (lesson, _, _) => Assert.NotEqual("First", lesson.TutorialId);
        EventManager.Trigger(new TaskStart("Pour"));
        // Each pass waits long enough for a lesson to accept a press, and four passes are enough
        // to get through both.
        for (var presses = 0; presses < 4; presses++)
        {
            game.Run(1.5f);
            game.Click();
        }
        game.Run(1.5f);
        game.ExpectError("The tutorial First failed");
        Assert.True(Tutorials.IsIdle);
        Assert.Equal((false, true), (game.Data.IsTutorialCompleted("First"), game.Data.IsTutorialCompleted("Second")));
    }

    [Fact]
    public void AnInlineLessonHoldsTheTasksTooAndIsStored()
    {
        using var game = GameHost.WithManagers(Lessons);
        // This report comes before the lesson is open and must not complete it; only the same
        // report made later releases the waiting task.
        Tutorials.ReportStepCompleted(TutorialStepType.LookInput);
        var held = Tutorials.TriggerEventAndWaitBlockingAsync("Aside", game.World.Lifetime);
        game.Run(2);
        Assert.False(held.IsCompleted);
        Tutorials.ReportStepCompleted(TutorialStepType.LookInput);
        game.Await(held);
        Assert.True(game.Data.IsTutorialCompleted("Aside"));
    }

    [Fact]
    public void LeavingTheSceneEndsOpenLessonsWithoutStoringThem()
    {
        using var game = GameHost.InFlight(flight: 2, files: Lessons);
        EventManager.Trigger(new TaskStart("Pour"));
        // The scene change must empty the queue, and an interrupted lesson stays unstored so that
        // it can be shown again.
        game.GoTo(ESceneType.CharacterRoom);
        Assert.Equal((true, false), (Tutorials.IsIdle, game.Data.IsTutorialCompleted("First")));
    }
}
