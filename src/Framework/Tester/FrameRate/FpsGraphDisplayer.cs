using Engine.Interface;

namespace Tervani.Tester;

/// <summary>
/// The latest frame times as bars, the newest on the right, under two lines of statistics. It is laid out on a grid
/// of one column to the sample and <see cref="FPSCounterSettings.TextureHeight"/> rows.
/// </summary>
public sealed class FpsGraphDisplayer : Element
{
    const float AverageWeight = 0.1f, MaxFrameTime = 0.1f, MinFrameTime = 1 / 90f;
    const int ColumnGuides = 16;

    /// <summary>How much of its column a bar fills, so that single frames can be told apart.</summary>
    const float BarShare = 0.7f;

    static readonly Color EdgeColor = new(0.5f, 0.5f, 0.5f, 0.5f);

    [Child] Label stats = null!;

    FPSCounterSettings settings = null!;
    FrameTimeBuffer buffer = null!;
    float[] shown = [];
    float lastRefresh = float.NegativeInfinity, averageTime;

    int Rows => Math.Max(1, settings.textureHeight);

    /// <summary>How many rows the bar of a column fills.</summary>
    public int BarHeight(int column)
    {
        if (shown[column] == FrameTimeBuffer.Marker)
            return Rows - 1;
        int top = (int)MathF.Ceiling((shown[column] - MinFrameTime) * Rows / MaxFrameTime) + 1;
        return shown[column] == 0 ? 0 : Math.Clamp(top + 2, 0, Rows);
    }

    /// <summary>Moves it between two corners, given in shares of the window and in any order.</summary>
    public void SetRect(Vector2 start, Vector2 end) =>
        (AnchorMin, AnchorMax) = (Vector2.Min(start, end), Vector2.Max(start, end));

    /// <summary>Takes over the samples, unless it has done so only a moment ago.</summary>
    public void Redraw()
    {
        if (Clock.UnscaledTime - lastRefresh < settings.textureRefreshInterval)
            return;
        lastRefresh = Clock.UnscaledTime;
        for (int column = 0; column < shown.Length; column++)
            shown[column] = buffer[column];

        float last = buffer.GetLastValue();
        averageTime = float.Lerp(averageTime == 0 ? last : averageTime, last, AverageWeight);
        (float min, float max) = buffer.GetMinMaxFromRange();
        stats.Text = $"Low: {Ms(max)}/{Fps(max)} High: {Ms(min)}/{Fps(min)}\n"
            + $"Current average  {Fps(averageTime)} last time {Ms(last)} ";
    }

    internal void Follow(FrameTimeBuffer samples, FPSCounterSettings look)
    {
        (buffer, settings, shown) = (samples, look, new float[samples.Length]);
        stats.SetClass($"text={look.fontSize}");
        stats.Opacity = Math.Min(1, look.opacity * 1.5f);
    }

    protected override void PaintContent(Painter painter)
    {
        // Without a dark ground, white figures could not be read over the sky.
        painter.Box(Area, Faded(Color.Black));
        painter.Box(Area, Faded(settings.bgColor));
        for (int column = 0; column < shown.Length; column += Math.Max(1, shown.Length / ColumnGuides))
            painter.Box(Cells(column, 0, 1, Rows), Faded(settings.bgColorAlt));
        painter.Box(Cells(shown.Length - 2, 0, 1, Rows), EdgeColor);
        foreach (float share in (ReadOnlySpan<float>)[0.3f, 0.6f])
            painter.Box(Cells(0, (int)(share * Rows), shown.Length, 1), Faded(settings.guidesColor));

        Color plot = Faded(settings.plotColor), marker = Faded(settings.markerColor);
        for (int column = 0; column < shown.Length; column++)
            painter.Box(Cells(column, 0, BarShare, BarHeight(column)), shown[column] < 0 ? marker : plot);
    }

    static string Ms(float seconds) => seconds == 0 ? "NaN" : $"{MathF.Ceiling(seconds * 1000)}ms";

    static string Fps(float seconds) => seconds == 0 ? "NaN" : $"{MathF.Round(10 / seconds) / 10} FPS";

    Color Faded(Color color) => color with { A = color.A * settings.opacity };

    /// <summary>A block of the grid, whose rows count from the bottom.</summary>
    Rect Cells(int column, int row, float columns, int rows)
    {
        var cell = Area.Size / new Vector2(shown.Length, Rows);
        return new Rect(new Vector2(column, Rows - row - rows) * cell, new Vector2(columns, rows) * cell);
    }
}
