using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Engine.Sound;
using Raylib_cs;

namespace Engine.Desktop.Sound;

/// <summary>Plays the mix on the machine's loudspeakers. The device pulls samples on a thread of its own.</summary>
sealed class SoundDevice : IDisposable
{
    const int BitsPerSample = 32;
    const int Channels = 2;

    /// <summary>
    /// What the library's panning leaves of a centred stream; the mix is levelled already, so it is undone.
    /// </summary>
    const float CentreGain = 0.6875f;

    // The device's callback carries no context, and a process has only one device.
    static readonly Mixdown Output = new();

    readonly AudioStream stream;

    unsafe SoundDevice()
    {
        stream = Raylib.LoadAudioStream(Mixdown.SampleRate, BitsPerSample, Channels);
        Raylib.SetAudioStreamCallback(stream, &Fill);
        Raylib.SetAudioStreamVolume(stream, 1 / CentreGain);
        Raylib.PlayAudioStream(stream);
        Mixer.Listen(Output);
    }

    /// <summary>
    /// Makes the current world audible. Null when the machine has no sound; the game goes on as usual.
    /// </summary>
    public static SoundDevice? Open()
    {
        Raylib.InitAudioDevice();
        if (Raylib.IsAudioDeviceReady())
            return new SoundDevice();
        Log.Info("[SoundDevice] There is no sound device; nothing will be heard.");
        return null;
    }

    /// <summary>Stops pulling samples while the world is not stepped, so that both go on from the same place.</summary>
    public void Hold(bool isHeld)
    {
        if (isHeld)
            Raylib.PauseAudioStream(stream);
        else
            Raylib.ResumeAudioStream(stream);
    }

    public void Dispose()
    {
        Raylib.UnloadAudioStream(stream);
        Raylib.CloseAudioDevice();
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static unsafe void Fill(void* samples, uint frames) =>
        Output.Render(new Span<float>(samples, (int)frames * Channels));
}
