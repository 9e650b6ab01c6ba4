namespace Engine.Figures;

/// <summary>
/// The level underside of something that hangs low, such as lockers: whoever stands under it stoops as far as it takes.
/// It is read when it is enabled and does not follow its object afterwards.
/// </summary>
public sealed class Overhang : Component
{
    /// <summary>Metres along the world's x and z, centred on the object.</summary>
    [Authored] Vector2 size = Vector2.One;

    protected override void OnEnable()
    {
        var half = new Vector3(size.X, 0, size.Y) / 2;
        World.Local<Overhangs>().Add((Object.Position - half, Object.Position + half), WhileEnabled);
    }
}

/// <summary>All overhangs of the loaded scenes.</summary>
sealed class Overhangs
{
    /// <summary>Metres that are free above it for each metre that somebody is still away, so that they bow in time.</summary>
    const float Rise = 1;

    readonly List<(Vector3 Least, Vector3 Most)> all = [];

    public void Add((Vector3 Least, Vector3 Most) overhang, Scope scope)
    {
        all.Add(overhang);
        scope.Add(() => all.Remove(overhang));
    }

    /// <summary>Metres by which a place is too high to be free.</summary>
    public float Excess(Vector3 place)
    {
        var excess = float.NegativeInfinity;
        foreach (var (least, most) in all)
        {
            var nearest = Vector3.Clamp(place, least, most);
            excess = MathF.Max(excess, place.Y - nearest.Y - Rise * Ground.Distance(place, nearest));
        }
        return excess;
    }
}
