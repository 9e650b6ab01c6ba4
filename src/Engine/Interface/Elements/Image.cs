using Engine.Picture;

namespace Engine.Interface;

/// <summary>How an image shows only a part of itself.</summary>
public enum FillKind { Horizontal, Radial }

/// <summary>How a picture meets a rectangle of another shape.</summary>
public enum ImageFit { Contain, Cover, Stretch, Repeat }

/// <summary>
/// An icon or picture on a box. Without a sprite it is the box itself that <see cref="Amount"/> cuts.
/// </summary>
public sealed class Image : Element
{
    /// <summary>Whether the amount runs from the left, or clockwise from the top.</summary>
    [Authored] FillKind fillKind;

    /// <summary>For pictures; icons are always contained.</summary>
    [Authored] ImageFit fit;

    /// <summary>What it shows.</summary>
    [Authored]
    public Sprite? Sprite
    {
        get;
        set
        {
            if (field != value)
                Invalidate();
            field = value;
        }
    }

    /// <summary>The share that is shown.</summary>
    [Authored(Min = 0, Max = 1)] public float Amount { get; set => field = Maths.Clamp01(value); } = 1;

    /// <summary>An icon without a size is as large as the text around it.</summary>
    protected override Vector2? MeasureContent(float width) =>
        Sprite is { Texture: null } icon ? new Vector2(icon.Aspect, 1) * Style.TextSize : base.MeasureContent(width);

    protected override void PaintBox(Painter painter, Rect box)
    {
        if (Sprite is null && fillKind == FillKind.Radial)
            painter.Sweep = Amount;
        else if (Sprite is null)
            box = box with { Size = box.Size with { X = box.Size.X * Amount } };
        base.PaintBox(painter, box);
        painter.Sweep = 1;
    }

    protected override void PaintContent(Painter painter)
    {
        if (Sprite is not { } sprite)
            return;
        var area = Area.Inside(Style.Padding);
        if (fillKind == FillKind.Radial)
            painter.Sweep = Amount;
        else if (Amount < 1)
            painter.CutAt = area.Min.X + area.Size.X * Amount;

        if (sprite.Texture is { } image && fit != ImageFit.Contain)
            painter.Image(image, area, PartOf(image, area.Size), Color.White, Style.Radius);
        else
            painter.Sprite(sprite, sprite.Texture is null ? IconArea(area) : area, Style.Color);
        (painter.Sweep, painter.CutAt) = (1, float.PositiveInfinity);
    }

    /// <summary>
    /// Wide icons may reach a little past the icon's share, or they would look smaller than the others.
    /// </summary>
    Rect IconArea(Rect area) =>
        Rect.Around(area.Center, Vector2.Min(area.Size, area.Size * Style.IconShare * new Vector2(1.2f, 1)));

    Rect PartOf(Texture image, Vector2 size)
    {
        var share = size / new Vector2(image.Width, image.Height);
        return fit switch
        {
            ImageFit.Repeat => new Rect(Vector2.Zero, share),
            ImageFit.Cover => Rect.Around(new(0.5f), share / Math.Max(share.X, share.Y)),
            _ => new Rect(0, 0, 1, 1),
        };
    }
}
