using Engine.Picture;

namespace Sunmerra.Cabin;

/// <summary>
/// Lies where a phone's cord leaves the wall, on the cord as it hangs at rest. While the handset is off its holder, the
/// cord reaches to it instead.
/// </summary>
[Order(200)]
public sealed class PhoneCord : Component
{
    /// <summary>Rings of the coil, thick and thin by turns.</summary>
    const int Rings = 60;

    const float ThinShare = 0.88f;

    /// <summary>Metres to which it stretches. Whoever goes further has none.</summary>
    const float MostLength = 1.3f;

    /// <summary>Metres that it sags when the handset is near, and metres from which the handset counts as lifted.</summary>
    const float MostSag = 0.25f, Lifted = 0.01f;

    /// <summary>Where it enters the handset.</summary>
    static readonly Vector3 LowerEnd = new(0, -0.105f, 0);

    [Authored] SceneObject handset = null!;

    /// <summary>One ring: a metre high, about its middle.</summary>
    [Authored] Template ring = null!;

    [Child(".")] MeshRenderer hanging = null!;

    readonly List<SceneObject> rings = [];
    Vector3 rest;

    protected override void OnCreate() => rest = Object.ToLocal(handset.Position);

    protected override void LateStep()
    {
        var end = handset.ToWorld(LowerEnd);
        bool reaches = Vector3.Distance(Object.ToLocal(handset.Position), rest) > Lifted
            && Vector3.Distance(end, Object.Position) < MostLength;
        if (reaches) Reach(end);
        if (reaches != hanging.Enabled) return;
        hanging.Enabled = !reaches;
        foreach (var part in rings) part.SetActive(reaches);
    }

    void Reach(Vector3 end)
    {
        while (rings.Count < Rings) rings.Add(ring.Spawn(Object));
        var start = Object.Position;
        float sag = MostSag * (1 - Vector3.Distance(start, end) / MostLength);
        var from = start;
        for (int index = 0; index < Rings; index++)
        {
            float share = (index + 1f) / Rings;
            var to = Vector3.Lerp(start, end, share) - Vector3.UnitY * sag * 4 * share * (1 - share);
            float thickness = index % 2 == 0 ? 1 : ThinShare;
            rings[index].SetPose((from + to) / 2, Rotations.FromTo(Vector3.UnitY, to - from));
            rings[index].LocalScale = new(thickness, Vector3.Distance(from, to), thickness);
            from = to;
        }
    }
}
