/*
 * Drives the tester overlay as a tester would: open it, expand foldouts by title, press buttons
 * and move sliders, then read the screen texts, the frame counter or the world for the result.
 * Each test builds its own overlay and disposes it at the end. Time moves only when a test runs or
 * steps the host, so frame times and bar positions can be foretold. CheckVersions prepares the
 * version tests, and Probe is the component that the inspector tests edit.
 */
using Engine.Interface;
using Engine.Picture;
using Platform.Device;
using Tervani;
using Tervani.Tester;

namespace Tests.Tester;

public class TesterToolTests
{
    /// <summary>
    /// Looked up on each use, so a test reads the service that is registered while its own overlay
    /// is open.
    /// </summary>
    static FpsCounterService Counter => Tervani.Core.GetService<FpsCounterService>()!;

    [Fact]
    public void AHitchIsOneTallBarThatTravelsLeft()
    {
        using var overlay = Overlay.Alone().Open().Expand("FPS Counter");
        overlay.Press("Show Fps Counter");
        overlay.Host.Run(5);
        // A single step of 100 ms is the hitch; the seven ordinary frames after it move its bar
        // left from the newest end, 239, to about 232.
        overlay.Host.World.Step(0.1f);
        overlay.Host.Step(7);
        var before = Assert.Single(TallBars());
        overlay.Host.Run(1);

        Assert.InRange(before, 232, 239);
        Assert.InRange(before - Assert.Single(TallBars()), 53, 67);
        // Heights follow frame time: 100 ms gives 39, so an ordinary 17 ms frame gives about 39 /
        // 6, which is 6.
        Assert.Equal((6, 39), (Counter.Displayer!.BarHeight(0), Counter.Displayer.BarHeight(TallBars().First())));
        Assert.StartsWith("Low: 100ms/10 FPS High: 17ms/60 FPS", overlay.Screen.Read("Stats"));

        // Evaluated afresh on each call, since the graph moves between calls. Above 6 means taller
        // than an ordinary frame, and Assert.Single then proves that the hitch fills just one of
        // the 240 places.
        static IEnumerable<int> TallBars() =>
            Enumerable.Range(0, 240).Where(at => Counter.Displayer!.BarHeight(at) > 6);
    }

    [Fact]
    public void TheGraphGoesWhereItIsToldEvenWithFewSamples()
    {
        using var overlay = Overlay.Alone(""" "fpsCounterSettings": { "sampleCount": 5 } """).Open();
        overlay.Expand("FPS Counter", "Positioning").Press("Position on top");
        overlay.Service.ShowFPSCounter();
        Assert.Equal(0.12f * Screens.Size.Y, Counter.Displayer!.ScreenRect.Max.Y, 1f);

        overlay.Service.SetFPSPosition(new(0.1f, 0.2f, 0.5f, 0.3f));
        overlay.Service.PlaceFPSMarker("here");
        overlay.Host.Step();
        World.Local<InterfaceSystem>().Paint();
        // Position and size are fractions of the screen: 0.1 + 0.5 and 0.2 + 0.3 put the far
        // corner at (0.6, 0.5), within one unit.
        Assert.True(Vector2.Distance(new Vector2(0.6f, 0.5f) * Screens.Size, Counter.Displayer.ScreenRect.Max) < 1);
        Assert.EndsWith("60 FPS last time 17ms ", overlay.Screen.Read("Stats"));
    }

    [Fact]
    public void TheInspectorsSwitchMoveAndTuneWhatIsInTheScene()
    {
        using var overlay = Overlay.Alone();
        var rig = new SceneObject("Rig");
        var camera = new SceneObject("Eye", rig).Add<Camera>();
        var probe = rig.Add<Probe>();
        overlay.Open().Expand("Basic Inspector", "Rig (1)", "[Components (2)]", "[Probe]");

        // The field is an int, so 2.7 is cut to 2 and Poke makes it 3. Rounding would have given
        // 4.
        overlay.Screen.Find<SliderField>("count").Value = 2.7f;
        overlay.Press("Poke");
        Assert.Equal(3, probe.Count);

        overlay.Expand("Inspector", "Rig (1)", "[Children (1)]", "Eye ", "[Components (2)]", "[Camera]");
        overlay.Expand("Inspector", "Eye ", "[Transform]");
        overlay.Screen.Find<SliderField>("Fov").Value = 90;
        overlay.Screen.Find<SliderField>("Eye /Pos Y").Value = 9;
        // The field of view takes the 90 as entered, but the height of 9 arrives as 2, so a
        // slider's value need not reach the object unchanged.
        Assert.Equal((90, new Vector3(0, 2, 0)), (camera.FieldOfView, camera.Object.LocalPosition));
        overlay.Press("Inspector/Eye /GameObject Active:");
        // The button switched the object off, and the world's search passes over components of
        // inactive objects.
        Assert.Null(World.First<Camera>());
    }

