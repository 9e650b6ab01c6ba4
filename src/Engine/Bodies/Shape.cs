namespace Engine.Bodies;

/// <summary>A volume that casts, overlaps and movers can meet while it is enabled. Its layer is its object's.</summary>
public abstract class Shape : Component
{
    Vector3 center;
    Convex convex;
    bool isStale = true;
    TriggerVisitors? visitors;

    /// <summary>The middle of the shape in its object's space.</summary>
    [Authored]
    public Vector3 Center
    {
        get => center;
        set => Change(ref center, value);
    }

    /// <summary>A trigger stops nothing; it only notices.</summary>
    [Authored] public bool IsTrigger { get; set; }

    /// <summary>Whether queries pass it over for the moment, although it stays enabled and on its layer.</summary>
    public bool IsMasked { get; set; }

    /// <summary>The upright box around the shape, in the world.</summary>
    public Bounds Bounds => Convex.Bounds;

    /// <summary>Raised once when another shape comes into this trigger.</summary>
    public event Action<Shape> Entered
    {
        add => Visitors.Entered += value;
        remove => Visitors.Entered -= value;
    }

    /// <summary>Raised on every later frame for each shape that is still inside.</summary>
    public event Action<Shape> Stayed
    {
        add => Visitors.Stayed += value;
        remove => Visitors.Stayed -= value;
    }

    /// <summary>Raised when a shape has left this trigger, was switched off or is gone.</summary>
    public event Action<Shape> Exited
    {
        add => Visitors.Exited += value;
        remove => Visitors.Exited -= value;
    }

    /// <summary>Its place in the index, or -1 while it is switched off.</summary>
    internal int Slot { get; set; } = -1;

    internal ref readonly Convex Convex
    {
        get
        {
            if (isStale) convex = InWorld(Object.Matrix);
            isStale = false;
            return ref convex;
        }
    }

    TriggerVisitors Visitors => visitors ??= World.Local<TriggerSystem>().Watch(this);

    protected override void OnCreate()
    {
        Object.PoseLost += MarkStale;
        WhileAlive.Add(() => Object.PoseLost -= MarkStale);
    }

    protected override void OnEnable() => World.Local<ShapeIndex>().Add(this);

    protected override void OnDisable() => World.Local<ShapeIndex>().Remove(this);

    internal void MarkStale()
    {
        isStale = true;
        if (Slot >= 0) World.Local<ShapeIndex>().MarkStale(this);
    }

    private protected abstract Convex InWorld(in Matrix4x4 pose);

    private protected void Change<T>(ref T measure, T value)
    {
        measure = value;
        MarkStale();
    }
}
