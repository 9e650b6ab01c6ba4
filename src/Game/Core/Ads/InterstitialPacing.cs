namespace Sunmerra.Core;

/// <summary>The clocks of interstitials: the delay before an install's first, the spacing, and the time loop.</summary>
public sealed class InterstitialPacing : Component
{
    /// <summary>The loop's first pre-roll comes this much before the initial delay is over.</summary>
    const int SecondsOfHeadStart = 10;

    const string HubScene = "MainMenu";

    [Child(".")] ConnectionProbe probe = null!;

    double spacedUntil;

    /// <summary>Until the remote values have been read: no interstitials.</summary>
    public InterstitialRules Rules { get; private set; } = new();

    /// <summary>Whether no clock stands in the way of one.</summary>
    public bool IsDue => IsLive && (!Rules.WithTimeLoop || IsSpaced);

    static bool HasInitialDelayElapsed => IInterstitialRecord.Current is { HasInitialDelayElapsed: true };

    bool IsLive => Rules.Enabled && HasInitialDelayElapsed;

    bool IsSpaced => Clock.Time >= spacedUntil;

    /// <summary>Starts the clocks. The rules hold until the game is started anew.</summary>
    public void Begin(InterstitialRules rules)
    {
        Rules = rules;
        if (!rules.Enabled) return;
        if (rules.WithTimeLoop) Run(InterstitialLoop());
        if (HasInitialDelayElapsed || rules.InitialDelay < 1) EndInitialDelay();
        else After(rules.InitialDelay, EndInitialDelay);
    }

    public bool IsDueAfter(string taskAssetName) => IsLive && IsSpaced && Rules.AfterTasks.Contains(taskAssetName);

    /// <summary>An ad has been seen, so the next interstitial must wait its full time.</summary>
    public void RestartSpacing() => spacedUntil = Clock.Time + Rules.DelayBetweenAds;

    void EndInitialDelay()
    {
        if (!HasInitialDelayElapsed) IInterstitialRecord.Current?.HasInitialDelayElapsed = true;
        probe.Begin();
    }

    IEnumerator<Wait> InterstitialLoop()
    {
        if (!HasInitialDelayElapsed) yield return Wait.Seconds(Rules.InitialDelay - SecondsOfHeadStart);
        while (true)
        {
            if (Scenes.Active?.Name != HubScene) AddUIManager.Instance.ActivateAdTimerEvent(withTimeLoop: true);
            yield return Wait.Seconds(Rules.DelayBetweenAds);
        }
    }
}
