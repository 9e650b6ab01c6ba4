using Engine.Interface;
using Sunmerra.Core;
using Sunmerra.Progress;

namespace Sunmerra.Daily;

/// <summary>The shop's section in which each video climbs one step of the ladder.</summary>
public sealed class AdLadderUIController : Component
{
    const float ProgressPerStep = 0.25f;

    /// <summary>A video that reports its reward twice must not climb two steps.</summary>
    const float DuplicateGrantWindowSeconds = 2;

    /// <summary>The gifts, from the bottom; the last is an outfit.</summary>
    [Authored] List<RewardSO> stepRewards = [];

    /// <summary>Under which its videos are asked for.</summary>
    [Authored] string rewardedPlacement = Consts.RewardedNames.AdLadder;

    /// <summary>Shows what a step has given.</summary>
    [Authored] RewardPopUpController rewardPopUpController = null!;

    [Child] Button watchNextButton = null!;
    [Child] SceneObject ladderSpent = null!;
    [Child] Bar progressFillBar = null!;
    [Child] SceneObject steps = null!;

    float lastGrantedUnscaledTime = float.NegativeInfinity;
    bool isListening, isAskingForTheDay;

    /// <summary>Raised whenever the ladder has been drawn anew.</summary>
    public Signal Changed { get; } = new();

    /// <summary>Finds out the day, and counts the ladder's videos for as long as the shop is open.</summary>
    public void InitializeForOpen(Scope whileOpen)
    {
        isListening = true;
        whileOpen.Add(() => isListening = false);
        VideoOffer.Await(rewardedPlacement, whileOpen, () => ClimbAsync().Forget());
        RefreshVisuals();
        CatchUpAsync().Forget();
    }

    /// <summary>Takes away the popup of the last gift, if it is still there.</summary>
    public void CloseRewardPopup()
    {
        if (rewardPopUpController.IsVisible)
            rewardPopUpController.Hide();
    }

    public override void Check(Problems problems) => problems.Require(
        stepRewards is { Count: AdLadderRules.MaxStepCount } and [.., RandomOutfitRewardSO], nameof(stepRewards),
        $"must be {AdLadderRules.MaxStepCount}, the last of them a random outfit");

    protected override void OnCreate() => watchNextButton.Clicked.Add(() => OnWatchNextClickedAsync().Forget());

    async Task CatchUpAsync()
    {
        await AdLadderRules.EnsureFreshDailyStateAsync();
        RefreshVisuals();
    }

    async Task OnWatchNextClickedAsync()
    {
        if (isAskingForTheDay)
            return;
        isAskingForTheDay = true;
        await CatchUpAsync();
        isAskingForTheDay = false;
        if (isListening && AdLadderRules.WatchedCount < AdLadderRules.MaxStepCount)
            AddManager.Instance.ShowRewarded(rewardedPlacement);
    }

    async Task ClimbAsync()
    {
        if (Clock.UnscaledTime - lastGrantedUnscaledTime < DuplicateGrantWindowSeconds)
            return;
        lastGrantedUnscaledTime = Clock.UnscaledTime;

        // It pays the gift that was shown, even if midnight has passed under the video.
        var prize = AdLadderRules.Climb(stepRewards);
        RefreshVisuals();
        if (prize is not null && isListening)
            rewardPopUpController.Show(prize);
        await CatchUpAsync();
    }

    void RefreshVisuals()
    {
        if (!isListening)
            return;
        var watched = AdLadderRules.WatchedCount;
        progressFillBar.Value = watched * ProgressPerStep;
        foreach (var (index, step) in steps.Children.Index())
            step.Require<AdLadderStepView>().Show(stepRewards[index], index + 1, next: watched + 1);
        watchNextButton.Object.SetActive(watched < AdLadderRules.MaxStepCount);
        ladderSpent.SetActive(watched == AdLadderRules.MaxStepCount);
        Changed.Raise();
    }
}
