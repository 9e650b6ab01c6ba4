namespace Engine.Interface;

/// <summary>
/// One moment of a press, in pixels of the window. At its end, <c>IsClick</c> says that it ended where it may count.
/// </summary>
public readonly record struct Press(Vector2 Position, Vector2 Start, Vector2 Delta, bool IsClick = false);

public partial class Element
{
    /// <summary>A press began on this element, or on one inside it that has no use for presses.</summary>
    public event Action<Press>? Pressed;

    /// <summary>The press that it holds has moved.</summary>
    public event Action<Press>? Dragged;

    /// <summary>The press that it held has ended, or was handed on.</summary>
    public event Action<Press>? Released;

    /// <summary>The wheel turned over it, by so many notches away from the player.</summary>
    public event Action<float>? Scrolled;

    /// <summary>Answers for a pixel whether the element is there; where it says no, presses fall through.</summary>
    public Func<Vector2, bool>? PointFilter { get; set; }

    /// <summary>Whether it is active and its groups leave anything of it to see.</summary>
    public bool IsShown => Object.IsActive && GroupState.Of(Object).Alpha > 0;

    protected internal virtual bool TakesPresses => Pressed is not null || Dragged is not null || Released is not null;

    protected internal virtual void OnPress(Press press) => Pressed?.Invoke(press);

    protected internal virtual void OnDrag(Press press) => Dragged?.Invoke(press);

    protected internal virtual void OnRelease(Press press) => Released?.Invoke(press);

    /// <summary>Answers whether it made use of the wheel; otherwise its parent is asked.</summary>
    protected internal virtual bool OnScroll(float notches)
    {
        Scrolled?.Invoke(notches);
        return Scrolled is not null;
    }

    /// <summary>Adds the touchable elements at a point, topmost first.</summary>
    internal void Cast(Vector2 point, Vector2 pixel, GroupState groups, List<Element> hits)
    {
        if (Style.Clips && !Area.Contains(point))
            return;
        for (int i = children.Count - 1; i >= 0; i--)
        {
            var child = children[i];
            if (child.IsShownAndEnabled && Matrix3x2.Invert(child.LocalMatrix, out var inverse))
                child.Cast(Vector2.Transform(point - ContentShift, inverse), pixel, groups.Within(child.Object), hits);
        }

        var touchArea = Area with { Size = Box.Size + new Vector2(0, Style.Lip.Width) };
        if (Style.IsTouchable && groups.BlocksInput && touchArea.Contains(point) && PointFilter?.Invoke(pixel) != false)
            hits.Add(this);
    }
}
