/*
 * Exercises the task list through its singleton and reads the result from the screen, covering
 * counters, row reuse, timed removal and section banners. Add puts a row in with fixed defaults,
 * Row gives its place on screen, and the game host moves time forward between the two. Side tasks
 * are those added with isOptional; they leave by a timer, while a main task gives its row to the
 * next one.
 */
using Engine.Interface;
using Sunmerra.Core;
using Sunmerra.Hud;

namespace Tests.Hud;

public sealed class TaskListTests : IDisposable
{
    readonly GameHost game = GameHost.WithManagers();

    ScreenDriver Screen => new(game);

    static TaskUI List => TaskUI.Instance;

    public void Dispose() => game.Dispose();

    [Fact]
    public void TheCounterShowsOnlyWhenAskedAndAlwaysFromTheStoredNumbers()
    {
        Add("Serve Meals");
        Assert.False(Screen.IsShown("Serve Meals/ProgressText"));
        List.UpdateTaskProgress("Serve Meals", 3, 5);
        Assert.Equal("3/5", Screen.Read("Serve Meals/ProgressText"));
        // A total of -1 hides the counter but keeps the stored 5, while 4 is still recorded;
        // completion therefore shows 4/5.
        List.UpdateTaskProgress("Serve Meals", 4, -1);
        Assert.False(Screen.IsShown("Serve Meals/ProgressText"));
        List.CompleteTask("Serve Meals");
        Assert.Equal("4/5", Screen.Read("Serve Meals/ProgressText"));
    }

    [Fact]
    public void ANewMainTaskTakesTheOldOnesRowAndTheFirstOutcomeStays()
    {
        Add("Greet");
        var title = Screen.Find<Label>("Greet/TaskText");
        var plain = title.Color;
        var flash = List.FlashTaskStepSuccess("Greet", 500);
        // The colour is read before the flash is awaited, as it returns to plain by the end.
        var success = title.Color;
        game.Await(flash);
        Assert.Equal(plain, title.Color);

        List.CompleteTask("Greet", failed: true);
        // The task has already failed, so neither this success nor the new wording below may
        // change its row.
        List.CompleteTask("Greet");
        List.UpdateTaskPresentation("Greet", "Wave", null);
        Assert.Equal("Greet", title.Text);
        Assert.Distinct([plain, success, title.Color]);

        Add("Serve");
        // The label found for Greet now reads Serve in the plain colour, which shows that the row
        // was reused and its outcome colour cleared.
        Assert.Equal(("Serve", plain), (title.Text, title.Color));
        Assert.Null(List.Find("Greet"));
    }

    [Fact]
    public void AFinishedSideTaskLeavesAfterThreeRealSecondsAndTheOthersCloseUp()
    {
        Add("Trash", isOptional: true);
        Add("Blanket", isOptional: true);
        Add("Main");
        game.Run(0.5f);
        var (main, first, second) = (Row("Main"), Row("Trash"), Row("Blanket"));
        // Main was added last and still stands ahead of both side tasks, which keep their order of
        // arrival.
        Assert.True(main.Max.Y < first.Min.Y && first.Max.Y < second.Min.Y);

        // With game time stopped, the row can leave only if its three seconds are counted in real
        // time.
        Clock.Scale = 0;
        List.CompleteTask("Trash");
        game.Run(2.9f);
        Assert.True(Screen.IsShown("Trash"));
        game.Run(0.5f);
        Assert.False(Screen.IsShown("Trash"));
        Assert.Equal(first.Min, Row("Blanket").Min);
    }

    [Fact]
    public void ASideTaskThatReturnsIsNotRemovedWithItsNamesake()
    {
        Add("Trash", isOptional: true);
        List.CompleteTask("Trash");
        game.Run(1);
        // The first Trash is due to leave two seconds from here; the check after three would catch
        // its timer taking the new row along.
        Add("Trash", isOptional: true);
        game.Run(3);
        Assert.False(Assert.Single(World.All<TaskUIItem>()).TaskData.IsCompleted);
    }

    [Fact]
    public void ASectionShowsItsBannerForAWhileAndItsNameForGood()
    {
        EventManager.Trigger(new SectionStart("Service", null, null, Section.InFlight));
        game.Run(2.4f);
        Assert.Equal((true, "Service"), (Screen.IsShown("Banner"), Screen.Read("Banner")));
        Assert.Equal((false, true), (Screen.IsShown("PreFlightPanel"), Screen.IsShown("ServicePanel")));
        // The banner is up at 2.4 seconds and gone at 3.1, while the header keeps the name.
        game.Run(0.7f);
        Assert.Equal((false, "Service"), (Screen.IsShown("Banner"), Screen.Read("PermanentHeader")));
    }

    static void Add(string name, bool isOptional = false) =>
        List.AddTask(name, "", Sprite.Named("star"), 0, 0, isOptional);

    Rect Row(string name) => Screen.Find<Element>(name).ScreenRect;
}
