namespace Engine.Interface;

/// <summary>
/// A cloud of three pills that drifts to the right through its parent, and comes in again from the left.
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
        Vector2 size = box.Size;
        float waist = size.Y * 0.42f, puff = size.Y * 1.1f;
        painter.Box(new Rect(0, waist, size.X, size.Y - waist), Style.Fill, size.Y);
        Clip outer = painter.Current.Clip;
        painter.ClipTo(new Rect(0, -1, size.X, waist + 1), 0);
        painter.Box(new Rect(size.X * 0.2f, 0, size.X * 0.55f, puff), Style.Fill, puff);
        painter.Current.Clip = outer;
    }
}
