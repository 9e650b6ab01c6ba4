namespace Sunmerra.Cabin;

/// <summary>How the seats of a column face.</summary>
public enum SeatLayoutMode
{
    SameDirection,
    FacingPairs,
}

/// <summary>A line of seats along the cabin.</summary>
[Authored]
public sealed class SeatColumn
{
    /// <summary>Its name in the seats' names.</summary>
    public string Label { get; init; } = "Left";

    /// <summary>The pose of its first seat, and the parent of all.</summary>
    public SceneObject? FirstPoint { get; init; }

    /// <summary>Places, where all face one way.</summary>
    public int SeatCount { get; init; } = 8;

    /// <summary>The rows left empty.</summary>
    public List<int> GapRows { get; init; } = [];

    /// <summary>The rows whose seat is filled on every flight.</summary>
    public List<int> MandatoryRows { get; init; } = [];

    /// <summary>Pairs, where seats face each other.</summary>
    public int PairCount { get; init; } = 4;

    /// <summary>The pairs left empty.</summary>
    public List<int> GapPairs { get; init; } = [];

    /// <summary>The aisle that serves it.</summary>
    public CabinAisle? ServingAisle { get; init; }
}
