using Engine.Hosting;
using Engine.Sound;

namespace Tests;

/// <summary>Hears what a player would: steps a host and returns the stereo samples of that time.</summary>
public sealed class Ear
{
    const int SamplesPerFrame = 2 * Mixdown.SampleRate / HeadlessHost.FramesPerSecond;

    readonly Mixdown mixdown = new(waitsForClips: true);
    readonly HeadlessHost host;

    public Ear(HeadlessHost host)
    {
        this.host = host;
        Mixer.Listen(mixdown);
    }

    public static float Peak(float[] samples) => samples.Max(Math.Abs);

    /// <summary>The mean power in decibels below full scale.</summary>
    public static float Level(float[] samples) => 10 * MathF.Log10(samples.Average(sample => sample * sample));

    /// <summary>The same, of what lies between two frequencies.</summary>
    public static float Level(float[] samples, float lowestHertz, float highestHertz)
    {
        var filter = new BandPass(lowestHertz, highestHertz, Mixdown.SampleRate);
        return Level([.. samples.Where((_, index) => index % 2 == 0).Select(filter.Next)]);
    }

    public float[] Listen(float seconds)
    {
        var samples = new float[Maths.RoundToInt(seconds * HeadlessHost.FramesPerSecond) * SamplesPerFrame];
        for (var at = 0; at < samples.Length; at += SamplesPerFrame)
        {
            host.Step();
            mixdown.Render(samples.AsSpan(at, SamplesPerFrame));
        }
        return samples;
    }
}
