namespace Sunmerra.Passengers;

/// <summary>A straight line of passengers at the spawn point.</summary>
[Authored]
public sealed class BoardingLine
{
    /// <summary>When off, all start on the spawn point itself.</summary>
    public bool UseLineFormation { get; set; } = true;

    /// <summary>Metres between two passengers.</summary>
    public float LineSpacing { get; set; } = 1;

    /// <summary>The direction in which the line grows.</summary>
    public Vector3 LineDirection { get; set; } = -Vector3.UnitX;

    /// <summary>The spawn point is the middle of the line, not its head.</summary>
    public bool CenterLine { get; set; } = true;

    /// <summary>Where one of so many passengers stands.</summary>
    public Vector3 PlaceOf(int index, int count, Vector3 spawnPoint)
    {
        if (!UseLineFormation || LineDirection.Length() <= 1e-5f)
            return spawnPoint;
        var places = CenterLine ? index - (count - 1) / 2f : index;
        return spawnPoint + Vector3.Normalize(LineDirection) * LineSpacing * places;
    }
}
