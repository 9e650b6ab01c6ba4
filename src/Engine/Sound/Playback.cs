namespace Engine.Sound;

/// <summary>The audible side of a source: a position in its samples, moved by the thread that renders.</summary>
sealed class Playback(SoundSource source)
{
    /// <summary>Gain may move this much in one frame, so that no change of volume and no stop can click.</summary>
    const float GainStep = 1 / (0.008f * Mixdown.SampleRate);

    int framesToWait = (int)(-source.Time * Mixdown.SampleRate);
    double position;
    readonly SoundClip clip = source.Clip;
    volatile bool isCut;

    /// <summary>No number until the first sample, which starts at the full gain: a ramp would blunt a click.</summary>
    float gain = float.NaN;

    public SoundSource Source => source;

    public bool IsOver { get; private set; }

    double Stride => (double)source.Speed * clip.Format.SampleRate / Mixdown.SampleRate;

    public void Cut() => isCut = true;

    /// <summary>Adds the next stretch to interleaved stereo.</summary>
    public void AddTo(Span<float> stereo, float groupGain)
    {
        var waited = Math.Min(framesToWait, stereo.Length / 2);
        framesToWait -= waited;
        if (framesToWait > 0 || !IsDecodedFor(stereo.Length / 2))
        {
            IsOver = isCut;
            return;
        }

        var target = isCut ? 0 : source.Gain * groupGain;
        if (float.IsNaN(gain))
            gain = target;
        AddSamples(stereo[(waited * 2)..], target);
        IsOver |= isCut && gain == 0;
    }

    bool IsDecodedFor(int frames) =>
        clip.DecodedFrames >= Math.Min(position + frames * Stride + 1, clip.Format.Frames);

    void AddSamples(Span<float> stereo, float target)
    {
        var samples = clip.Samples;
        var (channels, _, frames) = clip.Format;
        var right = Math.Min(1, channels - 1);
        var stride = Stride;
        for (var at = 0; at < stereo.Length; at += 2, position += stride)
        {
            if (position >= frames)
            {
                IsOver = !source.Loop || frames == 0;
                if (IsOver)
                    return;
                position %= frames;
            }

            var frame = (int)position;
            var here = frame * channels;
            var next = frame + 1 < frames ? here + channels : source.Loop ? 0 : here;
            var between = (float)(position - frame);
            gain += Math.Clamp(target - gain, -GainStep, GainStep);
            var scale = gain / short.MaxValue;
            stereo[at] += float.Lerp(samples[here], samples[next], between) * scale;
            stereo[at + 1] += float.Lerp(samples[here + right], samples[next + right], between) * scale;
        }
    }
}
