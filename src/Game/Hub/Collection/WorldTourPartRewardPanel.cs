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

    /// <summary>Whether any of it is to be seen.</summary>
    public bool IsOpen => Object.IsActiveSelf;

    /// <summary>Opens it, if the chapter that it was last given has a reward.</summary>
    public void Open()
    {
        if (shown is not null)
            panelAnimator.OpenInFront();
    }

    /// <summary>Takes it away at once.</summary>
    public void Close() => panelAnimator.CloseImmediate();

    /// <summary>Writes the reward of a chapter onto it.</summary>
    public void Refresh(WorldMapPart part)
    {
        if (!Collection.Config.TryGetChapterReward(part, out shown))
            return;
        var (claimed, all) = (Collection.GetClaimedGroupCountForPart(part), Collection.GetGroupCountForPart(part));
        titleText.Text = $"Grand Gift, Part {(int)part + 1}";
        var isWaiting = Collection.IsChapterClaimable(part);
        taskText.Text = isWaiting ? "For all the cities you've seen"
            : Collection.IsChapterClaimed(part) ? "It's yours, and you've seen the whole world"
            : $"Claim every region's gift first: {claimed}/{all}";
        amounts.Show(shown.GemReward, shown.SoftReward);
        claimButton.Object.SetActive(isWaiting);
    }

    protected override void OnCreate() => claimButton.Clicked.Add(() =>
    {
        // The claim moves the panel on to the next chapter.
        if (shown is not { } claimed || !Collection.TryClaimChapterReward(claimed.Part))
            return;
        Close();
        ChapterRewardClaimed?.Invoke(claimed);
    });
}
