using Engine.Picture;

namespace Sunmerra.Emergencies;

/// <summary>Sinks the cabin into a throbbing emergency light, and brings the flight's own light back.</summary>
public sealed class AlarmLights : Component
{
    /// <summary>The cabin's light.</summary>
    [Authored] Lighting lighting = null!;

    /// <summary>The light at the height of an alarm.</summary>
    [Authored] Mood alarm = null!;

    /// <summary>Seconds from one to the other.</summary>
    [Authored(Min = 0.01f)] float fadeSeconds = 0.8f;

    /// <summary>Throbs a second; slow, so that it troubles nobody's eyes.</summary>
    [Authored(Min = 0, Max = 2)] float throbRate = 0.8f;

    /// <summary>The share of its lamps' light that each throb takes away.</summary>
    [Authored(Min = 0, Max = 1)] float throbDepth = 0.3f;

    readonly Mood shown = new();
    Mood? usual;
    float share;
    int alarms;

    /// <summary>Keeps the alarm on for as long as a scope lasts.</summary>
    public static void Raise(Scope scope)
    {
        if (World.First<AlarmLights>() is not { } lights) return;
        lights.alarms++;
        scope.Add(() => lights.alarms--);
    }

    protected override void Step()
    {
        if (alarms == 0 && share == 0) return;

        // Whoever changes the light meanwhile decides what it returns to.
        if (lighting.Mood != shown) usual = lighting.Mood;
        if (usual is null) return;
        float before = share;
        share = Maths.MoveTowards(share, alarms > 0 ? 1 : 0, Clock.Delta / fadeSeconds);
        if (share != before) shown.Ambience = Blend(usual.Ambience, alarm.Ambience);

        float throb = 1 - throbDepth * (1 + MathF.Sin(Clock.Time * throbRate * MathF.Tau)) / 2;
        shown.WindowLight = Blend(usual.WindowLight, Vector3.Min(usual.WindowLight, alarm.WindowLight));
        shown.WindowSun = Blend(usual.WindowSun, alarm.WindowSun);
        shown.WindowSunDirection = usual.WindowSunDirection;
        shown.CeilingLight = Blend(usual.CeilingLight, alarm.CeilingLight * throb);
        shown.Glow = Blend(usual.Glow, alarm.Glow * throb);
        (shown.Glare, shown.SunOnWalls) = (usual.Glare, usual.SunOnWalls);
        lighting.Mood = share > 0 ? shown : usual;
    }

    Vector3 Blend(Vector3 calm, Vector3 red) => Vector3.Lerp(calm, red, share);

    Ambience Blend(Ambience calm, Ambience red) => calm with
    {
        Sun = Blend(calm.Sun, Vector3.Min(calm.Sun, red.Sun)),
        SoftSun = Blend(calm.SoftSun, Vector3.Min(calm.SoftSun, red.SoftSun)),
        SunSide = Blend(calm.SunSide, red.SunSide),
        SideWindows = Blend(calm.SideWindows, Vector3.Min(calm.SideWindows, red.SideWindows)),
        FloorShade = Maths.Lerp(calm.FloorShade, red.FloorShade, share),
        Rim = Blend(calm.Rim, red.Rim),
        Above = Blend(calm.Above, red.Above),
        Below = Blend(calm.Below, red.Below),
        Sides = Blend(calm.Sides, red.Sides),
        Front = Blend(calm.Front, red.Front),
        Back = Blend(calm.Back, red.Back),
    };
}
