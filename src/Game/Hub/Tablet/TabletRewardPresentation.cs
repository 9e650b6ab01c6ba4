using Engine.Interface;
using Sunmerra.Core;
using Sunmerra.Progress;

namespace Sunmerra.Hub;

/// <summary>
/// Shows on the tablet what the last flight earned: the level bar fills and the money counts up. Whatever the player
/// left uncollected is paid first. The debt is cleared only at the end, so an interrupted showing comes again.
/// </summary>
public sealed class TabletRewardPresentation : Component
{
    const float LongestLevelAnimationSeconds = 8;

    /// <summary>Real seconds between the tablet's opening and the showing.</summary>
    [Authored(Min = 0)] float delaySeconds = 1;

    /// <summary>Seconds of the count-up.</summary>
    [Authored(Min = 0)] float countSeconds = 0.85f;

    /// <summary>How the count-up slows down.</summary>
    [Authored] Ease countEase = Ease.OutQuart;

    /// <summary>How much the number swells as it starts.</summary>
    [Authored(Min = 0)] float introPunchScale = 0.18f;

    /// <summary>How much it swells as it arrives.</summary>
    [Authored(Min = 0)] float finishPunchScale = 0.22f;

    /// <summary>Seconds of each swelling.</summary>
    [Authored(Min = 0)] float punchSeconds = 0.38f;

    /// <summary>The flash at the end.</summary>
    [Authored] Color highlightColor = new(0.55f, 1, 0.65f);

    /// <summary>Seconds into the flash.</summary>
    [Authored(Min = 0)] float highlightInSeconds = 0.12f;

    /// <summary>Seconds out of the flash.</summary>
    [Authored(Min = 0)] float highlightOutSeconds = 0.28f;

    [Child] LevelSystemUI levelSystemUI = null!;
    [Child] CurrencyCounters currencyPanel = null!;

    bool isMoneyShown, isHurried;

    /// <summary>Whether the showing is under way.</summary>
    public bool IsPlaying { get; private set; }

    /// <summary>Whether pay has been counted up, now or on an earlier day, and so the money stays in view.</summary>
    public bool HasShownMoney => isMoneyShown || !IsOwed && SaveGameBridge.GetPlaythroughCount() > 0;

    /// <summary>Until the hub's guided tour is over, its steps start the two halves; nothing plays by itself.</summary>
    public static bool IsTourOver =>
        SaveGameBridge.IsTutorialCompleted(Consts.PlayerPrefKeys.Tutorials.CharacterRoomMapRouteCompleted);

    static DataManager Player => DataManager.Instance;

    static bool IsOwed => Player.HasTabletRewardPresentationPending;

    /// <summary>Plays the showing, if one is owed and none runs.</summary>
    public void TryPlay()
    {
        if (IsOwed && IsTourOver && !IsPlaying)
            PlayBothHalves().Forget();
    }

    /// <summary>Shows the rest of it at once.</summary>
    public void Hurry() => isHurried = true;

    /// <summary>During the tour: fills the level bar.</summary>
    public void PlayTabletLevelRewardAnimation()
    {
        if (!IsOwed || IsTourOver)
            return;

        PayAndHoldBack();
        levelSystemUI.AnimateToCurrentProgress();
    }

    /// <summary>During the tour: counts the money up, which ends the showing.</summary>
    public void PlayTabletMoneyRewardAnimation()
    {
        if (!IsOwed || IsTourOver || IsPlaying)
            return;

        IsPlaying = true;
        PayAndHoldBack();
        CountUp().OnComplete(Finish);
    }

    protected override void OnStart()
    {
        if (IsOwed)
            currencyPanel.HeldMoney = (int)Player.PresentationBaselineMoney;
    }

    async Task PlayBothHalves()
    {
        IsPlaying = true;
        PayAndHoldBack();
        levelSystemUI.ApplyPresentationBaselineIfPending();
        var start = Clock.UnscaledTime + delaySeconds;
        await Wait.Until(() => isHurried || Clock.UnscaledTime >= start, Lifetime);

        var counting = CountUp();
        var filling = levelSystemUI.AnimateToCurrentProgress();
        var deadline = start + LongestLevelAnimationSeconds;
        await Wait.Until(
            () => isHurried || !counting.IsRunning && (!filling.IsRunning || Clock.UnscaledTime > deadline), Lifetime);
        if (isHurried)
        {
            counting.Kill(complete: true);
            filling.Kill(complete: true);
        }
        Finish();
    }

    void PayAndHoldBack()
    {
        currencyPanel.HeldMoney ??= (int)Player.PresentationBaselineMoney;
        currencyPanel.Object.SetActive(isMoneyShown = true);
        Player.TryGrantPendingLevelEndMoney(1, out _);
    }

    void Finish()
    {
        currencyPanel.HeldMoney = null;
        Player.ClearTabletRewardPresentationPending();
        IsPlaying = false;
    }

    Tween CountUp()
    {
        var (from, to) = ((int)Player.PresentationBaselineMoney, (int)Player.CurrentMoney);
        var number = currencyPanel.MoneyText;
        var count = Tween.Value(this, from, to, from == to ? 0 : countSeconds,
            money => currencyPanel.HeldMoney = Maths.RoundToInt(money));
        return new Sequence(this)
            .Append(count.Eased(countEase))
            .Join(number.Object.TweenPunchScale(new Vector3(introPunchScale), punchSeconds))
            .Append(number.Object.TweenPunchScale(new Vector3(finishPunchScale), punchSeconds))
            .Append(number.TweenColor(highlightColor, highlightInSeconds))
            .Append(number.TweenColor(number.Color, highlightOutSeconds));
    }
}
