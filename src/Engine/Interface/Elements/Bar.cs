namespace Engine.Interface;

/// <summary>A track that fills from the left with the style's accent, inside its padding.</summary>
public sealed class Bar : Element
{
    /// <summary>The share that is filled.</summary>
    [Authored(Min = 0, Max = 1)] public float Value { get; set => field = Maths.Clamp01(value); }

    protected override string BaseStyle => "bar";

    protected override void PaintContent(Painter painter)
    {
        // A stretch shorter than it is high would lose its round end, so it is cut from a longer one.
        var track = Area.Inside(Style.Padding);
        float length = track.Size.X * Value;
        painter.CutAt = length < track.Size.Y ? track.Min.X + length : float.PositiveInfinity;
        var filled = track with { Size = new(Math.Max(length, track.Size.Y), track.Size.Y) };
        painter.Box(filled, Style.Accent, Style.Radius);
        painter.CutAt = float.PositiveInfinity;
    }
}
