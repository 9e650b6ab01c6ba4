using Engine.Sound;

namespace Sunmerra.Core;

/// <summary>What sounds all the time: either the menu music or the ambience of a place, never both.</summary>
sealed class Backdrop(SoundCatalogue catalogue, ActiveSounds active, Func<ESoundType, SoundSource?> play)
{
    SoundSource? music;
    SoundSource? ambience;
    SoundSource? outgoing;

    public void StartAmbience()
    {
        StopMusic();
        if (ambience is not { IsPlaying: true })
            ambience = play(ESoundType.AirportPublicAmbience);
    }

    public void StartMusic()
    {
        active.Return(outgoing);
        active.Return(ambience);
        if (music is not { IsPlaying: true })
            music = play(ESoundType.MainMenuMusic);
    }

    public void StopMusic() => active.Return(music);

    public void CrossFade(ESoundType type, float seconds)
    {
        if (catalogue.Pick(type) is not { } sound)
        {
            Log.Warning($"Crossfade failed: Sound {type} not found.");
            return;
        }

        // A cross-fade that still runs is called off: its newcomer goes, and the old place fades on from where it is.
        if (active.IsFading(ambience))
            active.Return(ambience);
        else
            outgoing = ambience;

        ambience = sound.CreateSource();
        ambience.Volume = 0;
        active.Start(ambience);
        active.Fade(ambience, sound.Volume, seconds, thenReturn: false);
        active.Fade(outgoing, 0, seconds, thenReturn: true);
    }
}
