namespace Tervani.CrossPromo;

/// <summary>Unpacks the data of a GIF image. Its tables are made once, and serve for every image.</summary>
sealed class LzwTable
{
    const int MostCodes = 4096, WidestCode = 12, NoCode = -1;

    /// <summary>Where each code's run of colour indices starts, and where the next would.</summary>
    readonly int[] starts = new int[MostCodes + 1];

    ushort[] runs = new ushort[16_384];
    int rootBits, clearCode, nextCode, codeBits, previous;

    /// <summary>Reads an image's data to their end.</summary>
    public void Decompress(GifReader input, GifPen pen)
    {
        rootBits = Math.Min((int)input.ReadByte(), WidestCode - 1);
        clearCode = 1 << rootBits;
        for (var code = 0; code < clearCode + 2; code++) (runs[code], starts[code + 1]) = ((ushort)code, code + 1);
        Reset();

        int bits = 0, bitCount = 0;
        for (var block = input.ReadSubBlock(); !block.IsEmpty; block = input.ReadSubBlock())
        {
            foreach (var octet in block)
            {
                bits |= octet << bitCount;
                for (bitCount += 8; bitCount >= codeBits;)
                {
                    var code = bits & ((1 << codeBits) - 1);
                    (bits, bitCount) = (bits >> codeBits, bitCount - codeBits);
                    if (Take(code, pen)) continue;
                    input.SkipBlocks();
                    return;
                }
            }
        }
    }

    void Reset() => (nextCode, codeBits, previous) = (clearCode + 2, rootBits + 1, NoCode);

    /// <summary>False when the image is over.</summary>
    bool Take(int code, GifPen pen)
    {
        if (code == clearCode + 1) return false;
        if (code == clearCode)
        {
            Reset();
            return true;
        }

        if (previous != NoCode && nextCode < MostCodes)
        {
            // A code that is not in the table yet can only be the one that is being added.
            code = Math.Min(code, nextCode);
            Add(RunOf(code == nextCode ? previous : code)[0]);
        }
        if (code >= nextCode) return true;
        pen.Draw(RunOf(previous = code));
        return !pen.IsDone;
    }

    /// <summary>Makes the next code stand for the previous run and one more index.</summary>
    void Add(ushort index)
    {
        var run = RunOf(previous);
        var (start, end) = (starts[nextCode], starts[nextCode] + run.Length + 1);
        if (end > runs.Length) Array.Resize(ref runs, runs.Length * 2);
        run.CopyTo(runs.AsSpan(start));
        runs[end - 1] = index;
        starts[++nextCode] = end;
        if (nextCode >= 1 << codeBits && codeBits < WidestCode) codeBits++;
    }

    ReadOnlySpan<ushort> RunOf(int code) => runs.AsSpan(starts[code]..starts[code + 1]);
}
