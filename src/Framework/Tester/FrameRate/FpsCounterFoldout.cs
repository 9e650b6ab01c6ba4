/*
 * Builds the controls that steer FpsCounterService, and keeps no state of its own between
 * openings. FillContent adds the show and hide buttons, the opacity slider, the positioning
 * section and the marker button in turn. The position sliders act as a group: a change to one
 * sends the values of all to the service as one rectangle. The service is looked up at each use,
 * and calls to it are skipped while there is none.
 */
using Engine.Interface;

namespace Tervani.Tester;

/// <summary>Shows, hides and places the frame-rate graph, and slows the window down.</summary>
public sealed class FpsCounterFoldout : ITesterGUIFoldout
{
    const float LeastOpacity = 0.2f;

    public string Name => "FPS Counter";

    static FpsCounterService? Service => Core.GetService<FpsCounterService>();

    public void FillContent(IElementFactory factory)
    {
        AddShowAndHide(factory.AddRow());
        var opacity = factory.GetSlider("Opacity", "fpsOpacity", 0.8f, value => Service?.Opacity = value);
        // Raising the low end also lifts a smaller present value to 0.2, through
        // SliderField.SetRange.
        opacity.LowValue = LeastOpacity;
        factory.Add(opacity);
        AddPositioning(factory.AddSubFactory("Positioning"));
        factory.AddFrameRateSlider();
        factory.AddButton("Place marker", () => Service?.PlaceFPSMarker(Name));
    }

    static void AddShowAndHide(IElementFactory row)
    {
        // Both buttons are made before either gets its listener, because SetVisible switches the
        // two together.
        Button show = row.AddButton("Show Fps Counter", null), hide = row.AddButton("Hide Fps Counter", null);
        show.Clicked.Add(() => SetVisible(true));
        hide.Clicked.Add(() => SetVisible(false));
        // Passes the present state back, which the service ignores as no change, so that only the
        // buttons are set.
        SetVisible(Service is { IsVisible: true });

        void SetVisible(bool isVisible)
        {
            Service?.SetVisible(isVisible);
            (show.IsEnabled, hide.IsEnabled) = (!isVisible, isVisible);
        }
    }

    static void AddPositioning(IElementFactory factory)
    {
        var sliders = GraphBound.All
            .Select(bound => factory.Content.Add(factory.GetSlider(bound.Label, bound.Key, bound.OnTop, null)))
            .ToList();
        sliders.ForEach(slider => slider.Changed += _ => Place());
        Place();
        var presets = factory.AddRow();
        presets.AddButton("Position on top", () => Preset(bound => bound.OnTop));
        presets.AddButton("Position on Bottom", () => Preset(bound => bound.OnBottom));

        // SetBounds reads by position, so the sliders must keep the order of GraphBound.All: 0.1,
        // 0.4, 0, 0.2 gives a rectangle at 0.1, 0 that is 0.3 wide and 0.2 high.
        void Place() => Service?.SetBounds([.. sliders.Select(slider => slider.Value)]);

        void Preset(Func<GraphBound, float> valueOf)
        {
            foreach (var (bound, slider) in GraphBound.All.Zip(sliders))
            {
                // Stored also where the slider does not move: unstored, the graph would open at the bottom.
                new FloatParam(bound.Key).SaveValue(valueOf(bound));
                slider.Value = valueOf(bound);
            }
            // Each slider that moved has already placed the graph with a mix of old and new
            // bounds. This call also covers the case in which none moved.
            Place();
        }
    }
}
