using Engine.Interface;

namespace Tervani.Tester;

/// <summary>A toggle with a box before its text, ticked while it is on.</summary>
public class CheckBox : Toggle
{
    const float Side = 24, Gap = 10, Radius = 6, TickInset = 4;

    protected override string BaseStyle => UIStyles.ToggleClass;

    protected override void PaintContent(Painter painter)
    {
        base.PaintContent(painter);
        var box = Rect.Around(new(Style.Padding.Left - Gap - Side / 2, Area.Center.Y), new(Side));
        painter.Box(box, Style.Accent, Radius);
        if (IsOn)
            painter.Sprite(Sprite.Named("check"), box.Grown(-TickInset), Style.Color);
    }
}
