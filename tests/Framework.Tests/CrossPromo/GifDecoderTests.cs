/*
 * Tests the GIF decoder in three ways: against reference pictures, with tiny files assembled byte
 * by byte, and with thousands of randomly damaged ones. Header, Control and Pair build the blocks
 * of the hand-made files, which the tests join in the order the format requires. Decode runs a
 * decoder to its end and collects copies of its images. Bad input has one permitted outcome, an
 * InvalidDataException, which may come at any image and not just at the start.
 */
using System.Runtime.InteropServices;
using Engine.Picture;
using Tervani.CrossPromo;

namespace Tests.CrossPromo;

public class GifDecoderTests
{
    /// <summary>
    /// Pixels are read as little-endian numbers, so the lowest byte is red and the highest is
    /// alpha.
    /// </summary>
    const uint Red = 0xFF0000FF, Green = 0xFF00FF00;

    static readonly string Folder =
        Path.Combine(ContentLibrary.FindFolder(), "../tests/Framework.Tests/CrossPromo/Gifs");

    public static TheoryData<string> Files => [.. Names];

    /// <summary>
    /// Sorted because the order of GetFiles is not guaranteed, and the seeded damage test picks its
    /// files by position.
    /// </summary>
    static IEnumerable<string> Names =>
        Directory.GetFiles(Folder, "*.gif").Select(path => Path.GetFileNameWithoutExtension(path)).Order();

    [Theory]
    [MemberData(nameof(Files))]
    public void FilesOfOtherProgramsLookAsTheyDoThere(string name)
    {
        // The reference holds all frames stacked from top to bottom: its width is that of one
        // frame and its height is the sum of them all.
        var expected = Texture.Read(name, Path.Combine(Folder, $"{name}.png"));
        var frames = Decode(Read(name));

        Assert.Equal((expected.Width, expected.Height), (frames[0].Width, frames.Sum(frame => frame.Height)));
        Assert.Equal(Visible(expected), frames.SelectMany(frame => Visible(frame.CreateTexture())));

        // Fully transparent pixels are set to 0 first, since the colour stored beneath zero alpha
        // is invisible and may differ between programs.
        static uint[] Visible(Texture picture) => Array.ConvertAll(
            MemoryMarshal.Cast<byte, uint>(picture.Pixels.AsSpan()).ToArray(), pixel => pixel >> 24 == 0 ? 0 : pixel);
    }

    [Fact]
    public void AnImageIsClippedAndItsOwnDisposalPreparesTheCanvas()
    {
        // An image of width 0 whose single data byte is 59, the value that ends a file elsewhere.
        // It must yield no frame, its data must not be taken for the end, and the control block
        // before it must still apply to the next image.
        byte[] withoutSize = [44, 0, 0, 0, 0, 0, 0, 1, 0, 0, 2, 1, 59, 0];
        var frames = Decode(
        [
            .. Header(2, 1), .. Pair(left: 0, color: 0), .. Control(disposal: 8, delay: 7), .. withoutSize,
            .. Pair(left: 1, color: 1), .. Control(disposal: 12, delay: 0), .. Pair(left: 9, color: 1), 59,
        ]);

        // Disposal 8 is method 2 in the upper bits: the canvas is cleared, and of the green pair
        // at column 1 just one pixel fits, giving [0, Green]. Disposal 12 is method 3: the earlier
        // [Red, Red] returns, and the pair at column 9 falls wholly outside. A delay of 7
        // hundredths becomes 70 milliseconds.
        Assert.Equal([[Red, Red], [0, Green], [Red, Red]], frames.Select(frame => frame.RawImage!));
        Assert.Equal([0, 70, 0], frames.Select(frame => frame.DelayInMilliseconds));
    }

