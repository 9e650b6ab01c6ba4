/*
 * Tests the controls that an IElementFactory makes for a panel of the overlay. The fixture opens
 * an overlay with the empty panel Blank, which keeps the factory it is handed, and each test adds
 * its own controls through it. xUnit makes a new instance of the class for each test, so no
 * controls carry over, and Dispose ends the overlay afterwards.
 */
using Engine.Interface;
using Tervani.Tester;

namespace Tests.Tester;

public sealed class ElementFactoryTests : IDisposable
{
    readonly Overlay overlay = Overlay.Alone(extras: typeof(Blank)).Open().Expand(nameof(Blank));

    /// <summary>
    /// Finds the instance the service itself created, as only that one has been given a factory.
    /// Single throws if the panel is missing or there are two.
    /// </summary>
    IElementFactory Factory => overlay.Service.ToolFoldouts.OfType<Blank>().Single().Factory;

    public void Dispose() => overlay.Dispose();

    [Fact]
    public void CallbacksRunOnRealChangesByHandOrByCodeAndNeverOnMaking()
    {
        List<object> heard = [];
        var toggle = Factory.AddToggle("Flag", true, value => heard.Add(value));
        var text = Factory.AddTextField("Text", "a", heard.Add);
        var slider = Factory.AddSlider("Number", -2, value => heard.Add(value));
        // "B" matches no choice, as case counts, so the field falls back to "a". Assigning "a"
        // below is therefore no change.
        var choice = Factory.AddDropdownField("Choice", heard.Add, ["a", "b"], "B");
        (toggle.IsOn, text.Value, slider.Value, choice.Value) = (true, "a", -7, "a");
        // -2 and -7 both end at the slider's lower limit, so even that assignment is silent.
        Assert.Empty(heard);

        overlay.Press("Flag");
        overlay.Screen.Type("Text/Input", "b");
        overlay.Press("Choice/Menu");
        overlay.Press("Options/b");
        slider.Value = 5;
        // Typing appends, which turns "a" into "ab", and 5 is cut to the upper limit of 1 before
        // the callback hears it.
        Assert.Equal([false, "ab", "b", 1f], heard);
        Assert.Equal("1", slider.Number.Text);
    }

    [Fact]
    public void StoredControlsComeBackAndNonsenseInTheStoreYieldsTheDefault()
    {
        Preferences.SetString("TesterGuiPrefs_far", "7");
        Preferences.SetString("TesterGuiPrefs_broken", "seven");
        // The callback reads the stored value back, so the store has to be written before the
        // callback runs.
        var slider = Factory.GetSlider("Far", "far", 0.5f, _ => Assert.Equal(1.5f, new FloatParam("far").Value));
        // A stored value above the range raises the upper limit to 7 instead of being cut.
        Assert.Equal((7, 7), (slider.HighValue, slider.Value));
        slider.Value = 1.5f;

        Factory.GetToggle("Flag", "flag", null).IsOn = true;
        // The second toggle shares only the key with the first, so its state must come from the
        // store.
        Assert.True(Factory.GetToggle("Flag", "flag", null).IsOn);
        // Text that is no number yields the given default and logs an error that names the key and
        // the text.
        Assert.Equal(160, new FloatParam("broken", 160).Value);
        overlay.Host.ExpectError("TesterGuiPrefs_broken=seven");
    }

    [Fact]
    public void ALogKeepsItsNewestLinesAndCountsTheRest()
    {
        var log = Factory.AddLogFoldout("");
        (log.LogTimes, log.Capacity) = (false, 2);
        for (var i = 1; i <= 4; i++) log.LogIncoming($"{i}");
        var lines = log.Foldout.Body.Query<Label>().ConvertAll(label => label.Text);
        Assert.Contains("2 lines removed", lines[0]);
        Assert.Equal(["← 3", "← 4", "Logs (4)"], [.. lines[1..], log.Foldout.Text]);

        overlay.Press("Logs/Clear");
        Assert.Equal((0, "Logs (0)"), (log.Foldout.ChildCount, log.Foldout.Text));
    }

    /// <summary>
    /// Halves round to the even number: 12.5 gives 12 and 37.5 gives 38. A value of 3 is held at 1.
    /// From right to left the fill runs from the value to the right end.
    /// </summary>
    [Theory]
    [InlineData(0.125f, false, 12, 0, 0.125f)]
    [InlineData(0.375f, true, 38, 0.375f, 1)]
    [InlineData(3, false, 100, 0, 1)]
    public void AProgressBarFillsFromEitherSide(float value, bool rightToLeft, int percent, float from, float to)
    {
        var bar = Factory.AddProgressBar("Bar");
        (bar.NormalizedValue, bar.RightToLeft) = (value, rightToLeft);
        var fill = overlay.Screen.Find<Element>("Track/Fill");
        Assert.Equal((percent, from, to), (bar.Percent, fill.AnchorMin.X, fill.AnchorMax.X));
    }

    [Fact]
    public void ARefreshRestsWhileAnyFoldoutAboveIsShutAndEndsWithTheOverlay()
    {
        var (runs, closings, inner) = (0, 0, Factory.AddSubFactory("Inner"));
        var log = inner.AddLogFoldout("Late");
        inner.ExecuteEvery(() => runs++, 100, onlyWhenExpanded: true);
        inner.Destroyed += () => closings++;
        (inner.IsExpanded, Factory.IsExpanded) = (true, false);
        // The inner foldout is open but the outer one is shut, and that alone must keep the
        // refresh at rest.
        overlay.Host.Run(1);
        Assert.Equal(0, runs);

        Factory.IsExpanded = true;
        overlay.Host.Run(1);
        overlay.Service.Hide();
        overlay.Host.Run(1);
        // Using the log and the factory after the overlay is hidden must not throw.
        log.Log("A callback that comes too late");
        inner.AddLabel("is harmless");
        // One second at intervals of 100 milliseconds gives 10 or 11 runs; the second after Hide
        // must add none.
        Assert.InRange(runs, 10, 11);
        Assert.Equal(1, closings);
    }

    [Fact]
    public void AnElementThatIsKeptCanBeMovedAndPutBack()
    {
        var (box, kept) = (Factory.AddRoundedBox(), Factory.AddButton("Kept", null));
        var dropped = Factory.AddLabel("Dropped");
        box.Add(kept);
        Assert.True(overlay.Screen.CanPress("Column/Kept"));

        // Taken out before Clear, which destroys what is still inside. The label left there shows
        // the difference.
        kept.Remove();
        Factory.Clear();
        overlay.Host.Step(2);
        Factory.Add(kept);
        Assert.Equal((true, false), (overlay.Screen.CanPress("Kept"), dropped.IsAlive()));
    }

    /// <summary>
    /// Adds nothing of its own, so the only controls in the panel are those of the test. Factory is
    /// null until FillContent has been called.
    /// </summary>
    sealed class Blank : ITesterGUIFoldout
    {
        public string Name => nameof(Blank);

        public IElementFactory Factory { get; private set; } = null!;

        public void FillContent(IElementFactory factory) => Factory = factory;
    }
}
