/*
 * Opening stores the request, fills the labels and starts waiting for a rewarded video under the
 * request's placement. The sum that a video would pay is worked out whenever the amounts are drawn
 * and kept for PayAndRetry, which credits it and runs the request's purchase again. Success closes
 * the dialog, failure redraws the amounts. Closing or disabling disposes whileOpen, which holds
 * that wait, so both end the offer.
 */
using Engine.Interface;
using Sunmerra.Core;
using Sunmerra.Progress;

namespace Sunmerra.Hub;

/// <summary>Says how many coins are missing, and offers a flight or, when they are few, a video.</summary>
public sealed class NotEnoughCoinsPanelController : Component
{
    /// <summary>The share of a skill's price that the player must have to be offered the video.</summary>
    [Authored(Min = 0, Max = 1)] float adRewardCostPercent = 0.5f;

    /// <summary>The placement of the video for a skill, and for any purchase that names none.</summary>
    [Authored] string rewardedPlacement = Consts.RewardedNames.TrainingNotEnoughCoins;

    [Child(".")] PanelOpenCloseAnimator panelAnimator = null!;
    [Child("titleTxt")] Label titleText = null!;
    [Child("traningCostTxt")] Label costLabelText = null!;
    [Child("coinAmountTraning")] Label trainingCostText = null!;
    [Child("coinAmountYouHave")] Label youHaveText = null!;
    [Child("coinAmountNeedMore")] Label needMoreText = null!;
    [Child("pnlcontinuePlay")] SceneObject playPanelRoot = null!;
    [Child("playBtn")] Button playButton = null!;
    [Child("pnlEarnCoins")] SceneObject earnCoinsRoot = null!;
    [Child("earnCoinBtn")] Button earnCoinsButton = null!;
    [Child("earnCoinAmount")] Label earnCoinsAmountText = null!;
    [Child("btnNoThanks")] Button noThanksButton = null!;

    readonly Scope whileOpen = new();
    NotEnoughCoinsRequest request = new();
    (string Title, string CostLabel)? ownWords;
    int pendingAdReward;

    static DataManager Player => DataManager.Instance;

    /// <summary>
    /// An empty name falls back just as null does, since the pattern needs at least one character.
    /// </summary>
    string Placement => request.RewardedPlacement is [_, ..] named ? named : rewardedPlacement;

    /// <summary>Opens the dialog for a skill.</summary>
    public void Open(SkillSo skill, MainMenu menu) => Open(new NotEnoughCoinsRequest
    {
        Cost = skill.Cost, AdRewardCostPercent = adRewardCostPercent, RewardedPlacement = rewardedPlacement,
        MainMenu = menu, TryCompletePurchase = () => SkillManager.Instance.TryPurchaseSkill(skill),
    });

    /// <summary>Opens the dialog for any purchase.</summary>
    public void Open(NotEnoughCoinsRequest purchase)
    {
        request = purchase;
        // Read from the labels at the first opening only: later they may hold a request's words,
        // which must not become the defaults.
        var words = ownWords ??= (titleText.Text, costLabelText.Text);
        titleText.Text = string.IsNullOrEmpty(request.Title) ? words.Title : request.Title;
        costLabelText.Text = string.IsNullOrEmpty(request.CostLabel) ? words.CostLabel : request.CostLabel;
        playPanelRoot.SetActive(request.ShowPlayPanel);
        ShowAmounts();
        // Ends the wait of an earlier opening before a new one starts, so that one video cannot
        // pay twice.
        whileOpen.Dispose();
        VideoOffer.Await(Placement, whileOpen, PayAndRetry);
        panelAnimator.OpenInFront();
    }

    /// <summary>Closes it. A video that ends after this pays nothing.</summary>
    public void Close()
    {
        whileOpen.Dispose();
        panelAnimator.Close();
    }

    protected override void OnCreate()
    {
        noThanksButton.Clicked.Add(Close);
        playButton.Clicked.Add(OnPlayClicked);
        earnCoinsButton.Clicked.Add(() => AddManager.Instance.ShowRewarded(Placement));
    }

    protected override void OnDisable() => whileOpen.Dispose();

    void ShowAmounts()
    {
        var coins = Math.Max((int)Player.CurrentMoney, 0);
        // With a cost of 100 and a share of 0.5, 60 coins give 40, but 49 give 0, which hides the
        // video's part.
        pendingAdReward = request.AdReward(coins);
        trainingCostText.Text = Money.Dotted(request.Cost);
        youHaveText.Text = Money.Dotted(coins);
        needMoreText.Text = Money.Dotted(request.Missing(coins));
        earnCoinsAmountText.Text = $"+{needMoreText.Text}";
        earnCoinsRoot.SetActive(pendingAdReward > 0);
    }

    void PayAndRetry()
    {
        if (pendingAdReward < 1)
            return;

        // Lives to the end of the method, so it spans the payment, the explicit save and the
        // retried purchase.
        using var write = SaveManager.Instance.AsOneWrite();
        Player.MoneyUpdated(pendingAdReward);
        SaveGameBridge.Persist();
        var name = request.RvName is [_, ..] given ? given : Consts.RvNames.Training;
        AnalyticsService.LogRewardWatched(
            name, Consts.RvPlacements.Meta, Consts.RvRewardTypes.Coin, null, pendingAdReward);
        // After a refusal, or with no purchase to retry, the amounts are drawn anew; once the
        // balance covers the cost the reward is 0 and the video's part disappears.
        if (request.TryCompletePurchase?.Invoke() == true)
            Close();
        else
            ShowAmounts();
    }

    void OnPlayClicked()
    {
        // Closing leaves the request in place, so its action and menu can still be read below.
        Close();
        if (request.OnPlay is { } play)
        {
            play();
            return;
        }
        request.MainMenu?.CloseTraningPanel();
        request.MainMenu?.PlayClicked();
    }
}
