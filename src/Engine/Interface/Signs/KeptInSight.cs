using Engine.Figures;
using Engine.Picture;

namespace Engine.Interface;

/// <summary>
/// A ball, such as a head, that hides what is behind it. What is laid over the picture had better not cover it.
/// </summary>
public sealed class KeptInSight : Component
{
    /// <summary>Metres by which one must be nearer than something to be in front of it.</summary>
    const float Ahead = 0.2f;

    /// <summary>
    /// The share of its radius that hides what is behind it, and from which that is seen again: so no swaying makes it
    /// flicker.
    /// </summary>
    const float Hiding = 1, Clearing = 1.15f;

    /// <summary>With their hair, heads are higher than wide.</summary>
    static readonly Vector2 HeadShape = new(1.2f, 1);

    /// <summary>
    /// Metres ahead of the camera within which one hides others. From further off a sign over its hair leads there, and
    /// nobody can be served by mistake.
    /// </summary>
    const float Close = 3;

    /// <summary>Its middle, from its object.</summary>
    [Authored] Vector3 center;

    /// <summary>Its radius, in metres.</summary>
    [Authored(Min = 0)] float radius = 0.08f;

    /// <summary>Metres from the camera beyond which it is too small to matter.</summary>
    [Authored(Min = 0)] float reach = 4;

    Vector3 seen;
    float pixels;

    /// <summary>Whether a nearer one hides it.</summary>
    public bool IsHidden { get; private set; }

    /// <summary>
    /// Whether somebody's face is behind a nearer head. A sign over it would seem to be about that one, so none is shown.
    /// </summary>
    public static bool IsFaceHidden(Figure somebody) =>
        somebody.Socket(Bone.Head).GetInChildren<KeptInSight>() is { IsHidden: true };

    /// <summary>
    /// Whether somebody's face is under a nearer sign. Their own, over that one, would seem to be about a neighbour.
    /// </summary>
    public static bool IsFaceUnderSign(Figure somebody)
    {
        if (somebody.Socket(Bone.Head).GetInChildren<KeptInSight>() is not { seen: var face }) return false;
        float farthest = MathF.Min(face.Z - Ahead, Close);
        foreach (var sign in Roster<FloatingSign>.Members)
            if (sign.Depth < farthest && sign.Area is { } area && area.Contains(new(face.X, face.Y))) return true;
        return false;
    }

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

    protected override void OnEnable()
    {
        IsHidden = false;
        Roster<KeptInSight>.Join(this, WhileEnabled);
        World.Local<SignLayout>();
    }

    /// <summary>Notes where it is seen, once the camera has moved.</summary>
    internal void Project(in Viewpoint view)
    {
        seen = view.ToScreen(Object.ToWorld(center), Screens.Size);
        pixels = radius * Screens.Size.Y / 2 / view.Spread / seen.Z;
    }

    /// <summary>Looks whether a nearer one hides it, once all are projected.</summary>
    internal void Look()
    {
        float share = IsHidden ? Clearing : Hiding, farthest = MathF.Min(seen.Z - Ahead, Close);
        IsHidden = false;
        foreach (var ball in Roster<KeptInSight>.Members)
        {
            var aside = new Vector2(seen.X - ball.seen.X, seen.Y - ball.seen.Y) * HeadShape;
            IsHidden |= ball.seen.Z > ball.radius && ball.seen.Z < farthest && aside.Length() < share * ball.pixels;
        }
    }

    internal Rect? AreaIn(in Viewpoint view, float depth = float.MaxValue)
    {
        var seen = view.ToScreen(Object.ToWorld(center), Screens.Size);
        if (seen.Z < view.NearClip + radius || seen.Z > MathF.Min(reach, depth)) return null;
        return Rect.Around(new(seen.X, seen.Y), new(radius * Screens.Size.Y / view.Spread / seen.Z));
    }
}
