using Engine.Picture;

namespace Engine.Interface;

/// <summary>A ball, such as a head, that what is laid over the picture had better not cover.</summary>
public sealed class KeptInSight : Component
{
    /// <summary>Metres by which one must be nearer than something to be in front of it.</summary>
    const float Ahead = 0.2f;

    /// <summary>By how much of its size one that hides something seems larger, so that no swaying makes that flicker.</summary>
    const float Sway = 0.2f;

    /// <summary>Its middle, from its object.</summary>
    [Authored] Vector3 center;

    /// <summary>Its radius, in metres.</summary>
    [Authored(Min = 0)] float radius = 0.08f;

    /// <summary>Metres from the camera beyond which it is too small to matter.</summary>
    [Authored(Min = 0)] float reach = 4;

    /// <summary>Whether these pixels would cover one of them.</summary>
    /// <param name="area">The pixels.</param>
    /// <param name="depth">Metres ahead of the camera from which only those that are nearer count.</param>
    public static bool IsUnder(Rect area, float depth = float.MaxValue)
    {
        if (Camera.Main is not { View: var view }) return false;
        foreach (var ball in Roster<KeptInSight>.Members)
            if (ball.AreaIn(view, depth - Ahead)?.Overlaps(area) == true) return true;
        return false;
    }

    /// <summary>Whether one of them hides a place that is further off, such as another face.</summary>
    /// <param name="place">A place in the world.</param>
    /// <param name="wasHidden">Whether one did a frame ago.</param>
    public static bool Hides(Vector3 place, bool wasHidden)
    {
        if (Camera.Main is not { View: var view }) return false;
        var seen = view.ToScreen(place, Screens.Size);
        foreach (var ball in Roster<KeptInSight>.Members)
            if (ball.AreaIn(view, seen.Z - Ahead) is { } area
                && area.Grown(wasHidden ? Sway * area.Size.X : 0).Contains(new(seen.X, seen.Y))) return true;
        return false;
    }

    protected override void OnEnable() => Roster<KeptInSight>.Join(this, WhileEnabled);

    internal Rect? AreaIn(in Viewpoint view, float depth = float.MaxValue)
    {
        var seen = view.ToScreen(Object.ToWorld(center), Screens.Size);
        if (seen.Z < view.NearClip + radius || seen.Z > MathF.Min(reach, depth)) return null;
        return Rect.Around(new(seen.X, seen.Y), new(radius * Screens.Size.Y / view.Spread / seen.Z));
    }
}
