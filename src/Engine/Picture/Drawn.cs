namespace Engine.Picture;

/// <summary>Anything that a camera can show.</summary>
public abstract class Drawn : Component
{
    /// <summary>Its place in the stage's list, so that leaving it needs no search.</summary>
    internal int StageIndex = -1;

    /// <summary>The last filling of a list for which it lay in a shut <see cref="Compartment"/>.</summary>
    internal long ConcealedFrom;

    /// <summary>The last filling of a list for which it was found to hang on a body.</summary>
    internal long CarriedIn;

    /// <summary>The last filling of a list for which it was found below a <see cref="Foreground"/>.</summary>
    internal long InFrontIn;

    /// <summary>Whether it stands under the open sky, and takes its light from there.</summary>
    internal bool IsOutdoors { get; private set; }

    /// <summary>What holds it, in the world.</summary>
    public abstract Bounds Bounds { get; }

    /// <summary>What holds everything drawn on and below an object; no more than its position if nothing is.</summary>
    public static Bounds BoundsOf(SceneObject root)
    {
        var box = Around(root);
        return box.IsEmpty ? new Bounds(root.Position, root.Position) : box;
    }

    static Bounds Around(SceneObject root)
    {
        var box = Bounds.Empty;
        foreach (var component in root.Components)
            if (component is Drawn { Enabled: true, HasSubstance: true } drawn) box = box.With(drawn.Bounds);
        foreach (var child in root.Children)
            if (child.IsActiveSelf) box = box.With(Around(child));
        return box;
    }

    /// <summary>Whether it has a body to measure and to outline, unlike sparks or a sticker.</summary>
    internal virtual bool HasSubstance => true;

    /// <summary>All that it may come to draw, for sending it to a graphics card ahead.</summary>
    internal virtual IEnumerable<MeshPart> Parts => [];

    /// <summary>Adds what is to be seen of it.</summary>
    internal abstract void AddTo(DrawList list);

    protected override void OnEnable()
    {
        IsOutdoors = Object.GetInParents<Outdoors>() is not null;
        World.Local<Stage>().Add(this);
    }

    protected override void OnDisable() => World.Local<Stage>().Remove(this);
}

/// <summary>
/// Puts everything below its object under the open sky: sun, sky light and haze, not the room's mood.
/// </summary>
public sealed class Outdoors : Component;
