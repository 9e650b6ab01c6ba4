namespace Engine.Interface;

/// <summary>Dims everything but a hole around its target, and lets presses through that hole only.</summary>
public sealed class Spotlight : Element
{
    /// <summary>How much larger than its target the hole is on each side.</summary>
    [Authored] float margin = 14;

    public Spotlight() => PointFilter = pixel => Hole?.Contains(ToLocal(pixel)) != true;

    /// <summary>What is lit; with none, everything is dimmed and blocked.</summary>
    [Authored] public Element? Target { get; set; }

    protected override string BaseStyle => "spotlight";

    Rect? Hole => Target.IsAlive() && Target.IsShown && Target.ScreenRect is var lit
        ? Rect.Between(ToLocal(lit.Min), ToLocal(lit.Max)).Grown(margin)
        : null;

    protected override void PaintBox(Painter painter, Rect box)
    {
        if (Hole is not { } hole)
        {
            painter.Box(box, Style.Fill);
            return;
        }
        float beyond = Vector2.Distance(box.Min, box.Max), ring = Style.Ring.Width;
        painter.Box(hole.Grown(beyond), Style.Fill, Style.Radius + beyond, beyond);
        painter.Box(hole.Grown(ring), Style.Ring.Color, Style.Radius + ring, ring);
    }
}
