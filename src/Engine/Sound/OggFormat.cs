using System.Buffers.Binary;

namespace Engine.Sound;

/// <summary>
/// What the two ends of an Ogg Vorbis file say about it. Opening a decoder would tell the same, but builds its code
/// books first, which is too slow for hundreds of clips at start-up.
/// </summary>
readonly record struct OggFormat(int Channels, int SampleRate, int Frames)
{
    const int FirstPageSize = 58;
    const int LargestPageSize = 65307;
    const int PageHeaderSize = 27;

    // Bytes from the start of the file, where the first page holds the stream's description, and from that of a page.
    const int SignatureAt = 28, ChannelsAt = 39, SampleRateAt = 40;
    const int FramesSoFarAt = 6;

    public static OggFormat Read(string path)
    {
        using var file = File.OpenHandle(path);
        var size = RandomAccess.GetLength(file);
        Span<byte> head = stackalloc byte[FirstPageSize];
        Span<byte> tail = stackalloc byte[(int)Math.Min(size, LargestPageSize)];
        RandomAccess.Read(file, head, 0);
        RandomAccess.Read(file, tail, size - tail.Length);

        var lastPage = FindLastPage(tail);
        var isVorbis = head[SignatureAt..].StartsWith("\u0001vorbis"u8);
        if (!isVorbis || lastPage < 0 || lastPage + PageHeaderSize > tail.Length)
            throw new InvalidDataException($"{path} is not a complete Ogg Vorbis file.");

        return new(
            Channels: head[ChannelsAt],
            SampleRate: BinaryPrimitives.ReadInt32LittleEndian(head[SampleRateAt..]),
            Frames: (int)BinaryPrimitives.ReadInt64LittleEndian(tail[(lastPage + FramesSoFarAt)..]));
    }

    /// <summary>
    /// The page mark, format version 0, and the flags of a last page that starts or continues a packet.
    /// </summary>
    static int FindLastPage(ReadOnlySpan<byte> bytes) =>
        Math.Max(bytes.LastIndexOf("OggS\0\u0004"u8), bytes.LastIndexOf("OggS\0\u0005"u8));
}
