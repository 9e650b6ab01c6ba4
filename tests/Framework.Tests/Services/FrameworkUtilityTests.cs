using Engine.Interface;
using Tervani;
using Tervani.Worker;
using Facade = Tervani.Core;

namespace Tests.Services;

public class FrameworkUtilityTests
{
    const TargetDirectory Saves = TargetDirectory.PersistentDataPath, Package = TargetDirectory.StreamingAssets;

    [Fact]
    public void FilesGetTheirFoldersAreNeverMovedOntoOthersAndThePackageIsOnlyRead()
    {
        using var host = new BareFramework(
            files: [("services/packaged/a.txt", "a\r\nb"), ("services/packaged/empty", "")]);
        // A missing file reads as null, and writing it next creates the folder "deep".
        Assert.Null(FileUtility.ReadTextFile("deep/one", Saves));
        FileUtility.WriteTextFile("deep/one", "1", Saves);
        FileUtility.WriteTextFileAsync("deep/two", "2", Saves);
        // Gives the asynchronous write its chance to end before the move needs the file.
        host.Step();
        FileUtility.MoveFile("deep/one", "deep/two", Saves);
        host.ExpectError("Cannot move file to the occupied path.");
        Assert.Equal("2", FileUtility.ReadTextFile("deep/two", Saves));
        // "deep/one" is still a file after the refused move, so it cannot serve as a folder. The
        // failure is returned and not thrown.
        Assert.False(FileUtility.WriteTextFile("deep/one/below a file", "", Saves));

        FileUtility.DeleteFile("a.txt", Package);
        host.ExpectError("You can't modify Streaming Assets");
        // Text comes back with plain line feeds and one at its end. An empty file in the package
        // counts as missing.
        Assert.Equal(("a\nb\n", false),
            (FileUtility.ReadTextFile("a.txt", Package), FileUtility.FileExists("empty", Package)));
    }

    /// <summary>
    /// Letters after the first of a sentence become small. In "a.  .b" the blank sentence between
    /// the stops vanishes with its spaces, and b still begins a new one.
    /// </summary>
    [Theory]
    [InlineData("hello WORLD. this is it.", "Hello world. This is it.")]
    [InlineData("a.  .b", "A..B")]
    [InlineData("   ", "")]
    public void SentencesGetOneCapitalEach(string text, string expected) =>
        Assert.Equal(expected, TextUtility.ToCase(text, TextCaseFormat.SentenceCase));

    /// <summary>
    /// The third text needs two chars for each of its characters, so looking at single chars would
    /// miss the letter.
    /// </summary>
    [Theory]
    [InlineData("Latin 😀", false)]
    [InlineData("a\u05D0", true)]
    [InlineData("😀\U00010800", true)]
    [InlineData("\u08A0", false)]
    public void RightToLeftLettersAreFoundByCodePoint(string text, bool expected) =>
        Assert.Equal(expected, TextUtility.IsAnyCharacterRightToLeft(text));

    /// <summary>
    /// Digits run from 0 to 9, then A to Z, then a to z. In "0z" the z wraps to 0 and carries,
    /// giving "10"; when every digit wraps, as in "zz", the result grows by one.
    /// </summary>
    [Theory]
    [InlineData("", "0")]
    [InlineData("9", "A")]
    [InlineData("0z", "10")]
    [InlineData("zz", "000")]
    public void AShortIdentifierCarriesOver(string previous, string next) =>
        Assert.Equal(next, SimpleGuid.NextGuid(previous));

    /// <summary>
    /// What follows the slash does not count, even if it is a number. A text without a leading
    /// number gives 0.0.0 and no exception.
    /// </summary>
    [Theory]
    [InlineData("7.3.1.0.2/beta", "7.3.1.0")]
    [InlineData("8.1.0/2024", "8.1.0")]
    [InlineData("latest", "0.0.0")]
    public void AModulesVersionIsItsFirstFourNumbers(string listed, string expected)
    {
        using var host = new BareFramework(files: ("services/Core/CoreModuleVersions.json",
            $$"""[{"id":"one","version":"{{listed}}"}]"""));
        Assert.Equal(expected, CoreModuleInfo.Modules["one"].Version.ToString());
    }

