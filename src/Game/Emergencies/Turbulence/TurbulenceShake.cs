namespace Sunmerra.Emergencies;

/// <summary>Shakes its object about the pose in which it finds it. Nothing else may move that object.</summary>
public sealed class TurbulenceShake : Component
{
    /// <summary>Keeps the six axes out of step with one another.</summary>
    const float AxisOffset = 100;

    /// <summary>Seconds from one air pocket to the next, and the fall within it in metres a second squared.</summary>
    const float PocketSeconds = 1.8f, Fall = 4.5f;

    /// <summary>What each bounce leaves of the height, and the metres at which there is no next one.</summary>
    const float Bounce = 0.4f, LeastBounce = 0.01f;

    /// <summary>Degrees that it is thrown back for each metre of its way up.</summary>
    const float ThrownBack = 55;

    /// <summary>Metres that it strays.</summary>
    [Authored(Min = 0)] float intensity = 0.2f;

    /// <summary>Degrees that it turns.</summary>
    [Authored(Min = 0)] float rotationIntensity = 3;

    /// <summary>Metres that it is thrown up when the floor falls away beneath it.</summary>
    [Authored(Min = 0)] float toss;

    /// <summary>Jolts a second, roughly.</summary>
    [Authored(Min = 0)] float frequency = 12;

    /// <summary>The share of the way to the next jolt that each frame leaves out.</summary>
    [Authored] float smoothness = 0.2f;

    /// <summary>1 for each axis along which it moves.</summary>
    [Authored] Vector3 positionShake = new(1, 0, 1);

    /// <summary>1 for each axis about which it turns.</summary>
    [Authored] Vector3 rotationShake = new(0, 1, 0);

    /// <summary>Otherwise two sines, which repeat.</summary>
    [Authored] bool usePerlinNoise = true;

    (Vector3 Position, Quaternion Rotation) rest;
    Routine? shaking;

    public bool IsShaking => shaking is not null;

    /// <param name="throughPockets">Whether the floor also falls away, again and again.</param>
    public void StartShake(bool throughPockets = false)
    {
        StopShake();
        if (!IsActive) return;
        rest = (Object.LocalPosition, Object.LocalRotation);
        shaking = Run(Shake(seed: Chance.Range(0f, 1000f), throughPockets ? toss : 0));
    }

    /// <summary>Puts it back exactly where it was.</summary>
    public void StopShake()
    {
        if (shaking is null) return;
        shaking.Stop();
        shaking = null;
        (Object.LocalPosition, Object.LocalRotation) = rest;
    }

    protected override void OnDisable() => StopShake();

    /// <summary>How high something is by now that was thrown so high at first, and bounces.</summary>
    static float HeightAfter(float seconds, float top)
    {
        for (; top > LeastBounce; top *= Bounce)
        {
            float inTheAir = 2 * MathF.Sqrt(2 * top / Fall), share = seconds / inTheAir;
            if (share < 1) return 4 * top * share * (1 - share);
            seconds -= inTheAir;
        }
        return 0;
    }

    IEnumerator<Wait> Shake(float seed, float tossed)
    {
        var (shift, turn, share) = (Vector3.Zero, Vector3.Zero, Maths.Clamp01(1 - smoothness));
        for (float elapsed = Clock.Delta; ; elapsed += Clock.Delta)
        {
            shift = Vector3.Lerp(shift, Jolt(elapsed, seed, firstAxis: 0) * positionShake * intensity, share);
            turn = Vector3.Lerp(turn, Jolt(elapsed, seed, firstAxis: 3) * rotationShake * rotationIntensity, share);
            var thrown = Vector3.UnitY * HeightAfter(elapsed % PocketSeconds, tossed);
            var angles = turn with { X = turn.X - thrown.Y * ThrownBack };
            (Object.LocalPosition, Object.LocalRotation) =
                (rest.Position + shift + thrown, rest.Rotation * Rotations.Euler(angles));
            yield return Wait.NextFrame();
        }
    }

    Vector3 Jolt(float elapsed, float seed, int firstAxis)
    {
        float time = frequency * elapsed;
        return new(Along(firstAxis), Along(firstAxis + 1), Along(firstAxis + 2));

        float Along(int axis) => usePerlinNoise
            ? Noise.Perlin(time + seed + axis * AxisOffset)
            : (MathF.Sin(2 * seed + 1.3f * time + axis * AxisOffset) + MathF.Sin(time + seed + axis * AxisOffset)) / 2;
    }
}
