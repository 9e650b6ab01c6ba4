namespace Engine.Interface;

/// <summary>A window onto children that flow further than it is long. Wheel, dragging and its bar move them.</summary>
public class ScrollView : Element
{
    const float UnitsPerNotch = 96, GlideRate = 18, PageShare = 0.8f;
    const float BarWidth = 8, BarReach = 24, ShortestThumb = 64;

    /// <summary>Whether it scrolls sideways.</summary>
    [Authored] bool horizontal;

    float offset, goal, contentLength;
    bool dragsThumb;

    /// <summary>How far it is scrolled, in units.</summary>
    public float Offset
    {
        get => offset;
        set
        {
            LayOutNow();
            offset = goal = Math.Clamp(value, 0, Range);
        }
    }

    /// <summary>1 at the top (or left), 0 at the end.</summary>
    public float ScrollPosition
    {
        get => Range > 0 ? 1 - offset / Range : 1;
        set
        {
            LayOutNow();
            Offset = (1 - value) * Range;
        }
    }

    /// <summary>Whether it stays put, however long its content.</summary>
    public bool IsFixed { get; set; }

    /// <summary>How far it can be scrolled, in units.</summary>
    public float Range => IsFixed || Surplus < 1 ? 0 : Surplus;

    internal int Axis => horizontal ? 0 : 1;

    protected override string BaseStyle => horizontal ? "scroll-sideways" : "scroll";

    protected internal override bool TakesPresses => true;

    private protected override Vector2 ContentShift => horizontal ? new(-offset, 0) : new(0, -offset);

    float Surplus => contentLength + Style.Padding.Total[Axis] - Box.Size[Axis];

    Rect Track => horizontal
        ? new Rect(BarWidth, Box.Size.Y - BarWidth, Box.Size.X - 2 * BarWidth, BarWidth)
        : new Rect(Box.Size.X - BarWidth, BarWidth, BarWidth, Box.Size.Y - 2 * BarWidth);

    float ThumbLength => Math.Max(ShortestThumb, Track.Size[Axis] * Box.Size[Axis] / (Box.Size[Axis] + Range));

    /// <summary>Scrolls just far enough to show an element that lies in it.</summary>
    public void Reveal(Element element)
    {
        var shown = element.ScreenRect;
        float before = ToLocal(shown.Min)[Axis] - BarReach;
        float beyond = ToLocal(shown.Max)[Axis] + BarReach - Box.Size[Axis];
        Offset += before < 0 ? before : Math.Max(0, Math.Min(before, beyond));
    }

    /// <summary>Glides on by most of its own length; back for a negative number.</summary>
    internal void Page(int pages) => goal = Math.Clamp(goal + pages * PageShare * Box.Size[Axis], 0, Range);

    protected override void Step()
    {
        if (offset != goal)
            offset = Math.Abs(goal - offset) < 0.5f
                ? goal
                : float.Lerp(offset, goal, Maths.Approach(GlideRate, Clock.UnscaledDelta));
    }

    /// <summary>It takes the room it is given; only with a largest size does it shrink to its content.</summary>
    protected override Vector2? MeasureContent(float width) =>
        float.IsFinite(Style.MaxSize[Axis]) ? base.MeasureContent(width) : null;

    private protected override void ArrangeFlow(Rect area)
    {
        contentLength = ArrangeContent(area);
        goal = Math.Min(goal, Range);
        offset = Math.Min(offset, Range);
    }

    /// <summary>Places the content and answers how long it is.</summary>
    private protected virtual float ArrangeContent(Rect area)
    {
        var size = area.Size;
        float length = FlowLayout.Measure(this, horizontal ? float.PositiveInfinity : size.X)[Axis];
        size[Axis] = Math.Max(size[Axis], length);
        FlowLayout.Arrange(this, area with { Size = size });
        return length;
    }

    protected internal override bool OnScroll(float notches)
    {
        goal = Math.Clamp(goal - notches * UnitsPerNotch, 0, Range);
        return Range > 0;
    }

    protected internal override void OnPress(Press press) =>
        dragsThumb = ToLocal(press.Start)[1 - Axis] > Box.Size[1 - Axis] - BarReach;

    protected internal override void OnDrag(Press press)
    {
        float moved = (ToLocal(press.Position) - ToLocal(press.Position - press.Delta))[Axis];
        Offset += dragsThumb ? moved * Range / Math.Max(1, Track.Size[Axis] - ThumbLength) : -moved;
    }

    protected override void PaintOver(Painter painter)
    {
        if (Range <= 0)
            return;
        (var start, var size) = Track;
        start[Axis] += (size[Axis] - ThumbLength) * offset / Range;
        size[Axis] = ThumbLength;
        painter.Box(Track, Style.Accent.Top with { A = 0.25f }, BarWidth);
        painter.Box(new Rect(start, size), Style.Accent, BarWidth);
    }
}
