namespace Engine;

// The pose. World values are worked out when asked for and kept until something above changes.
public sealed partial class SceneObject
{
    Matrix4x4 matrix;
    Quaternion worldRotation;
    bool isPoseKnown;

    /// <summary>Raised when a pose that had been worked out no longer holds. Listeners only take note.</summary>
    internal event Action? PoseLost;

    public Vector3 LocalPosition
    {
        get;
        set { if (field != value) { field = value; InvalidatePose(); } }
    }

    public Quaternion LocalRotation
    {
        get;
        set { if (field != value) { field = value; InvalidatePose(); } }
    } = Quaternion.Identity;

    public Vector3 LocalScale
    {
        get;
        set { if (field != value) { field = value; InvalidatePose(); } }
    } = Vector3.One;

    /// <summary>Pitch, yaw and roll in degrees; read back between −180 and 180.</summary>
    public Vector3 LocalEuler
    {
        get => LocalRotation.ToEuler();
        set => LocalRotation = Rotations.Euler(value);
    }

    public Vector3 Position
    {
        get => Matrix.Translation;
        set => LocalPosition = Parent?.ToLocal(value) ?? value;
    }

    public Quaternion Rotation
    {
        get { WorkOutPose(); return worldRotation; }
        set => LocalRotation = Parent is { } parent
            ? Quaternion.Normalize(Quaternion.Conjugate(parent.Rotation) * value)
            : value;
    }

    /// <summary>Pitch, yaw and roll in the world, in degrees.</summary>
    public Vector3 Euler
    {
        get => Rotation.ToEuler();
        set => Rotation = Rotations.Euler(value);
    }

    /// <summary>The product of all scales above and its own; true unless a turned parent is scaled unevenly.</summary>
    public Vector3 WorldScale
    {
        get => LocalScale * (Parent?.WorldScale ?? Vector3.One);
        set
        {
            var inherited = Parent?.WorldScale ?? Vector3.One;
            if (inherited.X * inherited.Y * inherited.Z != 0) LocalScale = value / inherited;
        }
    }

    public Vector3 Forward => Rotation.Turn(Vector3.UnitZ);

    public Vector3 Right => Rotation.Turn(Vector3.UnitX);

    public Vector3 Up => Rotation.Turn(Vector3.UnitY);

    /// <summary>From the object's own space to the world.</summary>
    public ref readonly Matrix4x4 Matrix
    {
        get { WorkOutPose(); return ref matrix; }
    }

    public Vector3 ToWorld(Vector3 localPoint) => Vector3.Transform(localPoint, Matrix);

    public Vector3 ToLocal(Vector3 worldPoint) =>
        Matrix4x4.Invert(Matrix, out var inverse) ? Vector3.Transform(worldPoint, inverse) : Vector3.Zero;

    public Vector3 ToLocalDirection(Vector3 worldDirection) => Quaternion.Conjugate(Rotation).Turn(worldDirection);

    public void SetPose(Vector3 position, Quaternion rotation) => (Position, Rotation) = (position, rotation);

    void InvalidatePose()
    {
        // An unknown pose has only unknown poses below it, so the walk can stop here.
        if (!isPoseKnown) return;
        isPoseKnown = false;
        PoseLost?.Invoke();
        foreach (var child in children) child.InvalidatePose();
    }

    void WorkOutPose()
    {
        if (isPoseKnown) return;
        matrix = Matrix4x4.CreateScale(LocalScale) * Matrix4x4.CreateFromQuaternion(LocalRotation);
        matrix.Translation = LocalPosition;
        worldRotation = LocalRotation;
        if (Parent is { } parent)
        {
            matrix *= parent.Matrix;
            worldRotation = parent.worldRotation * LocalRotation;
        }
        isPoseKnown = true;
    }
}