    [Fact]
    public void WhatIsNoGifOrAsksForTooMuchIsRefused()
    {
        byte[] Repeated(int times) => [.. Enumerable.Repeat(Pair(0, 0), times).SelectMany(image => image), 59];
        (byte[]? File, string Error)[] cases =
        [
            (null, "Invalid data"),
            (Header(2, 1)[..12], "Invalid data"),
            ([.. "GIF90a"u8, .. new byte[20]], "Unsupported GIF version"),
            ([.. Header(2, 1), 7], "Unexpected block type"),
            ([.. Header(2, 1), .. Pair(0, 0)[..^2]], "Invalid data"),
            ([.. Header(65535, 65535), .. Repeated(1)], "Invalid data"),
            ([.. Header(2, 1), .. Repeated(GifDecoder.MostPictures + 1)], "Invalid data"),
            ([.. Header(2048, 1024), .. Repeated(17)], "Invalid data"),
        ];
        // Construction and reading are both inside the check because a refusal may come from
        // either. The sizes matter too: 17 images of 2048 by 1024 make 35,651,584 pixels, refused
        // for their total.
        Assert.All(cases, test => Assert.Equal(test.Error, Assert.Throws<InvalidDataException>(() =>
        {
            for (var decoder = new GifDecoder(test.File); decoder.NextImage() is not null;) { }
        }).Message));
    }

    [Fact]
    public void TenThousandSpoiledFilesEndInPicturesOrARefusal()
    {
        // One decoder serves all rounds, so whatever a refused file leaves behind must not disturb
        // the next.
        var (dice, decoder, originals) = (new Random(1), new GifDecoder(), Names.Select(Read).ToList());
        var refused = 0;
        for (var round = 0; round < 10_000; round++)
        {
            var file = originals[round % originals.Count].ToArray();
            // One to five bytes are overwritten. A third of the blows is aimed at the first 40
            // bytes, where sizes and palette lie and damage has the widest effect.
            for (var blows = dice.Next(1, 6); blows > 0; blows--)
                file[dice.Next(dice.Next(3) == 0 ? 40 : file.Length)] = (byte)dice.Next(256);
            // One file in ten is also cut off, possibly to nothing. Load stands outside the try,
            // so it must accept even that; refusing is left to NextImage.
            decoder.Load(dice.Next(10) == 0 ? file[..dice.Next(file.Length)] : file);

            var before = GC.GetAllocatedBytesForCurrentThread();
            try
            {
                while (decoder.NextImage() is { } image)
                    Assert.Equal(image.Width * image.Height, image.RawImage!.Length);
            }
            catch (InvalidDataException) { refused++; }
            Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 64_000_000);
        }
        // Shows that the damage was neither harmless nor always fatal, so both endings were really
        // tried.
        Assert.InRange(refused, 1000, 9000);
    }

    static byte[] Read(string name) => File.ReadAllBytes(Path.Combine(Folder, $"{name}.gif"));

    static List<GifImage> Decode(byte[] file)
    {
        List<GifImage> frames = [];
        // Each image is cloned so that the list keeps it as it was then, whatever the decoder does
        // with it while reading on.
        for (var decoder = new GifDecoder(file); decoder.NextImage() is { } image;) frames.Add(image.Clone());
        return frames;
    }

    /// <summary>With red and green as its colours.</summary>
    static byte[] Header(ushort width, ushort height) =>
        [.. "GIF89a"u8, .. BitConverter.GetBytes(width | height << 16), 128, 0, 0, 255, 0, 0, 0, 255, 0];

    /// <summary>
    /// A graphic control block. The delay is the low byte of a number of hundredths of a second,
    /// and the method sits two bits up in the disposal byte, so 8 means method 2.
    /// </summary>
    static byte[] Control(byte disposal, byte delay) => [33, 249, 4, disposal, delay, 0, 0, 0];

    /// <summary>An image two pixels wide: the codes clear, colour, colour and end, of three bits each.</summary>
    static byte[] Pair(byte left, int color) =>
        [44, left, 0, 0, 0, 2, 0, 1, 0, 0, 2, 2, (byte)(4 | color << 3 | color << 6), 5 << 1, 0];
}
