using Engine.Sound;

namespace Sunmerra.Core;

/// <summary>
/// Keeps the game quiet while ads are open, and sees to it that the sound comes back whatever they do.
/// </summary>
public sealed class AdSilence : Component
{
    public const float AdAudioMuteWatchdogSeconds = 240;

    int openAds;
    bool hasLostFocus;
    CancellationTokenSource? watchdog;

    public void MuteGameAudioForAd()
    {
        if (++openAds > 1) return;
        (hasLostFocus, Mixer.Paused) = (false, true);
        watchdog = CancellationTokenSource.CreateLinkedTokenSource(Lifetime);
        AdAudioMuteWatchdog(watchdog.Token).Forget();
    }

    public void UnmuteGameAudioAfterAd()
    {
        if (openAds > 0 && --openAds == 0) RestoreGameAudio();
    }

    public void RestoreGameAudio()
    {
        watchdog?.Cancel();
        watchdog?.Dispose();
        (openAds, hasLostFocus, watchdog, Mixer.Paused) = (0, false, null, false);
    }

    protected override void OnCreate()
    {
        var world = World.Current;
        world.FocusChanged += OnFocusChanged;
        WhileAlive.Add(() => world.FocusChanged -= OnFocusChanged);
    }

    // An ad that took the player elsewhere may never report its end.
    void OnFocusChanged(bool hasFocus)
    {
        if (openAds == 0) return;
        if (!hasFocus) hasLostFocus = true;
        else if (hasLostFocus) RestoreGameAudio();
    }

    async Task AdAudioMuteWatchdog(CancellationToken token)
    {
        await Wait.RealSeconds(AdAudioMuteWatchdogSeconds, token);
        Log.Warning("[AddManager] Ad audio mute watchdog fired; restoring game audio.");
        RestoreGameAudio();
    }
}
