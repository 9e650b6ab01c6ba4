using Engine.Picture;

namespace Sunmerra.SafetyBriefing;

/// <summary>A strap or tube that swings between two things. Its flat side faces its object's forward.</summary>
[Order(10)] // After the timeline has put the ends in their places.
public sealed class Cord : Component
{
    const float Gravity = 9.8f, Drag = 3.5f, LongestStep = 1 / 40f, LongestFrame = 0.2f;
    const int Tightenings = 12, SettlingSteps = 40;

    /// <summary>Its ends.</summary>
    [Authored] SceneObject from = null!, to = null!;

    /// <summary>Metres; it stretches when its ends are further apart.</summary>
    [Authored(Min = 0.01)] float length = 0.5f;

    /// <summary>The more, the rounder it hangs.</summary>
    [Authored(Min = 1)] int links = 12;

    /// <summary>Width and thickness.</summary>
    [Authored] Vector2 girth = new(0.01f);

    /// <summary>What it is made of.</summary>
    [Authored] Color color = Color.White;

    Primitive[] pieces = [];
    Vector3[] points = [], speeds = [], before = [];
    bool isSettled;

    protected override void OnCreate()
    {
        (points, speeds, before) = (new Vector3[links + 1], new Vector3[links + 1], new Vector3[links + 1]);
        pieces = [.. Enumerable.Range(0, links).Select(_ => new SceneObject("Link", Object).Add<Primitive>())];
        foreach (var piece in pieces) (piece.Kind, piece.Tint, piece.CastsShadow) = (Primitive.Form.Box, color, false);
    }

    protected override void OnEnable() => isSettled = false;

    protected override void LateStep()
    {
        if (!isSettled) Settle();
        // It comes to rest even while the scene waits for the player, or it would hang crumpled all that time.
        float seconds = MathF.Min(Clock.UnscaledDelta, LongestFrame);
        int steps = (int)MathF.Ceiling(seconds / LongestStep);
        for (int left = steps; left > 0; left--) Swing(seconds / steps, ofEndsWay: 1f / left);
        for (var i = 0; i < links; i++)
        {
            var way = points[i + 1] - points[i];
            pieces[i].Object.SetPose(points[i] + way / 2, Rotations.Look(way, Object.Forward));
            // A little too long, so that no gap opens on the outside of a bend.
            pieces[i].Size = new(girth, way.Length() + girth.X / 3);
        }
    }

    void Settle()
    {
        isSettled = true;
        for (var i = 0; i <= links; i++)
            (points[i], speeds[i]) = (Vector3.Lerp(from.Position, to.Position, (float)i / links), Vector3.Zero);
        for (var step = 0; step < SettlingSteps; step++) Swing(LongestStep);
    }

    /// <summary>
    /// The ends move a part of what is left of their way, the points fall and the links pull them back. How far each has
    /// come is its new speed.
    /// </summary>
    void Swing(float seconds, float ofEndsWay = 1)
    {
        var start = Vector3.Lerp(points[0], from.Position, ofEndsWay);
        var end = Vector3.Lerp(points[links], to.Position, ofEndsWay);
        points.CopyTo(before, 0);
        for (var i = 1; i < links; i++)
            points[i] += (speeds[i] * (1 - Drag * seconds) - Vector3.UnitY * Gravity * seconds) * seconds;
        for (var round = 0; round < Tightenings; round++)
        {
            (points[0], points[links]) = (start, end);
            for (var i = 0; i < links; i++)
            {
                var way = points[i + 1] - points[i];
                var excess = (way - way.Normalized() * length / links) / 2;
                (points[i], points[i + 1]) = (points[i] + excess, points[i + 1] - excess);
            }
        }
        (points[0], points[links]) = (start, end);
        for (var i = 1; i < links; i++) speeds[i] = (points[i] - before[i]) / seconds;
    }
}
