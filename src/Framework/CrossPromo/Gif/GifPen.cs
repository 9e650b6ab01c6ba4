namespace Tervani.CrossPromo;

/// <summary>Puts one image's colour indices on the canvas, row by row, and leaves out what falls beside it.</summary>
sealed class GifPen(GifImage canvas, GifPen.Area area, bool isInterlaced, uint[] colors, int transparentIndex)
{
    static readonly IReadOnlyList<(int First, int Step)> Passes = [(0, 8), (4, 8), (2, 4), (1, 2)];

    int column, row, pass;

    /// <summary>Whether nothing that follows could be seen.</summary>
    public bool IsDone => isInterlaced ? pass == Passes.Count : area.Top + row >= canvas.Height;

    public void Draw(ReadOnlySpan<ushort> indices)
    {
        while (!indices.IsEmpty && !IsDone)
        {
            var count = Math.Min(indices.Length, area.Width - column);
            DrawRun(indices[..count]);
            indices = indices[count..];
            if ((column += count) == area.Width) NextRow();
        }
    }

    void DrawRun(ReadOnlySpan<ushort> indices)
    {
        var (x, y) = (area.Left + column, area.Top + row);
        if (x >= canvas.Width || y >= canvas.Height) return;
        var pixels = canvas.RawImage.AsSpan(
            (canvas.Height - 1 - y) * canvas.Width + x, Math.Min(indices.Length, canvas.Width - x));
        for (var i = 0; i < pixels.Length; i++)
        {
            if (indices[i] >= colors.Length) throw GifReader.InvalidData;
            if (indices[i] != transparentIndex) pixels[i] = colors[indices[i]];
        }
    }

    void NextRow()
    {
        column = 0;
        row += isInterlaced ? Passes[pass].Step : 1;
        while (isInterlaced && row >= area.Height && ++pass < Passes.Count) row = Passes[pass].First;
    }

    /// <summary>An image's place on the canvas, from the top left.</summary>
    public readonly record struct Area(int Left, int Top, int Width, int Height);
}
