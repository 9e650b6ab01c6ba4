using Engine.Picture;

namespace Sunmerra.Cabin;

/// <summary>
/// While the player greets, the sun shines through the long window of the boarding bridge, from the left, on whoever
/// comes to the door.
/// </summary>
public sealed class GreetingLight : Component
{
    /// <summary>The cabin's light.</summary>
    [Authored] Lighting lighting = null!;

    /// <summary>The moods with a sun that would otherwise leave the guests evenly lit.</summary>
    [Authored] List<Mood> moods = [];

    /// <summary>Towards the sun behind that window.</summary>
    [Authored] Vector3 sunDirection = new(0.5f, 0.4f, -0.77f);

    /// <summary>Multiplies its light.</summary>
    [Authored] Vector3 warmth = new(1.4f, 1.24f, 1.04f);

    /// <summary>Seconds in which the light changes, and changes back.</summary>
    [Authored(Min = 0.01f)] float fadeSeconds = 1;

    Mood? usual;
    float share;
    bool isGreeting;

    /// <summary>Keeps the sun there for as long as a scope lasts.</summary>
    public static void Raise(Scope scope)
    {
        if (World.First<GreetingLight>() is not { } light) return;
        light.isGreeting = true;
        scope.Add(() => light.isGreeting = false);
    }

    protected override void Step()
    {
        if (share == 0) usual = isGreeting ? moods.Find(mood => mood == lighting.Mood) : null;
        float before = share;
        share = Maths.MoveTowards(share, isGreeting ? 1 : 0, Clock.Delta / fadeSeconds);
        if (usual is null || share == before) return;
        lighting.Mood = share == 0 ? usual : usual.With(Turned(usual.Ambience), usual.WindowSun * (1 - share));
    }

    Ambience Turned(Ambience day) => day with
    {
        SunDirection = Vector3.Lerp(day.SunDirection, sunDirection, share),
        SoftSun = day.SoftSun * Vector3.Lerp(Vector3.One, warmth, share),
        SunSide = day.SunSide * (1 - share),
    };
}
