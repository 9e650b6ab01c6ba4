namespace Engine.Interface;

/// <summary>The root of a screen. It covers the window, wherever its object stands in the tree.</summary>
public class Canvas : Element
{
    /// <summary>The units that fit every window; the longer side gets more.</summary>
    public static readonly Vector2 ReferenceSize = new(1600, 900);

    bool isLayingOut;

    /// <summary>Higher lies on top; among equals, the one enabled last.</summary>
    [Authored] public int Order { get; set; }

    /// <summary>How often something in it had to be laid out.</summary>
    public int LayoutCount { get; private set; }

    /// <summary>Pixels to the unit.</summary>
    public virtual float Density => ScreenDensity;

    /// <summary>Pixels to the unit of every canvas that covers the window.</summary>
    public static float ScreenDensity => Math.Min(Screens.Size.X / ReferenceSize.X, Screens.Size.Y / ReferenceSize.Y);

    protected override string BaseStyle => "canvas";

    private protected virtual Vector2 Extent => Screens.Size / Density;

    protected override void OnEnable() => World.Local<InterfaceSystem>().Add(this, WhileEnabled);

    internal virtual Vector2 PixelOf(Vector2 point) => point * Density;

    /// <summary>The point under a pixel; none where the pixel misses the canvas's plane.</summary>
    internal virtual Vector2? PointAt(Vector2 pixel) => pixel / Density;

    /// <summary>While set, it is taken to be laid out, and nothing in it is checked for changes.</summary>
    internal bool HoldsLayout { get; set; }

    internal void LayOut()
    {
        if (isLayingOut || HoldsLayout)
            return;
        isLayingOut = true;
        try
        {
            Synchronise();
            if (Arrange(new Rect(Vector2.Zero, Extent)))
                LayoutCount++;
        }
        finally
        {
            isLayingOut = false;
        }
    }
}
