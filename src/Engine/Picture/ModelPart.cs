namespace Engine.Picture;

/// <summary>A lid, door or drawer of a model, with the way that its file gives it.</summary>
public sealed class ModelPart : Component
{
    [Cloned] internal ModelNode Node { get; set; } = null!;

    /// <summary>Whether the lighter model lacks it, and it is always drawn on top of that.</summary>
    [Cloned] internal bool IsSlight { get; set; }

    /// <summary>What it turns about, in its parent's space.</summary>
    public Vector3 TurnAxis => Node.Travel!.TurnAxis;

    /// <summary>How far it turns from rest to its end.</summary>
    public float TurnDegrees => Node.Travel!.TurnDegrees;

    /// <summary>How far it slides from rest to its end, in metres.</summary>
    public Vector3 Slide => Node.Travel!.Slide;

    /// <summary>Whether it is where its file has it, or not shown at all.</summary>
    public bool IsAtRest => !Object.IsActive
        || (Vector3.DistanceSquared(Object.LocalPosition, Node.Position) < 1e-6f
            && MathF.Abs(Quaternion.Dot(Object.LocalRotation, Node.Rotation)) > 0.99999f);

    /// <summary>Where on its way it was last put.</summary>
    public float Share { get; private set; }

    /// <summary>Moves it along its way over time.</summary>
    public Tween TweenTo(float share, float seconds) => Tween.To(this, () => Share, MoveTo, share, seconds, float.Lerp);

    /// <summary>Puts it somewhere on its way: 0 at rest, 1 at the end.</summary>
    public void MoveTo(float share)
    {
        Share = share;
        var turn = Quaternion.CreateFromAxisAngle(TurnAxis, float.DegreesToRadians(TurnDegrees * share));
        Object.LocalPosition = Node.Position + Slide * share;
        Object.LocalRotation = turn * Node.Rotation;
    }
}
