namespace Engine.Interface;

public partial class Element
{
    const float SinkSeconds = 0.05f, RiseSeconds = 0.15f;
    const float FocusGap = 3, FocusWidth = 4;

    /// <summary>How far badges, rings and shadows may reach out of an element that is scrolled out of view.</summary>
    const float Overhang = 64;

    float sinkFrom, sinkStarted = float.NegativeInfinity;

    /// <summary>How far the face lies below its place at this moment.</summary>
    float Sunk
    {
        get
        {
            float seconds = computed.Sink > sinkFrom ? SinkSeconds : RiseSeconds;
            float progress = (Clock.UnscaledTime - sinkStarted) / seconds;
            return progress >= 1 ? computed.Sink : float.Lerp(sinkFrom, computed.Sink, Ease.OutBack.At(progress));
        }
    }

    /// <summary>What the keyboard's ring goes around.</summary>
    private protected virtual Rect FocusArea => Area;

    /// <summary>Paints the shadow, lip, ring, face and border that the style asks for.</summary>
    protected virtual void PaintBox(Painter painter, Rect box)
    {
        ref readonly var own = ref Style;
        Rect outer = box.Grown(own.Ring.Width), face = box.Moved(0, Sunk);
        float outerRadius = own.Radius + own.Ring.Width;
        painter.Box(outer.Moved(0, own.Shadow.Drop), own.Shadow.Color, outerRadius, softness: 2 * own.Shadow.Blur);
        if (own.Lip.Width > 0)
            painter.Box(outer.Moved(0, own.Lip.Width), own.Lip.Color, outerRadius);
        if (own.Ring.Width > 0)
            painter.Box(face.Grown(own.Ring.Width), own.Ring.Color, outerRadius, own.Ring.Width + 1);
        painter.Box(face, own.Fill.Shaded(own.Shade), own.Radius);
        if (own.Border.Width > 0)
            painter.Box(face, own.Border.Color, own.Radius, own.Border.Width);
    }

    /// <summary>Paints what lies on the box and under the children, in the element's own units.</summary>
    protected virtual void PaintContent(Painter painter) { }

    /// <summary>Paints what lies over the children and outside their clip.</summary>
    protected virtual void PaintOver(Painter painter) { }

    /// <summary>
    /// Paints this and all below it. The painter's context is this element's own, and is left changed.
    /// </summary>
    internal void Paint(Painter painter, GroupState groups)
    {
        var tint = painter.Current.Tint * new Vector4(Tint.R, Tint.G, Tint.B, Tint.A * Style.Opacity);
        if (tint.W <= 0 || groups.Alpha <= 0)
            return;
        var own = painter.Current with { Tint = tint with { W = tint.W * groups.Alpha } };
        bool isSeen = own.Tint.W > 0;
        painter.Current = own;
        if (isSeen)
            PaintBox(painter, Area);
        painter.Current.Transform = Matrix3x2.CreateTranslation(0, Sunk) * own.Transform;
        if (Style.Clips)
            painter.ClipTo(Area, Style.Radius);
        if (isSeen)
            PaintContent(painter);
        PaintChildren(painter, painter.Current with { Tint = tint }, groups);

        painter.Current = own;
        if (isSeen)
            PaintOver(painter);
        if (isSeen && (ownState & ControlState.Focus) != 0)
            PaintFocus(painter);
    }

    void PaintChildren(Painter painter, Painter.Context context, GroupState groups)
    {
        var content = Matrix3x2.CreateTranslation(ContentShift) * context.Transform;
        foreach (var child in children)
        {
            painter.Current = context with { Transform = child.LocalMatrix * content };
            var reach = child.Area.Grown(Overhang).Transformed(painter.Current.Transform);
            bool isOutside = child.Flows && !reach.Overlaps(context.Clip.Area);
            if (!isOutside && child.IsShownAndEnabled)
                child.Paint(painter, groups.Within(child.Object));
        }
    }

    bool IsShownAndEnabled => Enabled && Object.IsActiveSelf;

    void PaintFocus(Painter painter)
    {
        float reach = Style.Ring.Width + FocusGap + FocusWidth;
        var box = (FocusArea with { Size = FocusArea.Size + new Vector2(0, Style.Lip.Width) }).Grown(reach);
        painter.Box(box, Parent?.Style.FocusColor ?? Style.FocusColor, Style.Radius + reach, FocusWidth);
    }

    void BeginSinking(float target) => (sinkFrom, sinkStarted) = (IsPlaced ? Sunk : target, Clock.UnscaledTime);
}
