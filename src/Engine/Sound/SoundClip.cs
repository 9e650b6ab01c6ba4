using NVorbis;

namespace Engine.Sound;

/// <summary>
/// A recording in an Ogg Vorbis file. Its length is known at once; its samples are decoded only when somebody
/// listens. Clips are shared by all worlds, so everything here is safe on any thread.
/// </summary>
public sealed class SoundClip : IContentFile<SoundClip>
{
    readonly Lock decoding = new();
    readonly string? path;
    volatile int decodedFrames;
    int isRequested;

    /// <summary>A clip made of samples that are at hand, channels interleaved.</summary>
    public SoundClip(string name, short[] samples, int sampleRate, int channels = 1)
    {
        Name = name;
        Format = new OggFormat(channels, sampleRate, samples.Length / channels);
        Samples = samples;
        decodedFrames = Format.Frames;
    }

    SoundClip(string name, string path)
    {
        this.path = path;
        Name = name;
        Format = OggFormat.Read(path);
    }

    public static string Folder => "sounds";

    public static string Extension => ".ogg";

    public string Name { get; }

    /// <summary>Seconds at pitch 1.</summary>
    public float Length => (float)Format.Frames / Format.SampleRate;

    internal OggFormat Format { get; }

    /// <summary>How much of <see cref="Samples"/> is there yet. A long piece starts while its end is decoded.</summary>
    internal int DecodedFrames => decodedFrames;

    internal short[] Samples { get; private set; } = [];

    public static SoundClip Read(string name, string path) => new(name, path);

    /// <summary>Starts decoding on a worker. False when that was asked for before.</summary>
    internal bool DecodeInBackground() =>
        Interlocked.Exchange(ref isRequested, 1) == 0 && ThreadPool.QueueUserWorkItem(_ => Decode());

    /// <summary>Returns when all samples are there.</summary>
    internal void Decode()
    {
        lock (decoding)
        {
            if (decodedFrames == Format.Frames)
                return;
            Samples = new short[Format.Frames * Format.Channels];
            try
            {
                ReadSamples();
            }
            catch (Exception failure) when (failure is IOException or InvalidDataException or ArgumentException)
            {
                // No world and no log on this thread; a damaged file falls silent instead of ending the game.
                Console.Error.WriteLine($"[SoundClip] Cannot decode {path}: {failure.Message}");
            }
            decodedFrames = Format.Frames;
        }
    }

    void ReadSamples()
    {
        using var reader = new VorbisReader(path);
        Span<float> block = stackalloc float[2048 * Format.Channels];
        for (int done = 0, read; done < Samples.Length && (read = reader.ReadSamples(block)) > 0;)
        {
            foreach (var sample in block[..Math.Min(read, Samples.Length - done)])
                Samples[done++] = (short)(sample * short.MaxValue);
            decodedFrames = done / Format.Channels;
        }
    }
}
