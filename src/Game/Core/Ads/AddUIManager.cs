using Engine.Interface;

namespace Sunmerra.Core;

/// <summary>The pre-roll that announces every interstitial: a countdown, or now and then a panel that waits.</summary>
public sealed class AddUIManager : PersistentSingleton<AddUIManager>
{
    const int CountdownStart = 3;
    const string PreRollShowCountKey = "AddUIManager.PreRollShowCount";

    /// <summary>How many countdowns lie between two panels.</summary>
    [Authored(Min = 1)] int continuePanelEveryNShows = 5;

    [Child(".")] Group adCanvasGroup = null!;
    [Child] SceneObject countdownPanel = null!;
    [Child] Label adTimerText = null!;

    /// <summary>The same picture twice, side by side, so that it can slide by for ever.</summary>
    [Child] Element adImage = null!;

    [Child] SceneObject continuePanel = null!;
    [Child] Button continueButton = null!;

    Routine? countdownRoutine;
    Tween? adImageTween;
    bool pendingWithTimeLoop;

    /// <summary>Begins a pre-roll, in place of one that is under way.</summary>
    public void ActivateAdTimerEvent(bool withTimeLoop)
    {
        if (!AddManager.Instance.IsInterstitialSuppressed)
            BeginPreRoll(withTimeLoop, waits: ShouldShowContinuePanel(IncrementPreRollShowCount()));
    }

    /// <summary>For testers: the pre-roll whose turn it is.</summary>
    public void TestActivateAdTimer() => ActivateAdTimerEvent(withTimeLoop: false);

    /// <summary>For testers: the panel that waits, out of turn and without being counted.</summary>
    public void TestActivateContinuePanel()
    {
        if (!AddManager.Instance.IsInterstitialSuppressed) BeginPreRoll(withTimeLoop: false, waits: true);
    }

    public void OnContinueClicked()
    {
        if (continuePanel.IsActiveSelf) ShowAd();
    }

    public void CloseOverlay()
    {
        CancelOverlayPresentation();
        SetPanelVisible(countdown: false, continuePanelVisible: false);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        if (!IsInstance) return;
        continueButton.Clicked.Listen(WhileAlive, OnContinueClicked);
        CloseOverlay();
    }

    static int IncrementPreRollShowCount()
    {
        var count = Preferences.GetInt(PreRollShowCountKey, 0) + 1;
        Preferences.SetInt(PreRollShowCountKey, count);
        Preferences.Save();
        return count;
    }

    bool ShouldShowContinuePanel(int showCount) => (showCount - 1) % (continuePanelEveryNShows + 1) == 0;

    void BeginPreRoll(bool withTimeLoop, bool waits)
    {
        CancelOverlayPresentation();
        pendingWithTimeLoop = withTimeLoop;
        SetPanelVisible(countdown: !waits, continuePanelVisible: waits);
        AddManager.Instance.PrepareInterstitial();
        if (!waits) countdownRoutine = Run(CountdownAndShowAd());
    }

    IEnumerator<Wait> CountdownAndShowAd()
    {
        adImageTween = Tween.Value(this, 0f, CountdownStart, CountdownStart, Slide).Eased(Ease.Linear);
        for (var left = CountdownStart; left > 0; left--)
        {
            adTimerText.Text = $"Ad {left}";
            yield return Wait.Seconds(1);
        }
        ShowAd();
    }

    void Slide(float widths) => adImage.Object.LocalPosition = new(-(widths % 1) * adImage.Width / 2, 0, 0);

    void ShowAd()
    {
        CloseOverlay();
        AddManager.Instance.ShowInterstitial(pendingWithTimeLoop);
    }

    void SetPanelVisible(bool countdown, bool continuePanelVisible)
    {
        countdownPanel.SetActive(countdown);
        continuePanel.SetActive(continuePanelVisible);
        adCanvasGroup.SetActive(countdown || continuePanelVisible);
    }

    void CancelOverlayPresentation()
    {
        countdownRoutine?.Stop();
        adImageTween?.Kill();
    }
}
