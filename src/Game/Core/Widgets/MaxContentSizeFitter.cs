using Engine.Interface;

namespace Sunmerra.Core;

/// <summary>Sizes an element to its picture, text or children, in proportion, but no larger than a box.</summary>
public sealed class MaxContentSizeFitter : Component
{
    [Child(".")] Element graphic = null!;

    (Sprite? Picture, string? Text, Vector2 Limits, bool Grows)? fitted;

    /// <summary>The widest it may be; 0 for no limit.</summary>
    [Authored(Min = 0)] public float MaxWidth { get; set; }

    /// <summary>The tallest it may be; 0 for no limit.</summary>
    [Authored(Min = 0)] public float MaxHeight { get; set; }

    /// <summary>Whether smaller content grows until it meets a limit.</summary>
    [Authored] public bool ScaleUpToMax { get; set; }

    /// <summary>The size that it gives to content of some size.</summary>
    public Vector2 Fit(Vector2 content)
    {
        var factor = Math.Min(Room(MaxWidth, content.X), Room(MaxHeight, content.Y));
        if (content.X <= 0 || content.Y <= 0 || !float.IsFinite(factor)) return content;
        return content * (ScaleUpToMax ? factor : Math.Min(factor, 1));

        static float Room(float limit, float length) => limit > 0 ? limit / length : float.PositiveInfinity;
    }

    protected override void Step()
    {
        var wanted = (
            (graphic as Image)?.Sprite, (graphic as Label)?.Text, new Vector2(MaxWidth, MaxHeight), ScaleUpToMax);
        if (wanted == fitted) return;
        fitted = wanted;
        graphic.Size = Fit(graphic switch
        {
            Image { Sprite.Texture: { } picture } => new Vector2(picture.Width, picture.Height),
            Image => graphic.Size, // An icon has no size of its own.
            _ => graphic.MeasurePreferredSize(),
        });
    }
}
