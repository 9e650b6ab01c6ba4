namespace Engine.Picture;

/// <summary>
/// Whatever is below its object is drawn on top of the scene, though its own parts still hide each other: what is held
/// before the eyes never sinks into a wall.
/// </summary>
public sealed class Foreground : Component
{
    protected override void OnEnable() => Roster<Foreground>.Join(this, WhileEnabled);

    /// <summary>Marks what is below it, for the filling of a list that has just begun.</summary>
    internal void Mark(DrawList list) => Mark(Object, list.Pass);

    static void Mark(SceneObject root, long pass)
    {
        foreach (var component in root.Components)
            if (component is Drawn thing) thing.InFrontIn = pass;
        foreach (var child in root.Children)
            if (child.IsActiveSelf) Mark(child, pass);
    }
}
