namespace Engine.Interface;

/// <summary>
/// A cloud that drifts to the right through its parent, and comes in again from the left.
/// </summary>
public sealed class Cloud : Element
{
    /// <summary>Units a second.</summary>
    [Authored] float speed = 6;

    protected override void Step()
    {
        float x = Position.X + speed * Clock.UnscaledDelta;
        Position = Position with { X = x + Box.Min.X > Parent!.Box.Size.X ? -Box.Max.X : x };
    }

    /// <summary>The puffs are clipped where they meet, as translucent shapes would show their overlap.</summary>
    protected override void PaintBox(Painter painter, Rect box)
    {
        (float width, float height) = (box.Size.X, box.Size.Y);
        (float waist, float large, float small) = (0.45f * height, 0.52f * height, 0.34f * height);
        (float left, float right) = (0.4f * width, 0.64f * width);
        float seam = (left + right) / 2 + (large * large - small * small) / (2 * (right - left));
        painter.Box(new Rect(0, waist, width, height - waist), Style.Fill, height);
        Puff(painter, new(left, large), large, new Rect(0, -1, seam, waist + 1));
        Puff(painter, new(right, large), small, new Rect(seam, -1, width, waist + 1));
    }

    void Puff(Painter painter, Vector2 center, float radius, Rect within)
    {
        var outer = painter.Current.Clip;
        painter.ClipTo(within, 0);
        painter.Box(Rect.Around(center, new(2 * radius)), Style.Fill, radius);
        painter.Current.Clip = outer;
    }
}
