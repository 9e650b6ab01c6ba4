namespace Engine.Interface;

/// <summary>A toggle with a knob that slides to the right when it is on.</summary>
public class Switch : Toggle
{
    const float SlideSeconds = 0.1f;

    float knob;

    protected override string BaseStyle => "switch";

    protected override void OnEnable() => SettleKnob();

    /// <summary>Puts the knob where it belongs, without the slide.</summary>
    protected void SettleKnob() => knob = IsOn ? 1 : 0;

    protected override void Step() => knob = Maths.MoveTowards(knob, IsOn ? 1 : 0, Clock.UnscaledDelta / SlideSeconds);

    protected override void PaintContent(Painter painter)
    {
        var track = Area.Inside(Style.Padding);
        var disc = new Rect(track.Min + new Vector2((track.Size.X - track.Size.Y) * knob, 0), new(track.Size.Y));
        painter.Box(disc.Moved(0, 2), Color.Black with { A = 0.18f }, disc.Size.Y);
        painter.Box(disc, Style.Accent, disc.Size.Y);
    }
}
