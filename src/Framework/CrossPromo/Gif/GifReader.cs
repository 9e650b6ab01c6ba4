namespace Tervani.CrossPromo;

/// <summary>Walks through the bytes of a GIF file. Reading past their end is "Invalid data".</summary>
sealed class GifReader(byte[] input)
{
    int pointer;

    public static InvalidDataException InvalidData => new("Invalid data");

    public bool IsAtStart => pointer == 0;

    public byte ReadByte() => Read(1)[0];

    public int ReadUInt16() => ReadByte() | ReadByte() << 8;

    public ReadOnlySpan<byte> Read(int count)
    {
        if (count > input.Length - pointer) throw InvalidData;
        pointer += count;
        return input.AsSpan(pointer - count, count);
    }

    /// <summary>The next piece of a block's data; an empty one ends the block.</summary>
    public ReadOnlySpan<byte> ReadSubBlock() => Read(ReadByte());

    public void SkipBlocks()
    {
        while (!ReadSubBlock().IsEmpty) { }
    }
}