    [Fact]
    public void AFontThatLacksACharacterGivesWayAndStyleShorthandsAreUnderstood()
    {
        using var host = new BareFramework();
        Assert.Equal(FontWeight.Bold, FontUtility.ValidateText(FontWeight.Bold, "Tea\t\u2019"));
        // One character that the font lacks is enough to fall back to the default font. It occurs
        // twice in the text but is logged once.
        Assert.Equal(FontUtility.DefaultFont, FontUtility.ValidateText(FontWeight.Bold, "Tea 茶茶"));
        Assert.Single(host.Lines, line => line.StartsWith("Unsupported character 茶"));

        var label = new SceneObject("Panel").Add<Canvas>().AddLabelSmall("Tea");
        // Goes back to a size used before, to see that the last call wins.
        label.SetFontSize(20).SetFontSize(30).SetFontSize(20).MakeElementBubble();
        label.SetBorderColor(Color.Black);
        Assert.Equal((20, 5), (label.Style.TextSize, label.Style.Radius));
    }

    /// <summary>
    /// Later tasks can make earlier ones needless: the second a makes b superfluous too, and "-b"
    /// and "-a" each remove their counterpart along with themselves, so only c is left.
    /// </summary>
    [Theory]
    [InlineData("a b c", "a b c")]
    [InlineData("a b a", "a")]
    [InlineData("a b -b -a c", "c")]
    public void AWorkerLeavesOutTasksThatLaterOnesUndoOrRepeat(string queued, string expected)
    {
        using var host = new BareFramework().Start();
        var (worker, done) = (new Worker<Chore>(), new List<string>());
        // Holds the tasks back until all are registered, as one that already runs could no longer
        // be left out.
        worker.Lock();
        foreach (var name in queued.Split()) worker.RegisterTask(new Chore(name, done));
        worker.Unlock();
        // Unlocking runs the first task at once. The next has to wait, because a Chore reports
        // success only 0.1 seconds later.
        Assert.Single(done);
        host.Run(1);
        Assert.Equal(expected.Split(), done);
    }

    /// <summary>
    /// Two entries need two exits. The first exit only goes up one level, so its callback is never
    /// called, and the one too many gets False and an error.
    /// </summary>
    [Fact]
    public void ActivitiesNestAndOnlyTheLastExitReports()
    {
        using var host = new BareFramework().Start();
        var heard = new List<string>();
        foreach (var name in new[] { "in", "deeper" }) Facade.Activity!.Enter(callback: Note(name));
        foreach (var name in new[] { "up", "out", "too far" }) Facade.Activity!.Exit(callback: Note(name));
        host.ExpectError("Trying to exit Activity when it was not entered.");
        Assert.Equal(["in True", "deeper True", "out True", "too far False"], heard);

        Action<bool> Note(string name) => result => heard.Add($"{name} {result}");
    }

    [Fact]
    public void AnActivityWaitsForTheStateMachineAndTakesItsStateBackAfterAnInterruption()
    {
        // Makes the services use the States class below, which is found by its full type name.
        using var host = new BareFramework(
            $$""" "servicesFacade": { "servicesConfig": { "stateServiceType": "{{typeof(States)}}" } } """).Start();
        var (states, heard) = ((States)Facade.States!, "");
        states.IsInTransition = true;
        Facade.Activity!.Enter(callback: result => heard += $"entered {states.ActiveState}, ");
        Assert.Empty(heard);
        // Ends the transition, and only then can the activity push its own state and report that
        // it was entered.
        states.PushState("menu");
        states.PushState("level");
        // The activity is on top again although "level" was pushed after it. On exit it gives way
        // to "level", the state that interrupted it.
        Assert.Equal("activity", states.ActiveState);
        Facade.Activity.Exit(callback: result => heard += $"back in {states.ActiveState}");
        Assert.Equal("entered activity, back in level", heard);
    }

