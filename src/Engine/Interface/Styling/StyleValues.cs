namespace Engine.Interface;

/// <summary>How an element arranges the children that have no anchor.</summary>
public enum Flow { None, Row, Column, Grid }

/// <summary>Where something sits in more room than it needs.</summary>
public enum Alignment { Start, Center, End, Stretch, Between }

/// <summary>What a control is doing; classes can hold for one state only.</summary>
[Flags]
public enum ControlState { None = 0, On = 1, Hover = 2, Focus = 4, Pressed = 8, Disabled = 16 }

/// <summary>A width or height: units, a share of the parent, or by default not given at all.</summary>
public readonly record struct Length(float Amount, bool IsShare = false, bool IsGiven = true)
{
    /// <summary>In units, or none where the content decides.</summary>
    public float? Within(float room) =>
        !IsGiven ? null : !IsShare ? Amount : float.IsFinite(room) ? Amount * room : null;
}

/// <summary>A distance for each side of a rectangle.</summary>
public readonly record struct Edges(float Left, float Top, float Right, float Bottom)
{
    public Vector2 Start => new(Left, Top);
    public Vector2 Total => new(Left + Right, Top + Bottom);
}

/// <summary>Two colours from top to bottom; one colour converts to a flat one.</summary>
public readonly record struct Gradient(Color Top, Color Bottom)
{
    public bool IsVisible => Top.A > 0 || Bottom.A > 0;

    public static implicit operator Gradient(Color color) => new(color, color);

    /// <summary>With the colour mixed in by its opacity, keeping the gradient's own opacity.</summary>
    public Gradient Shaded(Color shade) =>
        new(Color.Lerp(Top, shade with { A = Top.A }, shade.A),
            Color.Lerp(Bottom, shade with { A = Bottom.A }, shade.A));
}

/// <summary>A strip of colour along a box: its border, ring or lip.</summary>
public readonly record struct Band(float Width, Color Color);

/// <summary>The soft shadow below a floating box.</summary>
public readonly record struct Shadow(float Drop, float Blur, Color Color);
