namespace Engine.Ways;

/// <summary>
/// A rectangle of flat floor on which the middle of a walker may be. Areas that touch or overlap are connected.
/// The rectangle is read when the area is enabled; it does not follow its object afterwards.
/// </summary>
public sealed class WalkArea : Component
{
    /// <summary>Metres along the object's x and z, centred on it.</summary>
    [Authored] Vector2 size = Vector2.One;

    /// <summary>Share of their speed that walkers keep here. Where areas overlap, the highest counts.</summary>
    [Authored(Min = 0.05, Max = 1)] float pace = 1;

    /// <summary>Too narrow to turn in: walkers face the area's forward direction and move sideways.</summary>
    [Authored] bool sideways;

    protected override void OnEnable()
    {
        var patch = new FloorPatch(Object.Position, Object.Forward, size, pace, sideways);
        var map = WayMap.Current;
        map.Add(patch);
        WhileEnabled.Add(() => map.Remove(patch));
    }
}
