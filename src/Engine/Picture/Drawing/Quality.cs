namespace Engine.Picture;

/// <summary>
/// How much work goes into a picture, the least first. <see cref="QualityControl"/> names the best that it tries.
/// </summary>
public enum Quality { Lowest, Low, Medium, High }

/// <summary>What a step of <see cref="Quality"/> means.</summary>
/// <param name="Scale">Pixels drawn for each pixel of the window, along each side.</param>
/// <param name="ShadowTexels">The longer side of the shadow map.</param>
/// <param name="BodyShadows">Whether people cast shadows, which then have to be drawn anew in every frame.</param>
/// <param name="Reflections">Whether surfaces shine and shadows have soft edges.</param>
/// <param name="Bloom">Whether bright things glow into their surroundings.</param>
/// <param name="SmoothEdges">Whether steps in edges are smoothed afterwards.</param>
public sealed record QualityRecipe(
    float Scale, int ShadowTexels, bool BodyShadows, bool Reflections, bool Bloom, bool SmoothEdges)
{
    static readonly QualityRecipe Lowest = new(0.75f, 2048, false, false, false, false) { MostTriangles = 110_000 };
    static readonly QualityRecipe Low = new(1, 2048, false, false, false, true) { MostTriangles = 150_000 };
    static readonly QualityRecipe Medium = new(1, 4096, true, true, true, true) { MostTriangles = 155_000 };
    static readonly QualityRecipe High = new(2, 4096, true, true, true, false)
    { CloseUps = true, ContactShade = true, Focus = true };
    static readonly QualityRecipe HighAndSharp = High with { Scale = 1, SmoothEdges = true };

    /// <summary>How many triangles a picture should have at most, shadows and mirror aside.</summary>
    public int MostTriangles { get; private init; } = int.MaxValue;

    /// <summary>Whether the nearest people show fingernails, locks of hair and the folds of their clothes.</summary>
    public bool CloseUps { get; private init; }

    /// <summary>Whether things that are near each other shade each other.</summary>
    public bool ContactShade { get; private init; }

    /// <summary>Whether what lies far behind the camera's focus is soft.</summary>
    public bool Focus { get; private init; }

    /// <summary>The recipe of a step.</summary>
    public static QualityRecipe Of(Quality quality) => quality switch
    {
        Quality.Lowest => Lowest,
        Quality.Low => Low,
        Quality.Medium => Medium,
        Quality.High => High,
        _ => throw new ArgumentOutOfRangeException(nameof(quality), quality, "has no recipe"),
    };

    /// <summary>The same for a window with so many pixels that doubling them would gain nothing.</summary>
    public static QualityRecipe ForSharpWindow(Quality quality) => quality == Quality.High ? HighAndSharp : Of(quality);

    /// <summary>The finest picture that the surface shaders of a step can give.</summary>
    public static QualityRecipe ForPhoto(Quality quality) => High with { Reflections = Of(quality).Reflections };

    /// <summary>The recipes of a step in windows of any size.</summary>
    public static QualityRecipe[] AllOf(Quality quality) => [Of(quality), ForSharpWindow(quality)];
}
