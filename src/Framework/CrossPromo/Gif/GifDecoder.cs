namespace Tervani.CrossPromo;

/// <summary>
/// Turns a GIF file into whole pictures, one after the other, on any thread. Unlike a browser, it prepares the canvas
/// by the disposal of the image that comes, not of the one before; that is the same as long as a file keeps to one way.
/// </summary>
public sealed class GifDecoder
{
    /// <summary>A few bytes can ask for any amount of memory and work, so a file gets no more than this.</summary>
    public const int MostPixelsInPicture = 2048 * 1024, MostPixelsInFile = 32 * 1024 * 1024, MostPictures = 1000;

    const int ImageBlock = 44, ExtensionBlock = 33, EndBlock = 59, GraphicControl = 249;
    const int HasTransparency = 1, DisposalMask = 12, RestoreBackground = 8, ReturnToPrevious = 12;
    const int Interlaced = 64, HasColorTable = 128, TableSizeMask = 7;
    const int NoTransparency = -1, HeaderLength = 13;

    readonly LzwTable table = new();
    readonly GifImage gifImage = new();
    readonly uint[] globalColorTable = new uint[256], localColorTable = new uint[256];
    GifReader input = new([]);
    uint[]? previousImage;
    int transparentIndex, disposal, pictures;

    public GifDecoder() { }

    public GifDecoder(byte[]? data) => Load(data);

    int CanvasPixels => gifImage.Width * gifImage.Height;

    /// <summary>Begins a file, or the same one anew.</summary>
    public void Load(byte[]? data)
    {
        input = new GifReader(data?.Length >= HeaderLength ? data : []);
        Array.Clear(globalColorTable);
        Array.Clear(localColorTable);
        (gifImage.RawImage, previousImage, gifImage.DelayInMilliseconds) = (null, null, 0);
        (transparentIndex, disposal, pictures) = (NoTransparency, 0, 0);
    }

    /// <summary>The next picture, or null after the last. It is always the same object: clone it to keep it.</summary>
    /// <exception cref="InvalidDataException">The file is broken, or too large.</exception>
    public GifImage? NextImage()
    {
        if (input.IsAtStart) ReadHeader();
        while (true)
        {
            switch (input.ReadByte())
            {
                case ExtensionBlock:
                    if (input.ReadByte() == GraphicControl) ReadControlBlock();
                    else input.SkipBlocks();
                    break;
                case ImageBlock:
                    if (ReadImageBlock()) return gifImage;
                    break;
                case EndBlock:
                    return null;
                default:
                    throw new InvalidDataException("Unexpected block type");
            }
        }
    }

    void ReadHeader()
    {
        var version = input.Read(6);
        if (!version.SequenceEqual("GIF87a"u8) && !version.SequenceEqual("GIF89a"u8))
            throw new InvalidDataException("Unsupported GIF version");
        (gifImage.Width, gifImage.Height) = (input.ReadUInt16(), input.ReadUInt16());
        var flags = input.Read(3)[0];
        if ((flags & HasColorTable) != 0) ReadColorTable(globalColorTable, flags);
    }

    uint[] ReadColorTable(uint[] colors, int flags)
    {
        for (var i = 0; i < 2 << (flags & TableSizeMask); i++)
            colors[i] = (uint)(input.ReadByte() | input.ReadByte() << 8 | input.ReadByte() << 16) | 0xFF00_0000;
        return colors;
    }

    void ReadControlBlock()
    {
        var flags = input.Read(2)[1];
        gifImage.DelayInMilliseconds = input.ReadUInt16() * 10;
        var index = input.Read(2)[0];
        transparentIndex = (flags & HasTransparency) != 0 ? index : NoTransparency;
        disposal = flags & DisposalMask;
        if (disposal < RestoreBackground) previousImage = gifImage.RawImage;
    }

    /// <summary>False for an image without a size, which is passed over.</summary>
    bool ReadImageBlock()
    {
        var area = new GifPen.Area(input.ReadUInt16(), input.ReadUInt16(), input.ReadUInt16(), input.ReadUInt16());
        var flags = input.ReadByte();
        var colors = (flags & HasColorTable) != 0 ? ReadColorTable(localColorTable, flags) : globalColorTable;
        if (area.Width == 0 || area.Height == 0)
        {
            input.ReadByte();
            input.SkipBlocks();
            return false;
        }

        PrepareCanvas();
        table.Decompress(input, new GifPen(gifImage, area, (flags & Interlaced) != 0, colors, transparentIndex));
        return true;
    }

    void PrepareCanvas()
    {
        if ((long)gifImage.Width * gifImage.Height is 0 or > MostPixelsInPicture
            || ++pictures > MostPictures || (long)pictures * CanvasPixels > MostPixelsInFile)
            throw GifReader.InvalidData;

        if (disposal >= RestoreBackground)
            gifImage.RawImage =
                (disposal == ReturnToPrevious ? previousImage?.ToArray() : null) ?? new uint[CanvasPixels];
        else if (gifImage.RawImage is null)
            gifImage.RawImage = previousImage = new uint[CanvasPixels];
        disposal = 0;
    }
}
