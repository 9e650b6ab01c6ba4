namespace Engine;

/// <summary>An authored object to make copies of.</summary>
public sealed class Template
{
    internal Template(string name, SceneObject root) => (Name, Root) = (name, root);

    public string Name { get; }

    /// <summary>The original, which is never active. Read it; don't change it.</summary>
    public SceneObject Root { get; }

    /// <inheritdoc cref="SceneObject.Clone"/>
    public SceneObject Spawn(SceneObject? parent = null, Action<SceneObject>? setUp = null) =>
        Root.Clone(parent, setUp);

    /// <summary>Makes a copy and returns a component of its top object.</summary>
    public T Spawn<T>(SceneObject? parent = null) where T : class => Spawn(parent).Require<T>();

    /// <summary>Makes a copy that has a pose in the world before its components are created.</summary>
    public SceneObject Spawn(Vector3 position, Quaternion rotation, SceneObject? parent = null) => Spawn(parent, copy =>
    {
        copy.LocalPosition = parent?.ToLocal(position) ?? position;
        copy.LocalRotation = Quaternion.Conjugate(parent?.Rotation ?? Quaternion.Identity) * rotation;
    });

    public override string ToString() => Name;
}
