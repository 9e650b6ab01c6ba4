using Engine.Hosting;
using Engine.Sound;

namespace Tests;

/// <summary>
/// Keeps what a player would hear of the current world, and cuts every spoken line out of it with all that sounded at
/// the same time, for `tools/sound/understood` to listen to.
/// </summary>
public sealed class MixRecorder : WorldSystem
{
    const int FramesPerStep = Mixdown.SampleRate / HeadlessHost.FramesPerSecond;
    const float TailSeconds = 0.2f;

    readonly Mixdown mixdown = new(waitsForClips: true);
    readonly float[] step = new float[2 * FramesPerStep];
    readonly List<short> heard = [];
    readonly Dictionary<SoundSource, int> starts = [];

    public MixRecorder() => Mixer.Listen(mixdown);

    public override Phase Phase => Phase.Sound;

    /// <summary>The highest sample so far. At 0.98 the limiter begins to work.</summary>
    public float Peak { get; private set; }

    public static MixRecorder Start() => World.Local<MixRecorder>();

    public override void Step()
    {
        foreach (var voice in Mixer.Playing.Where(source => source.IsSpeech))
            starts.TryAdd(voice, heard.Count);
        mixdown.Render(step);
        Peak = Math.Max(Peak, Ear.Peak(step));
        for (var at = 0; at < step.Length; at += 2)
            heard.Add((short)((step[at] + step[at + 1]) / 2 * short.MaxValue));
    }

    /// <summary>Writes one file for each line, called NAME@SECOND.wav, and the whole as flight.wav.</summary>
    public void Write(string folder)
    {
        WriteWave(Path.Combine(folder, "flight.wav"), 0, heard.Count);
        foreach (var (voice, start) in starts)
        {
            var name = $"{voice.Clip.Name}@{start / Mixdown.SampleRate}.wav";
            var frames = (int)((voice.Duration + TailSeconds) * Mixdown.SampleRate);
            WriteWave(Path.Combine(folder, name), start, Math.Min(frames, heard.Count - start));
        }
    }

    void WriteWave(string path, int start, int frames)
    {
        const int Header = 36, FormatLength = 16, BytesPerFrame = sizeof(short);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        using var file = new BinaryWriter(File.Create(path));
        file.Write("RIFF"u8);
        file.Write(Header + frames * BytesPerFrame);
        file.Write("WAVEfmt "u8);
        file.Write(FormatLength);
        file.Write((short)1); // Plain samples,
        file.Write((short)1); // one channel.
        file.Write(Mixdown.SampleRate);
        file.Write(Mixdown.SampleRate * BytesPerFrame);
        file.Write((short)BytesPerFrame);
        file.Write((short)(8 * BytesPerFrame));
        file.Write("data"u8);
        file.Write(frames * BytesPerFrame);
        foreach (var sample in heard.Slice(start, frames))
            file.Write(sample);
    }
}
