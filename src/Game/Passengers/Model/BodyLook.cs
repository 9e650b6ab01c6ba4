namespace Sunmerra.Passengers;

/// <summary>The cloth of a passenger's top.</summary>
public sealed class BodyLook : Asset
{
    /// <summary>Kind, size, share and height of the pattern; without one, the cloth is as the body was made.</summary>
    [Authored] public Vector4? Pattern { get; init; }

    /// <summary>The colour in which the pattern is printed.</summary>
    [Authored] public Color PatternColor { get; init; } = Color.White;
}
