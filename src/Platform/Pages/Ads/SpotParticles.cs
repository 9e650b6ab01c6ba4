using Engine.Interface;

namespace Platform.Pages;

/// <summary>
/// Many copies of one sprite in a <see cref="Spot"/>. Where each is follows from the spot's time alone.
/// </summary>
public abstract class SpotParticles : Element
{
    [Authored] Sprite sprite = null!;
    [Authored(Min = 1)] int count = 20;

    /// <summary>The smallest and the largest size.</summary>
    [Authored] Vector2 sizes = new(20, 40);

    Spot? spot;

    protected override void PaintContent(Painter painter)
    {
        spot ??= Object.GetInParents<Spot>();
        for (var index = 0; index < count; index++)
        {
            var (place, degrees, scale) = PoseOf(index, spot?.Time ?? 0);
            if (scale <= 0) continue;
            var before = painter.Turn(degrees, place);
            var size = float.Lerp(sizes.X, sizes.Y, Lot(index, 2)) * scale;
            painter.Sprite(sprite, Rect.Around(place, new Vector2(size)), Style.Color);
            painter.Restore(before);
        }
    }

    /// <summary>A number from 0 to 1 that looks drawn by lot, but spreads the copies evenly.</summary>
    protected static float Lot(int index, int purpose) =>
        (index + 1) * (purpose switch { 0 => 0.618034f, 1 => 0.754878f, _ => 0.569840f }) % 1;

    protected abstract (Vector2 Place, float Degrees, float Scale) PoseOf(int index, float time);
}
