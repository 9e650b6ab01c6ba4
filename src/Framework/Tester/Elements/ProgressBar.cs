/*
 * Draws a bar as a coloured fill inside a track, beneath a title that is hidden while its text is
 * empty. NormalizedValue holds the value, and Percent is only another view of it. Setting
 * NormalizedValue or RightToLeft runs StretchFill, which turns the two into the fill's horizontal
 * anchors, while IsWarning recolours fill and track together.
 */
using Engine.Interface;

namespace Tervani.Tester;

/// <inheritdoc cref="IProgressBar"/>
public sealed class ProgressBar : IProgressBar
{
    const float InactiveOpacity = 0.4f;

    static readonly Color FillColor = new(0, 0.65f, 0, 0.65f), FillBgColor = new(0, 0.3f, 0, 0.3f);
    static readonly Color FillColorWarning = new(0.65f, 0.5990196f, 0.010196079f, 0.65f);
    static readonly Color FillBgColorWarning = new(0.3f, 0.2764706f, 0.0047058826f, 0.3f);

    readonly Element bar = Elements.Column();
    readonly Label title;
    readonly Element track, fill;

    public ProgressBar(IElementFactory factory, string name)
    {
        title = bar.Add(factory.GetLabel(name));
        track = bar.Add(Elements.Make<Element>("Track").WithClass("progress-track"));
        fill = track.Add(Elements.Make<Element>("Fill").WithClass("progress-fill"));
        (Text, IsWarning, RightToLeft) = (name, false, false);
    }

    public string Text
    {
        get => title.Text;
        set => (title.Text, title.IsDisplayed) = (value, !string.IsNullOrEmpty(value));
    }

    public bool RightToLeft
    {
        get;
        set
        {
            field = value;
            StretchFill();
        }
    }

    public bool IsWarning
    {
        get;
        set
        {
            field = value;
            (fill.Fill, track.Fill) = value ? (FillColorWarning, FillBgColorWarning) : (FillColor, FillBgColor);
        }
    }

    public int Percent
    {
        // Halves go to the even number: 0.125 gives 12.5 and reads as 12. Setting 150 is clamped
        // to 1 and reads back as 100.
        get => (int)MathF.Round(NormalizedValue * 100, MidpointRounding.ToEven);
        set => NormalizedValue = value / 100f;
    }

    public float NormalizedValue
    {
        get;
        set
        {
            // NaN counts as 0 and the rest is clamped, so the anchors stay within the track.
            field = float.IsNaN(value) ? 0 : Maths.Clamp01(value);
            StretchFill();
        }
    }

    public bool IsActive
    {
        get => bar.Opacity == 1;
        set => bar.Opacity = value ? 1 : InactiveOpacity;
    }

    public Element GetVisualElement() => bar;

    /// <summary>
    /// At 0.25 the fill spans 0 to 0.25, or 0.25 to 1 from right to left. An empty span is hidden,
    /// which happens at 0 in the first case and at 1 in the second.
    /// </summary>
    void StretchFill()
    {
        (float from, float to) = RightToLeft ? (NormalizedValue, 1f) : (0f, NormalizedValue);
        (fill.AnchorMin, fill.AnchorMax, fill.IsDisplayed) = (new(from, 0), new(to, 1), to > from);
    }
}
