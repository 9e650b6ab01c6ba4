namespace Engine.Sound;

/// <summary>One playing of a clip. It runs on the unscaled clock, whether or not anything can be heard.</summary>
public sealed class SoundSource(SoundClip clip)
{
    /// <summary>A stop this close to the end lets the clip finish: the ear is a little behind the frame loop.</summary>
    const float RingOutSeconds = 0.1f;

    const float LowestSpeed = 0.01f;

    /// <summary>What it plays. Another clip stops it.</summary>
    public SoundClip Clip
    {
        get;
        set
        {
            Playback?.Cut();
            Stop();
            field = value;
        }
    } = clip;

    /// <summary>Linear gain; may change while playing.</summary>
    public float Volume { get; set; } = 1;

    /// <summary>Speed of playback; its sign is ignored.</summary>
    public float Pitch { get; set; } = 1;

    public bool Loop { get; init; }

    public SoundGroup Group { get; init; }

    /// <summary>Words that must be understood: everything else gives way while they are the latest.</summary>
    public bool IsSpeech { get; init; }

    /// <summary>
    /// Not turned down while somebody else speaks: an announcement, a warning, or the hum of a place, which would pump.
    /// </summary>
    public bool HoldsItsGround { get; init; }

    /// <summary>Whether it plays on through the global pause, as the sound of a page that has caused it.</summary>
    public bool IgnoresPause { get; init; }

    /// <summary>True from the call that plays it, through any delay and pause, until it ends or is stopped.</summary>
    public bool IsPlaying { get; private set; }

    /// <summary>Seconds into the clip; negative during a delay.</summary>
    public float Time { get; private set; }

    /// <summary>Seconds that one pass through the clip takes at this pitch.</summary>
    public float Duration => Clip.Length / Speed;

    internal float Speed => Math.Abs(Pitch) is var speed and > LowestSpeed ? speed : 1;

    /// <summary>The share of its volume that the mixer leaves it while somebody else speaks.</summary>
    internal float Ducking { get; set; } = 1;

    internal float Gain => Volume * Ducking;

    /// <summary>What is heard of it; none without a listener.</summary>
    internal Playback? Playback { get; set; }

    /// <summary>Plays from the beginning, after <paramref name="delay"/> seconds.</summary>
    public void Play(float delay = 0)
    {
        Stop();
        Time = -Math.Max(delay, 0);
        IsPlaying = true;
        World.Local<Mixer>().Begin(this);
    }

    public void Stop()
    {
        if (IsPlaying && (Loop || Time < 0 || Clip.Length - Time > RingOutSeconds))
            Playback?.Cut();
        IsPlaying = false;
        Playback = null;
    }

    internal void Advance(float seconds)
    {
        Time += Time < 0 ? seconds : seconds * Speed;
        if (Time < Clip.Length)
            return;
        if (Loop)
            Time %= Clip.Length;
        else
            Stop();
    }
}
