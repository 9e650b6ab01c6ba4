/*
 * Tests playback by listening to the mixed samples. Most clips hold one constant value, so any
 * gain, gap or fade shows directly as a changed sample. An Ear attached to the host collects the
 * output as time runs; the first test goes without one and watches only whether the source still
 * plays. Expected levels are multiplied by Mixdown.Boost, which the mixer applies to its output.
 */
using Engine.Sound;

namespace Tests.Sound;

public sealed class MixerTests : IDisposable
{
    readonly TestHost host = new();

    public void Dispose() => host.Dispose();

    [Theory]
    [InlineData(1f, 0f, 1f)]
    [InlineData(2f, 0f, 0.5f)]
    [InlineData(1f, 0.5f, 1.5f)]
    public void WithoutADeviceASourceTakesItsTime(float pitch, float delay, float seconds)
    {
        // Game time stands still here, so the source must run on real time. A one second clip
        // takes 0.5 at pitch 2, and a delay adds to that.
        Clock.Scale = 0;
        var source = new SoundSource(Level(0.5f, seconds: 1)) { Pitch = pitch };
        source.Play(delay);

        host.Run(seconds - 0.05f);
        Assert.True(source.IsPlaying);
        host.Run(0.1f);
        Assert.False(source.IsPlaying);
    }

    [Fact]
    public void ThePauseIsSilentAndKeepsPositions()
    {
        var ear = new Ear(host);
        var source = new SoundSource(Level(0.5f, seconds: 1));
        source.Play();
        ear.Listen(0.5f);

        Mixer.Paused = true;
        Assert.Equal(0, Ear.Peak(ear.Listen(2)));
        Assert.Equal(0.5f, source.Time, 0.02f);

        Mixer.Paused = false;
        // Listening ends at 0.95 of a one second clip; had the position moved on during the pause,
        // this sample would be silent.
        Assert.Equal(0.5f * Mixdown.Boost, ear.Listen(0.45f)[^1], 0.001f);
    }

    /// <summary>
    /// Two effects and one music source play at 0.2 each. About -6.02 decibels halves the effects,
    /// giving 0.2 + 0.2 = 0.4; silencing them leaves the music alone.
    /// </summary>
    [Theory]
    [InlineData(0f, 0.6f)]
    [InlineData(-6.0206f, 0.4f)]
    [InlineData(Mixer.Silence, 0.2f)]
    public void SourcesOfOneClipAddUpUnderTheirGroupsLevel(float effectsLevel, float expected)
    {
        var ear = new Ear(host);
        var clip = Level(0.2f, seconds: 1);
        Mixer.SetLevel(SoundGroup.Effects, effectsLevel);
        new SoundSource(clip).Play();
        new SoundSource(clip).Play();
        new SoundSource(clip) { Group = SoundGroup.Music }.Play();

        Assert.All(ear.Listen(0.1f), sample => Assert.Equal(expected * Mixdown.Boost, sample, 0.001f));
    }

    [Fact]
    public void ALoopHasNoGapAndItsStopNoClick()
    {
        var ear = new Ear(host);
        // The short clip and odd pitch make the sound wrap round several times within the second,
        // with joins that fall between output samples.
        var source = new SoundSource(Level(0.5f, seconds: 0.13f)) { Loop = true, Pitch = 0.9f };
        source.Play();
        var level = 0.5f * Mixdown.Boost;
        Assert.All(ear.Listen(1), sample => Assert.Equal(level, sample, 0.001f));

        source.Stop();
        var tail = ear.Listen(0.05f);
        Assert.Equal(0, tail[^1]);
        // The last steady level is put in front so that the very first step of the fade is
        // measured too.
        Assert.True(tail.Prepend(level).Zip(tail, (before, after) => before - after).Max() < 0.01f);
    }

    [Fact]
    public void TheRestGivesWayToSpeechAndComesBack()
    {
        var ear = new Ear(host);
        new SoundSource(Level(0.4f, seconds: 1)) { Loop = true }.Play();
        // The speech itself is silent, so what is heard is the other sound alone, lowered while
        // speech lasts and restored after it.
        new SoundSource(Level(0, seconds: 1)) { IsSpeech = true }.Play();

        Assert.InRange(ear.Listen(0.2f)[^1] / Mixdown.Boost, 0.1f, 0.2f);
        Assert.Equal(0.4f * Mixdown.Boost, ear.Listen(2.5f)[^1], 0.001f);
    }

    [Fact]
    public void ManyLoudSoundsDoNotClip()
    {
        var ear = new Ear(host);
        for (var count = 0; count < 5; count++)
            new SoundSource(Level(0.9f, seconds: 1)).Play();

        // Five sources at 0.9 would add up to 4.5, yet the peak must stay loud without passing 1.
        Assert.InRange(Ear.Peak(ear.Listen(0.5f)), 0.9f, 1);
    }

    [Fact]
    public void AFileKnowsItsLengthAndIsHeardToItsEnd()
    {
        var ear = new Ear(host);
        var clip = Content.File<SoundClip>("VacuumCleanerStart"); // It ends at full power.
        new SoundSource(clip).Play();

        var heard = ear.Listen(clip.Length + 0.5f);
        // Left and right samples alternate, hence the division by two before the sample rate.
        var seconds = Array.FindLastIndex(heard, sample => Math.Abs(sample) > 0.01f) / 2f / Mixdown.SampleRate;
        Assert.Equal(clip.Length, seconds, 0.002f);
    }

    static SoundClip Level(float value, float seconds) =>
        new("Level", [.. Enumerable.Repeat((short)(value * short.MaxValue), (int)(seconds * 22050))], 22050);
}