    [Fact]
    public void AFrameworkPoolKeepsNoMoreThanItsLimitAndSkipsTheDead()
    {
        using var host = new BareFramework(files: ("Cup.template.json", "{}"));
        // Three cups are out but only two may be kept, so the third is destroyed on its release.
        var pool = new TemplateObjectPool(Content.Template("Cup")) { MaximumInactiveElements = 2 };
        SceneObject[] cups = [pool.Get(), pool.Get(), pool.Get()];
        foreach (var cup in cups) pool.Release(cup);
        // Destroys a cup that lies in the pool, which Get then has to pass over to reach the
        // first.
        cups[1].Destroy();
        host.Step();
        // The values are read from left to right, so Count is taken after Get.
        Assert.Equal((cups[0], false, 1), (pool.Get(), cups[2].IsAlive(), pool.Count));
    }

    /// <summary>
    /// The search goes down each branch until it meets a match. Hidden lies below Near and is left
    /// out, while Far is found through the object that has no such component.
    /// </summary>
    [Fact]
    public void TheFirstComponentsOfABranchHideThoseBelowThem()
    {
        using var host = new BareFramework();
        var root = new SceneObject("Root").Add<LogEvents>();
        var near = new SceneObject("Near", root.Object).Add<ComponentWatcher>();
        new SceneObject("Hidden", near.Object).Add<ComponentWatcher>();
        var far = new SceneObject("Far", new SceneObject("Empty", root.Object)).Add<ComponentWatcher>();
        Assert.Equal([near, far], root.GetFirstComponents<ComponentWatcher>());
    }

    /// <summary>
    /// A task that notes its run at once and succeeds a little later, so that the order and the
    /// waiting of the worker can be seen.
    /// </summary>
    sealed class Chore(string name, List<string> done) : Tervani.Worker.Task
    {
        string Name => name;

        public override void Execute()
        {
            base.Execute();
            done.Add(name);
            Facade.FrameHost!.InvokeAfter(Success, 0.1f);
        }

        /// <summary>
        /// True for the task whose name is this one's without the minus: "-b" cancels "b", but "b"
        /// does not cancel "-b".
        /// </summary>
        public override bool WouldCancel(Tervani.Worker.Task task) => name == "-" + ((Chore)task).Name;

        public override bool IsTheSameAs(Tervani.Worker.Task task) => name == ((Chore)task).Name;
    }

    /// <summary>
    /// A minimal state machine whose transition the test sets by hand. The attribute names no
    /// services, so it depends on none.
    /// </summary>
    [RequiredServices]
    sealed class States : CoreService, IStateService
    {
        readonly Stack<string> stack = new();

        public event Action? ActiveStateChanged;

        /// <summary>
        /// A stack is enumerated from its top, so this is the state pushed last, or null if there
        /// is none.
        /// </summary>
        public string? ActiveState => stack.FirstOrDefault();

        public bool IsStarted { get; private set; }

        public bool IsInTransition { get; set; }

        public bool IsShuttingDown => false;

        public void StartUp() => IsStarted = true;

        public void ShutDown(Action finished) => finished();

        public void PushState(string state)
        {
            stack.Push(state);
            // Must come before the event, so that listeners find the machine free and can push a
            // state of their own.
            IsInTransition = false;
            ActiveStateChanged?.Invoke();
        }

        /// <summary>
        /// Raises no event and calls back at once. On an empty stack Pop throws.
        /// </summary>
        public void PopState(Action finished)
        {
            stack.Pop();
            finished();
        }

        public void ProcessBackRequest() { }

        protected override void Initialize() { }

        protected override void Deinitialize() { }
    }
}
