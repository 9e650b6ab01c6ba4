namespace Engine.Interface;

/// <summary>The tail of a speech bubble. It ends at what its sign is about, however far off that is.</summary>
public sealed class SignTail : Element
{
    /// <summary>Units across its root.</summary>
    [Authored(Min = 0)] float width = 84;

    /// <summary>The least units from the element's middle to its tip.</summary>
    [Authored(Min = 0)] float length = 82;

    /// <summary>Units of the line round it, which also smooths its edges.</summary>
    [Authored(Min = 0)] float stroke = 4;

    /// <summary>Whose tail it is.</summary>
    [Authored] FloatingSign sign = null!;

    protected override void PaintContent(Painter painter)
    {
        var way = ToLocal(sign.Target) - Area.Center;
        var along = way.LengthSquared() > 1 ? Vector2.Normalize(way) : Vector2.UnitY;
        var across = new Vector2(-along.Y, along.X) * width / 2;
        var (root, tip) = (Area.Center, Area.Center + along * MathF.Max(length, way.Length()));
        painter.Triangle(root - across, root + across, tip, Color);
        painter.Line(root - across, tip, stroke, Color);
        painter.Line(root + across, tip, stroke, Color);
    }
}
