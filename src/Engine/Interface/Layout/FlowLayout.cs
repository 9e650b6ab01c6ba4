/*
 * Sizes and places an element's flowing children, one after another along an axis or in equal grid
 * cells. Measuring and arranging run the same code: a null origin means that sizes are only added
 * up and no child is arranged. A line first totals its children through Demand, then walks them
 * again to hand out the room left over. Children that do not flow are skipped in each pass, and a
 * parent with another flow needs no room.
 */
namespace Engine.Interface;

/// <summary>Measures and places the children of rows, columns and grids.</summary>
static class FlowLayout
{
    /// <summary>The room that the flowing children need when they may be this wide.</summary>
    public static Vector2 Measure(Element parent, float width) => Run(parent, new(width, float.PositiveInfinity), null);

    /// <summary>Places the flowing children in the area, and answers the room they take.</summary>
    public static Vector2 Arrange(Element parent, Rect area) => Run(parent, area.Size, area.Min);

    /// <summary>How far from the start something lies that has this much room to spare.</summary>
    public static float Lead(Alignment alignment, float spare) =>
        alignment switch { Alignment.Center => spare / 2, Alignment.End => spare, _ => 0 };

    static Vector2 Run(Element parent, Vector2 room, Vector2? origin) => parent.Style.Flow switch
    {
        Flow.Row => Line(parent, 0, room, origin),
        Flow.Column => Line(parent, 1, room, origin),
        Flow.Grid => Grid(parent, room, origin),
        _ => Vector2.Zero,
    };

    /// <summary>
    /// The axis is an index into the vectors, 0 for X and 1 for Y, so one body serves rows and
    /// columns.
    /// </summary>
    static Vector2 Line(Element parent, int along, Vector2 room, Vector2? origin)
    {
        ref readonly var style = ref parent.Style;
        int across = 1 - along;
        (float natural, float taken, float growth, int count) = Demand(parent, along, room);
        float gap = style.Gap[along];
        float gaps = gap * Math.Max(0, count - 1);
        // Measuring asks for no more than the content needs; arranging has the whole room to fill.
        float length = origin is null ? Math.Min(natural + gaps, room[along]) : room[along];
        // While measuring, growing children share only if the content is too long, so that they
        // give way before the line overflows.
        bool shares = growth > 0 && float.IsFinite(length) && (origin is not null || length < natural + gaps);
        // With a length of 300, 100 taken, gaps of 20 and a growth of 3, each share is 60, and a
        // child that grows by 2 gets 120.
        float perGrowth = shares ? Math.Max(0, length - taken - gaps) / growth : 0;
        float spare = shares || origin is null ? 0 : length - natural - gaps;
        if (style.Justify == Alignment.Between && count > 1)
            gap += Math.Max(0, spare) / (count - 1);

        float start = Lead(style.Justify, spare), cursor = start, thickness = 0;
        foreach (var child in parent.Children)
        {
            if (!child.Flows)
                continue;
            var alignment = child.Style.Self ?? style.Align;
            // Demand measured with the same room, so these sizes add up to its totals.
            var size = child.Measure(room);
            if (shares && child.Style.Grow > 0)
                size = child.Resized(size, along, perGrowth * child.Style.Grow, room);
            thickness = Math.Max(thickness, size[across]);
            if (origin is { } corner)
            {
                if (child.Stretches(across, alignment))
                    size[across] = child.Limit(across, room[across]);
                // The corner is a fresh copy of the origin for each child; only the cursor carries
                // over.
                corner[along] += cursor;
                corner[across] += Lead(alignment, room[across] - size[across]);
                child.Arrange(new Rect(corner, size));
            }
            cursor += size[along] + gap;
        }

        // The cursor has passed one gap too many and began at the lead, so both come off.
        Vector2 used = default;
        (used[along], used[across]) = (count > 0 ? cursor - gap - start : 0, thickness);
        return used;
    }

    /// <summary>
    /// The length that all children ask for, that of those which do not grow, and the others' growth.
    /// </summary>
    static (float Natural, float Taken, float Growth, int Count) Demand(Element parent, int along, Vector2 room)
    {
        (float natural, float taken, float growth, int count) = (0, 0, 0, 0);
        foreach (var child in parent.Children)
        {
            if (!child.Flows)
                continue;
            float length = child.Measure(room)[along];
            natural += length;
            taken += child.Style.Grow > 0 ? 0 : length;
            growth += child.Style.Grow;
            count++;
        }
        return (natural, taken, growth, count);
    }

    static Vector2 Grid(Element parent, Vector2 room, Vector2? origin)
    {
        ref readonly var style = ref parent.Style;
        float gaps = style.Gap.X * (style.Columns - 1);
        // Columns must be at least 1. A width of 320 with three columns and gaps of 10 gives cells
        // of 100.
        Vector2 cellRoom = new((room.X - gaps) / style.Columns, float.PositiveInfinity);
        Vector2 cell = default;
        foreach (var child in parent.Children)
            if (child.Flows)
                cell = Vector2.Max(cell, child.Measure(cellRoom));
        // Measuring reports the widest child's width for each column; arranging spreads the
        // columns over the area.
        if (origin is not null)
            cell.X = cellRoom.X;

        int count = 0;
        foreach (var child in parent.Children)
        {
            if (!child.Flows)
                continue;
            if (origin is { } corner)
            {
                var size = child.Measure(cellRoom);
                // Whole-number division finds the row: in three columns, child 4 lands in column
                // 1, row 1, counted from 0.
                corner += new Vector2(count % style.Columns, count / style.Columns) * (cell + style.Gap);
                size = new(child.IsSized(0) ? size.X : cell.X, child.IsSized(1) ? size.Y : cell.Y);
                child.Arrange(new Rect(corner, size));
            }
            count++;
        }
        // Rounds up, so 7 children in three columns take 3 rows.
        int rows = (count + style.Columns - 1) / style.Columns;
        return new(cell.X * style.Columns + gaps, Math.Max(0, rows * (cell.Y + style.Gap.Y) - style.Gap.Y));
    }
}
