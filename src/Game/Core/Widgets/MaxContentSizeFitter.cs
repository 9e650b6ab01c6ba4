using Engine.Interface;

namespace Sunmerra.Core;

/// <summary>Sizes an image to its picture, in proportion, but no larger than a box.</summary>
public sealed class MaxContentSizeFitter : Component
{
    [Child(".")] Image image = null!;

    Sprite? fitted;

    /// <summary>The widest it may be; 0 for no limit.</summary>
    [Authored(Min = 0)] public float MaxWidth { get; init; }

    /// <summary>The tallest it may be; 0 for no limit.</summary>
    [Authored(Min = 0)] public float MaxHeight { get; init; }

    /// <summary>Whether a smaller picture grows until it meets a limit.</summary>
    [Authored] public bool ScaleUpToMax { get; init; }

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
        if (image.Sprite == fitted) return;
        fitted = image.Sprite;

        // An icon has no size of its own, and keeps that of the element.
        image.Size = Fit(fitted?.Texture is { } picture ? new Vector2(picture.Width, picture.Height) : image.Size);
    }
}
