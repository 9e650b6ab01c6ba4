using Engine.Picture;

namespace Engine.Interface;

/// <summary>Dims everything but a hole around its target, and lets presses through that hole only.</summary>
public sealed class Spotlight : Element
{
    /// <summary>How much larger than its target the hole is on each side.</summary>
    [Authored] float margin = 14;

    Texture? veil;

    public Spotlight() => PointFilter = pixel => !IsLit(ToLocal(pixel));

    /// <summary>What is lit; with none, everything is dimmed and blocked.</summary>
    [Authored] public Element? Target { get; set; }

    /// <summary>A picture stretched over it in place of the hole: what is white there is lit.</summary>
    public Texture? Mask
    {
        get;
        set => (field, veil) = (value, value is null ? null : VeilOf(value));
    }

    protected override string BaseStyle => "spotlight";

    Rect? Hole => Target.IsAlive() && Target.IsShown && Target.ScreenRect is var lit
        ? Rect.Between(ToLocal(lit.Min), ToLocal(lit.Max)).Grown(margin)
        : null;

    protected override void PaintBox(Painter painter, Rect box)
    {
        if (veil is not null)
        {
            painter.Image(veil, box, new Rect(0, 0, 1, 1), Style.Fill.Top);
            return;
        }
        if (Hole is not { } hole)
        {
            painter.Box(box, Style.Fill);
            return;
        }
        float beyond = Vector2.Distance(box.Min, box.Max), ring = Style.Ring.Width;
        painter.Box(hole.Grown(beyond), Style.Fill, Style.Radius + beyond, beyond);
        painter.Box(hole.Grown(ring), Style.Ring.Color, Style.Radius + ring, ring);
    }

    static Texture VeilOf(Texture mask) =>
        Texture.Painted(mask.Width, mask.Height, place => new Vector4(Vector3.One, 1 - LightAt(mask, place)));

    static float LightAt(Texture mask, Vector2 place)
    {
        var column = Math.Clamp((int)(place.X * mask.Width), 0, mask.Width - 1);
        var row = Math.Clamp((int)(place.Y * mask.Height), 0, mask.Height - 1);
        return mask.Pixels[(row * mask.Width + column) * 4] / 255f;
    }

    bool IsLit(Vector2 point) => Mask is null ? Hole?.Contains(point) == true : LightAt(Mask, point / Area.Size) > 0.5f;
}
