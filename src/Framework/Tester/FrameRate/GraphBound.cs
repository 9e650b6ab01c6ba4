namespace Tervani.Tester;

/// <summary>An edge of the frame-rate graph: its slider, its stored key, and where the two presets put it.</summary>
sealed record GraphBound(string Label, string Key, float OnTop, float OnBottom)
{
    public static readonly IReadOnlyList<GraphBound> All =
    [
        new("X Start", "fpsXStart", 0.025f, 0.02f),
        new("X End", "fpsXEnd", 0.98f, 0.98f),
        new("Y Start", "fpsYStart", 0.01f, 0.86f),
        new("Y End", "fpsYEnd", 0.12f, 0.95f),
    ];
}
