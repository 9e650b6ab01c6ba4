using Sunmerra.Core;

namespace Sunmerra.Cinematics;

/// <summary>Plays sounds for as long as a film lasts, and lets them die away when it ends or is skipped.</summary>
public sealed class FilmScore : Component
{
    const float FadeSeconds = 0.4f;

    /// <summary>Music and ambience, all begun together.</summary>
    [Authored] ESoundType[] sounds = [];

    protected override void OnStart()
    {
        foreach (var sound in sounds)
            if (sound.Play() is { } source)
                WhileEnabled.Add(() => source.FadeOutSound(FadeSeconds));
    }
}
