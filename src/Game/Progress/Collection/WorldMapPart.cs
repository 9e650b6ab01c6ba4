namespace Sunmerra.Progress;

/// <summary>The two chapters of the collection of cities. Saves hold the numbers.</summary>
public enum WorldMapPart
{
    Part1 = 0,
    Part2 = 1,
}
