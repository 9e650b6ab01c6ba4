using Engine.Interface;
using Sunmerra.Books;
using Sunmerra.Core;
using Sunmerra.Progress;

namespace Sunmerra.Hud;

/// <summary>The two ways out: take the pay as it is, or half as much again for watching an ad.</summary>
public sealed class CollectButtons : LevelEndPart
{
    const string Placement = Consts.RewardedNames.X2CoinLevelEnd;

    /// <summary>The total, which moves up to make room.</summary>
    [Authored] Element totalSection = null!;

    /// <summary>Seconds of each slide: first the total, then both buttons.</summary>
    [Authored(Min = 0)] float slideDuration = 0.3f;

    [Child] Button collectButton = null!;
    [Child] Button rewardedButton = null!;
    [Child] Label rewardedAmount = null!;
    [Child] SceneObject rewardedShine = null!;

    /// <summary>Points at the button for a beginner, and never at a refusal.</summary>
    [Child] SceneObject tapHint = null!;

    /// <summary>Sets the buttons up, still hidden and locked.</summary>
    public void Prepare(bool offersAd)
    {
        rewardedButton.Object.SetActive(offersAd);
        collectButton.Text = offersAd ? "NO THANKS" : "COLLECT";
        collectButton.SetClass("refusal", offersAd);
        tapHint.SetActive(!offersAd);
        ShowAmounts();
    }

    /// <summary>Writes what the ad would pay.</summary>
    public void ShowAmounts() => rewardedAmount.Text = $"{Screen.Settlement!.RewardedTotal}";

    /// <summary>Moves the total up and the buttons in.</summary>
    public void SlideIn()
    {
        SlideHome(totalSection, slideDuration);
        SlideHome(collectButton, slideDuration).Delayed(slideDuration);
        SlideHome(rewardedButton, slideDuration)
            .Delayed(slideDuration)
            .OnComplete(() => rewardedShine.SetActive(true));
    }

    /// <summary>Lets the buttons be pressed.</summary>
    public void Unlock()
    {
        collectButton.Interactable = true;
        rewardedButton.Interactable = !Screen.Settlement!.Snapshot.RewardedApplied;
    }

    protected override void OnEnable()
    {
        collectButton.Clicked.Listen(WhileEnabled, () => Screen.PayAndLeave(1));
        rewardedButton.Clicked.Listen(WhileEnabled, WatchAd);
        EventManager.Subscribe<RewardedAdSuccess>(OnRewarded, WhileEnabled);
        EventManager.Subscribe(Consts.EventNames.RewardedAdClosed, OnAdClosed, WhileEnabled);
    }

    void WatchAd()
    {
        if (!AddManager.Instance.ShowRewarded(Placement))
            return;

        rewardedButton.Interactable = false;
        SaveGameBridge.Persist();
    }

    // Should the ad have paid, its reward follows in this same call and the screen is on its way out.
    void OnAdClosed()
    {
        if (collectButton.Interactable)
            Unlock();
    }

    void OnRewarded(RewardedAdSuccess reward)
    {
        if (reward.RewardedName == Placement)
            Screen.PayAndLeave(LevelEndSettlement.AdMultiplier);
    }
}