    [Fact]
    public void AComponentCanOfferASliderOfItsOwn()
    {
        using var overlay = Overlay.Alone("""
            "enabledStatusConfiguration": { "foldoutStatus": [{ "foldoutName": "CustomParameters", "enabled": true }] }
            """);
        var probe = new SceneObject("Rig").Add<Probe>();
        overlay.Open().Expand("Custom Params");
        var slider = Assert.Single(overlay.Screen.Find<FoldoutElement>("Custom Params").Query<SliderField>());
        // The probe starts at 12, above its Range of 0 to 10, so the slider shows the upper end.
        Assert.Equal(10, slider.Value);
        // A press lands on the middle of the slider, halfway from 0 to 10, which writes 5 back to
        // the probe.
        overlay.Screen.Press(slider);
        Assert.Equal(5, probe.Value, 0.1f);
    }

    [Fact]
    public void TheVersionCheckMarksEveryModule()
    {
        using var overlay = CheckVersions(Behaviour.Answer);
        Assert.Contains("Module is 2 versions behind (9 weeks older than newest) ", overlay.Screen.Texts);
        Assert.Contains("Module is 1 versions behind", overlay.Screen.Texts);
        Assert.Contains("Tester Overlay [1.9.0/preview] (No known major issues)", overlay.Screen.Texts);
        Assert.False(overlay.Screen.IsShown("Check online for updates"));
    }

    [Theory]
    [InlineData(Behaviour.Fail, "No response")]
    [InlineData(Behaviour.Nonsense, "No response")]
    [InlineData(Behaviour.Throw, "Exception while getting response.")]
    public void AVersionCheckThatFailsSaysSoOnItsButton(Behaviour conduct, string text)
    {
        using var overlay = CheckVersions(conduct);
        Assert.Equal(text, overlay.Screen.Read("Check online for updates"));
        // Drops what the failed check logged before the overlay is disposed at the end of the
        // test.
        overlay.Host.Logged.Clear();
    }

    [Fact]
    public void TheVersionReportHasItsFixedLayout()
    {
        // The quote in the id must come out escaped, while the slash in the version stays as it
        // is.
        var module = new CoreModuleData { id = "a\"", version = "2.0.1/x", subscriptionStream = "public" };
        const string entry = "{\n\t\"moduleId\": \"a\\\"\",\n\t\"version\": \"2.0.1/x\",\n\t\"stream\": \"public\"\n}";
        Assert.Equal($"{{\"entries\": [\n{entry},\n{entry}\n]}}", VersionChecker.Report([module, module]));
        // With no entries the line break after the bracket remains, and no comma is written.
        Assert.Equal("{\"entries\": [\n]}", VersionChecker.Report([]));
    }

    [Fact]
    public void TheCrashTestEndsTheProgramAsAnUncaughtExceptionWould()
    {
        using var overlay = Overlay.Alone().Open().Expand("Cleanup", "CrashTest");
        overlay.Press("CrashTest/Cancel");
        Assert.False(World.Current.WantsToQuit);
        // Cancelling folds the question away, so it has to be expanded again before Confirm can be
        // pressed.
        overlay.Expand("CrashTest").Press("CrashTest/Confirm");
        overlay.Host.ExpectError("This is a test crash, ignore.");
        Assert.True(World.Current.WantsToQuit);
    }

    [Fact]
    public void QuittingWaitsForItsConfirmation()
    {
        using var overlay = Overlay.Alone().Open().Expand("Cleanup", "Quit");
        // Expanding the foldout only shows the question; the wish to quit must wait for Confirm.
        Assert.False(World.Current.WantsToQuit);
        overlay.Press("Quit/Confirm");
        Assert.True(World.Current.WantsToQuit);
    }

    /// <summary>
    /// The conduct is set before the press, because the press sends the request. One second then
    /// lets the answer arrive. The overlay is returned open, and the caller has to dispose it.
    /// </summary>
    static Overlay CheckVersions(Behaviour conduct)
    {
        var overlay = Overlay.Alone().Open().Expand("Core Module Versions");
        ConductTable.Current.Set("installer", conduct);
        overlay.Press("Check online for updates");
        overlay.Host.Run(1);
        return overlay;
    }

    sealed class Probe : Component, ICustomParameter
    {
        /// <summary>
        /// Private, yet the inspector offers it under this name as a slider.
        /// </summary>
        [Authored(Min = 0, Max = 9)] int count = 5;

        public int Count => count;

        public string ParameterName => "Zest";

        public float Value { get; set; } = 12;

        public (float Min, float Max) Range => (0, 10);

        public void Poke() => count++;
    }
}
