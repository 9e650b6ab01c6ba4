using Engine.Picture;

namespace Engine.Interface;

/// <summary>Dims everything but a hole around its target, and lets presses through that hole only.</summary>
public sealed class Spotlight : Element
{
    const float GlowShare = 0.55f;

    /// <summary>How much larger than its target the hole is on each side.</summary>
    [Authored] Vector2 targetPadding = new(8);

    /// <summary>Units beyond the hole over which the dimming sets in. They let presses through as well.</summary>
    [Authored(Min = 0)] float edgeSoftness = 6;

    /// <summary>Units that the ring's colour shines into the dimming.</summary>
    [Authored(Min = 0)] float glow = 36;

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
        ? Rect.Between(ToLocal(lit.Min) - targetPadding, ToLocal(lit.Max) + targetPadding)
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
        var (beyond, ring) = (Vector2.Distance(box.Min, box.Max), Style.Ring);
        Frame(edgeSoftness / 2, beyond, Style.Fill, edgeSoftness);
        Frame(glow / 4, glow / 4, ring.Color with { A = ring.Color.A * GlowShare }, glow);
        Frame(0, ring.Width, ring.Color, 0);

        void Frame(float from, float width, Gradient fill, float softness) =>
            painter.Box(hole.Grown(from + width), fill, Style.Radius + from + width, width, softness);
    }

    static Texture VeilOf(Texture mask) =>
        Texture.Painted(mask.Width, mask.Height, place => new Vector4(Vector3.One, 1 - LightAt(mask, place)));

    static float LightAt(Texture mask, Vector2 place)
    {
        var last = new Vector2(mask.Width - 1, mask.Height - 1);
        var pixel = Vector2.Clamp(place * (last + Vector2.One) - new Vector2(0.5f), Vector2.Zero, last);
        return float.Lerp(Row(MathF.Floor(pixel.Y)), Row(MathF.Ceiling(pixel.Y)), pixel.Y % 1);

        float Row(float y) => float.Lerp(Red(MathF.Floor(pixel.X), y), Red(MathF.Ceiling(pixel.X), y), pixel.X % 1);

        float Red(float x, float y) => mask.Pixels[((int)y * mask.Width + (int)x) * 4] / 255f;
    }

    static float RoundedBoxDistance(Vector2 point, Vector2 halfSize, float radius)
    {
        radius = Math.Min(radius, Math.Min(halfSize.X, halfSize.Y));
        var beyond = Vector2.Abs(point) - halfSize + new Vector2(radius);
        return Vector2.Max(beyond, Vector2.Zero).Length() + Math.Min(Math.Max(beyond.X, beyond.Y), 0) - radius;
    }

    bool IsLit(Vector2 point) => Mask is not null
        ? LightAt(Mask, point / Area.Size) > 0.5f
        : Hole is { } hole && RoundedBoxDistance(point - hole.Center, hole.Size / 2, Style.Radius) <= edgeSoftness;
}
