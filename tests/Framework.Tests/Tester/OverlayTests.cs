/*
 * Tests the overlay as a whole: the ways to open it, what it remembers, how it treats broken
 * panels, and what remains once it is closed. Most tests start from Overlay.Alone, which runs the
 * overlay's services with optional settings, and then work it with pointer and keys. Tests in
 * which it must stay shut avoid Open, since that waits for the overlay to become visible. Restarts
 * are played by disposing one overlay and starting another on the same data folder.
 */
using Engine.Interface;
using Tervani.Tester;

namespace Tests.Tester;

public class OverlayTests
{
    /// <summary>
    /// Positions are shares of the window with Y growing downwards; Swipe multiplies them by the
    /// screen size.
    /// </summary>
    static readonly Dictionary<string, Vector2> Places = new()
    {
        ["TL"] = new(0.1f, 0.1f), ["TR"] = new(0.9f, 0.1f), ["BL"] = new(0.1f, 0.9f), ["BR"] = new(0.9f, 0.9f),
        ["middle"] = new(0.5f),
    };

    /// <summary>
    /// The gesture is TR TL BL BR BL in one press. Passing the middle does not matter, and going
    /// back to TR starts it afresh. A wrong corner, as BR after TL, spoils what came before, and
    /// the comma in the last row lifts the pointer halfway.
    /// </summary>
    [Theory]
    [InlineData("TR TL BL BR BL", true)]
    [InlineData("middle TR middle TL BL middle BR BL", true)]
    [InlineData("TR TL TR TL BL BR BL", true)]
    [InlineData("TR TL BL BR", false)]
    [InlineData("TR TL BR BL BR BL", false)]
    [InlineData("TR TL, BL BR BL", false)]
    public void OnlyOnePressThroughTheRightCornersOpensIt(string presses, bool opens)
    {
        using var overlay = Overlay.Alone();
        foreach (var press in presses.Split(", ")) overlay.Swipe([.. press.Split(' ').Select(name => Places[name])]);
        Assert.Equal(opens, overlay.Service.IsVisible);
    }

    [Theory]
    [InlineData(""" "generalConfiguration": { "disableTesterGUI": true } """)]
    [InlineData(""" "launcherConfiguration": { "sequence": [2, 0] } """)]
    public void TheConfigurationCanTakeGestureAndKeyAway(string settings)
    {
        using var overlay = Overlay.Alone(settings);
        // This is the path that opens the overlay under the usual settings, so staying shut is due
        // to the configuration.
        overlay.Swipe(Places["TR"], Places["TL"], Places["BL"], Places["BR"], Places["BL"]);
        overlay.Host.Tap(Key.F1);
        overlay.Host.Step(3);
        Assert.False(overlay.Service.IsVisible);
    }

    [Fact]
    public void AfterARestartItIsAsItWasLeft()
    {
        using var data = new TemporaryFolder();
        // Two calls to Expand, because both foldouts lie at the top level; titles given in one
        // call would be looked for inside each other.
        using (var first = Overlay.Alone(data: data).Open().Expand("Cleanup").Expand("Time"))
            first.Screen.Find<SliderField>("ConsolePosSlider").Value = 50;

        using (var second = Overlay.Alone(data: data))
        {
            // Only Time, the last one opened, is open after the restart. The overlay is visible
            // without Open, because it was visible when the first run ended.
            Assert.Equal("Time", Assert.Single(second.Screen.All<FoldoutElement>(), foldout => foldout.IsOpen).Text);
            // A slider value of 50 puts the panel's left edge at half the window's width.
            Assert.Equal(Screens.Size.X / 2, second.Screen.Find<Element>("OutputPanel").ScreenRect.Min.X, 1f);
            second.Press("CloseButton");
        }

        // Closing by the button is remembered too, so the third run starts shut.
        using var third = Overlay.Alone(data: data);
        Assert.False(third.Service.IsVisible);
    }

    [Fact]
    public void ARestartOfTheFrameworkBringsItBack()
    {
        using var overlay = Overlay.Alone().Open().Expand("Cleanup");
        var before = overlay.Service;
        overlay.Press("Core Reinit");
        // Service is looked up anew on each access, so it gives the new instance once the restart
        // has made one. Comparing with the old one keeps the wait from ending too early.
        overlay.Host.RunUntil(() => overlay.Service is { IsVisible: true } now && now != before);
        // A second console view would mean that the old screen had survived the restart.
        Assert.Single(overlay.Screen.All<ConsoleView>());
    }

