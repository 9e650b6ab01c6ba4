using Engine.Picture;

namespace Engine.Interface;

/// <summary>A ball, such as a head, that a floating sign would rather not cover.</summary>
public sealed class KeptInSight : Component
{
    /// <summary>Its middle, from its object.</summary>
    [Authored] Vector3 center;

    /// <summary>Its radius, in metres.</summary>
    [Authored(Min = 0)] float radius = 0.08f;

    /// <summary>Metres from the camera beyond which it is too small to matter.</summary>
    [Authored(Min = 0)] float reach = 4;

    /// <summary>Whether these pixels would cover one of them.</summary>
    public static bool IsUnder(Rect area)
    {
        if (Camera.Main is not { View: var view }) return false;
        foreach (var ball in Roster<KeptInSight>.Members)
            if (ball.AreaIn(view)?.Overlaps(area) == true) return true;
        return false;
    }

    /// <inheritdoc/>
    protected override void OnEnable() => Roster<KeptInSight>.Join(this, WhileEnabled);

    internal Rect? AreaIn(in Viewpoint view)
    {
        var seen = view.ToScreen(Object.ToWorld(center), Screens.Size);
        if (seen.Z < view.NearClip + radius || seen.Z > reach) return null;
        return Rect.Around(new(seen.X, seen.Y), new(radius * Screens.Size.Y / view.Spread / seen.Z));
    }
}
