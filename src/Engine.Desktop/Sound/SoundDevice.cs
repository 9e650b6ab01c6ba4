using Engine.Sound;
using Raylib_cs;

namespace Engine.Desktop.Sound;

/// <summary>
/// Plays the mix on the machine's loudspeakers. A thread of its own keeps the stream's two buffers filled, so neither a
/// slow frame nor a load tears the sound. The device's own thread is never called back into managed code: it has only
/// a few milliseconds in hand, and a garbage collection would hold it up for longer.
/// </summary>
public sealed class SoundDevice : IDisposable
{
    const int BitsPerSample = 32;
    const int Channels = 2;

    /// <summary>35 ms: the pause that is survived, and about the delay that is paid for it.</summary>
    const int FramesPerBuffer = 1536;

    const int MillisecondsBetweenLooks = 3;

    /// <summary>What the library's panning leaves of a centred stream. The mix is levelled, so it is undone.</summary>
    const float CentreGain = 0.6875f;

    /// <summary>A device that has been pulled out may never answer that it is closed.</summary>
    static readonly TimeSpan PatienceWhenClosing = TimeSpan.FromSeconds(1);

    readonly Mixdown mixdown = new();
    readonly AudioStream stream;
    readonly Thread feeder;
    volatile bool isHeld, isClosing;

    SoundDevice()
    {
        Raylib.SetAudioStreamBufferSizeDefault(FramesPerBuffer);
        stream = Raylib.LoadAudioStream(Mixdown.SampleRate, BitsPerSample, Channels);
        Raylib.SetAudioStreamVolume(stream, 1 / CentreGain);
        Raylib.PlayAudioStream(stream);
        Mixer.Listen(mixdown);
        feeder = new Thread(Feed) { Name = "Sound", IsBackground = true, Priority = ThreadPriority.Highest };
        feeder.Start();
    }

    /// <summary>Makes the current world audible. Null when the machine has no sound; the game goes on.</summary>
    public static SoundDevice? Open()
    {
        Raylib.InitAudioDevice();
        if (Raylib.IsAudioDeviceReady())
            return new SoundDevice();
        EngineLog.Info("There is no sound device; nothing will be heard.");
        return null;
    }

    /// <summary>Falls silent while the world is not stepped, so that both go on from the same place.</summary>
    public void Hold(bool held) => isHeld = held;

    /// <summary>Closes the device, or leaves it to the end of the process if it does not answer.</summary>
    public void Dispose()
    {
        isClosing = true;
        var closing = new Thread(Close) { IsBackground = true };
        closing.Start();
        closing.Join(PatienceWhenClosing);
    }

    void Close()
    {
        feeder.Join();
        Raylib.UnloadAudioStream(stream);
        Raylib.CloseAudioDevice();
    }

    unsafe void Feed()
    {
        var buffer = stackalloc float[FramesPerBuffer * Channels];
        while (!isClosing)
        {
            if (isHeld || !Raylib.IsAudioStreamProcessed(stream))
            {
                Thread.Sleep(MillisecondsBetweenLooks);
                continue;
            }
            mixdown.Render(new Span<float>(buffer, FramesPerBuffer * Channels));
            Raylib.UpdateAudioStream(stream, buffer, FramesPerBuffer);
        }
    }
}
