using Engine.Interface;
using Sunmerra.Core;
using Sunmerra.Progress;
using static Sunmerra.Progress.WorldMapCollectionConfigSO;
using Collection = Sunmerra.Progress.WorldMapCollectionService;

namespace Sunmerra.Hub;

/// <summary>What a whole chapter of the collection pays, with the button that claims it.</summary>
public sealed class WorldTourPartRewardPanel : Component
{
    [Child(".")] PanelOpenCloseAnimator panelAnimator = null!;
    [Child] Label titleText = null!;
    [Child] Label taskText = null!;
    [Child] RewardAmounts amounts = null!;
    [Child] Button claimButton = null!;

    ChapterRewardDefinition? shown;

    /// <summary>Raised with the reward that was just paid.</summary>
    public event Action<ChapterRewardDefinition>? ChapterRewardClaimed;

    /// <summary>Shows the reward of a chapter, if it has one.</summary>
    public void Open(WorldMapPart part)
    {
        if (!Collection.Config.TryGetChapterReward(part, out shown))
            return;
        var (claimed, all) = (Collection.GetClaimedGroupCountForPart(part), Collection.GetGroupCountForPart(part));
        titleText.Text = $"The gift for Part {(int)part + 1}";
        taskText.Text = Collection.IsChapterClaimed(part)
            ? "You have had it, and seen the whole world."
            : $"Claim the gifts of all its regions: {claimed}/{all}";
        amounts.Show(shown.GemReward, shown.SoftReward);
        claimButton.Object.SetActive(Collection.IsChapterClaimable(part));
        panelAnimator.OpenInFront();
    }

    protected override void OnCreate() => claimButton.Clicked.Add(() =>
    {
        if (shown is null || !Collection.TryClaimChapterReward(shown.Part))
            return;
        panelAnimator.CloseImmediate();
        ChapterRewardClaimed?.Invoke(shown);
    });
}
