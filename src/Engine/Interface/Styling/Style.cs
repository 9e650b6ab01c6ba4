namespace Engine.Interface;

/// <summary>What an element's classes and declarations add up to. <c>docs/interface.md</c> lists the keys.</summary>
public record struct Style()
{
    public Length Width, Height;
    public Vector2 MinSize;
    public Vector2 MaxSize = new(float.PositiveInfinity);

    public bool IsAnchored;
    public Vector2 AnchorMin = new(0.5f), AnchorMax = new(0.5f), Pivot = new(0.5f);
    public Vector2 Position;
    public Edges Inset;

    public Flow Flow;
    public int Columns = 1;
    public Vector2 Gap;
    public Edges Padding;
    public Alignment Align, Justify;
    public Alignment? Self;
    public float Grow;

    public Gradient Fill, Accent;
    public float Radius;
    public Band Border, Ring, Lip;
    public Shadow Shadow;
    public float Opacity = 1;
    public bool Clips, IsTouchable;

    /// <summary>How far the face sinks towards its lip; negative lifts it.</summary>
    public float Sink;

    /// <summary>A colour mixed into the face by its own opacity.</summary>
    public Color Shade = Color.Clear;

    public Color Color = Color.White;
    public Band Outline;
    public FontWeight Font = FontWeight.Bold;
    public float TextSize = 21, Leading = 1.25f;
    public Alignment TextAlign;
    public Alignment TextPlace = Alignment.Center;
    public bool Wraps = true, Shrinks, IsCapitals, IsTitle, IsIconLast;
    public float IconShare = 1;

    /// <summary>
    /// The colour of the keyboard's ring; passes down, so a surface sets it once for all its controls.
    /// </summary>
    public Color FocusColor = Color.White;

    /// <summary>Only what layout depends on: two styles that agree in this differ in their paint alone.</summary>
    internal readonly Style Measures() => this with
    {
        Position = default,
        Fill = default,
        Accent = default,
        Border = default,
        Ring = default,
        Lip = default,
        Shadow = default,
        Opacity = 0,
        Sink = 0,
        Shade = default,
        Color = default,
        Outline = default,
    };

    /// <summary>The style that a child starts from.</summary>
    internal readonly Style Inherited() =>
        new() { Color = Color, Font = Font, TextSize = TextSize, Leading = Leading, FocusColor = FocusColor };
}