    [Fact]
    public void APanelThatFailsHarmsNoOther()
    {
        using var overlay = Overlay.Alone(extras: [typeof(FailsToFill), typeof(CannotBeMade)]).Open();
        // A panel that cannot be created is logged and left out, whereas one that fails while
        // filling shows the exception in its own body.
        overlay.Host.ExpectError($"Error while  creating foldout of type {typeof(CannotBeMade)}");

        overlay.Expand("Fails");
        var failed = overlay.Screen.Find<FoldoutElement>("Fails").Body.Query<Label>().Select(label => label.Text);
        Assert.Equal(["Exception when filling content:", "No luck", "Stack Trace"], failed.Take(3));
        // Another panel still has to work after both failures.
        overlay.Expand("Time").Press("Freeze time");
        Assert.Equal(0, Clock.Scale);
    }

    [Fact]
    public void PanelsAreSortedWithoutRegardToCaseAndHiddenAsConfigured()
    {
        const string settings = """
            "enabledStatusConfiguration": { "foldoutStatus": [{ "foldoutName": "TimeFoldout", "enabled": false }] }
            """;
        using var overlay = Overlay.Alone(settings, extras: typeof(FailsToFill)).Open();
        var names = overlay.Service.ToolFoldouts.Select(panel => panel.Name).ToList();
        // Tells the two orders apart: by character code "FPS" comes before "Fails", as P is below
        // a, but without regard to case a comes before p.
        Assert.Equal(names.IndexOf("Fails") + 1, names.IndexOf("FPS Counter"));
        // The setting says "TimeFoldout", while the list shows the panel as "Time".
        Assert.DoesNotContain("Time", names);
        Assert.DoesNotContain("Custom Params", names);
        Assert.Equal($"TesterGUI started with {names.Count} foldouts.", overlay.Status);
    }

    [Fact]
    public void AtNoScaleIsTheScaleSliderOutOfReach()
    {
        using var overlay = Overlay.Alone().Open();
        overlay.Screen.Find<SliderField>("ConsolePosSlider").Value = 80;
        var usual = overlay.Screen.Find<Element>("Time").ScreenRect.Size.Y;
        // Size goes with 160 / dpi, so 30 makes everything about 5.3 times as large and 300 about
        // half as large. At both ends the slider and the close button must stay within reach, or
        // the user could not get back.
        foreach (var dpi in (float[])[30, 300])
        {
            overlay.Screen.Find<SliderField>("ScreenScaleSlider").Value = dpi;
            overlay.Host.Step(2);
            Assert.Equal(usual * 160 / dpi, overlay.Screen.Find<Element>("Time").ScreenRect.Size.Y, 1f);
            Assert.True(overlay.Screen.CanPress("ScreenScaleSlider/Track") && overlay.Screen.CanPress("CloseButton"));
        }
    }

    [Fact]
    public void ClosedItLeavesNothingBehindAndAllocatesNothing()
    {
        using var overlay = Overlay.Alone().Open().Expand("Console");
        overlay.Host.Tap(Key.Escape);
        overlay.Host.Run(1);
        // Inactive elements are included, so hiding them would not be enough; they have to be
        // gone.
        Assert.Empty(World.All<Element>(includeInactive: true));
        Assert.Equal(0, overlay.Host.AllocatedDuring(60));
    }

    [Fact]
    public void AMissingLayoutIsReportedAndLocksNothing()
    {
        using var overlay = Overlay.Alone(""" "displayConfiguration": { "uxmlFileName": "Nowhere" } """);
        // Show is called directly, as the overlay never becomes visible here. Two errors are
        // expected, and no input lock may remain, or the controls would stay blocked with nothing
        // on screen.
        overlay.Service.Show();
        overlay.Host.Step(2);
        overlay.Host.ExpectError("Failed to load UXML Layout.");
        overlay.Host.ExpectError("Could not show UI Document.");
        Assert.Equal(Controls.None, InputLocks.Locked);
    }

    sealed class FailsToFill : ITesterGUIFoldout
    {
        public string Name => "Fails";

        public void FillContent(IElementFactory factory) => throw new InvalidOperationException("No luck");
    }

    /// <summary>
    /// Its only constructor needs a string, so it cannot be created without arguments.
    /// </summary>
    sealed class CannotBeMade(string name) : ITesterGUIFoldout
    {
        public string Name => name;

        public void FillContent(IElementFactory factory) { }
    }
}
