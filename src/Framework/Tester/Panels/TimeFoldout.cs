/*
 * Ties a slider and a row of preset buttons to Clock.Scale, and a second slider to the frame rate,
 * whose label shows a number only after the first change.
 */
namespace Tervani.Tester;

/// <summary>Changes how fast game time runs and how many frames a second the window draws.</summary>
public sealed class TimeFoldout : ITesterGUIFoldout
{
    static readonly (string Label, float Scale)[] Presets =
        [("Freeze time", 0), ("Normal time", 1), ("Time Scale=0.25", 0.25f), ("Time Scale=2", 2), ("Time Scale=4", 4)];

    public string Name => "Time";

    public void FillContent(IElementFactory factory)
    {
        var scaleLabel = factory.AddLabel("Time scale:");
        var scaleSlider = factory.AddSlider("Time Scale:", 0, 2, Clock.Scale, scale =>
        {
            Clock.Scale = scale;
            scaleLabel.Text = $"Time scale: {Clock.Scale}";
        });
        var rateLabel = factory.AddLabel("Target Frame Rate");
        factory.AddFrameRateSlider().Changed += _ => rateLabel.Text = $"Target Frame Rate ={World.Current.FrameRate}";

        var pairs = factory.AddPairs();
        // The assignment sets the clock and yields the same number for the slider, which takes it
        // without running its callback. The clock is thus given 4 directly, though the slider ends
        // at 2.
        foreach (var (label, scale) in Presets)
            pairs.AddButton(label, () => scaleSlider.SetWithoutNotice(Clock.Scale = scale));
    }
}
