namespace Engine.Interface;

/// <summary>A toggle with a knob that slides to the right when it is on.</summary>
public class Switch : Toggle
{
    const float SlideSeconds = 0.1f;

    float knob, slideFrom, slideShare = 1;
    bool slidesOn;

    protected override string BaseStyle => "switch";

    protected override void OnEnable() => SettleKnob();

    /// <summary>Puts the knob where it belongs, without the slide.</summary>
    protected void SettleKnob() => (knob, slidesOn, slideShare) = (IsOn ? 1 : 0, IsOn, 1);

    protected override void Step()
    {
        if (slidesOn != IsOn)
            (slidesOn, slideFrom, slideShare) = (IsOn, knob, 0);
        slideShare = Math.Min(1, slideShare + Clock.UnscaledDelta / SlideSeconds);
        knob = float.Lerp(slideFrom, IsOn ? 1 : 0, Ease.InSine.At(slideShare));
    }

    protected override void PaintContent(Painter painter)
    {
        var track = Area.Inside(Style.Padding);
        var disc = new Rect(track.Min + new Vector2((track.Size.X - track.Size.Y) * knob, 0), new(track.Size.Y));
        painter.Box(disc.Moved(0, 2), Color.Black with { A = 0.18f }, disc.Size.Y);
        painter.Box(disc, Style.Accent, disc.Size.Y);
    }
}
