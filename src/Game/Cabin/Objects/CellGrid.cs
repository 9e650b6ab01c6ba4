namespace Sunmerra.Cabin;

/// <summary>Which cells of a release area are taken. Cells along z fill before the next column begins.</summary>
sealed class CellGrid(int width, int height)
{
    readonly bool[,] occupied = new bool[width, height];

    public (int X, int Z) FirstEmpty()
    {
        for (int x = 0; x < width; x++)
            for (int z = 0; z < height; z++)
                if (!occupied[x, z])
                    return (x, z);
        return (-1, -1);
    }

    public void Set(int x, int z, bool taken)
    {
        if (x >= 0 && x < width && z >= 0 && z < height) occupied[x, z] = taken;
    }

    public void Clear() => Array.Clear(occupied);

    /// <summary>How many cells a cell lies from the middle of the grid.</summary>
    public Vector2 FromMiddle(int x, int z) => new(x - (width - 1) / 2f, z - (height - 1) / 2f);
}
