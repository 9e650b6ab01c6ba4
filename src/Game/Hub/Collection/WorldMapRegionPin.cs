using Engine.Interface;
using Sunmerra.Progress;
using static Sunmerra.Progress.WorldMapCollectionConfigSO;

namespace Sunmerra.Hub;

/// <summary>A region on the map: how many of its cities are seen, and its gift once that is all of them.</summary>
public sealed class WorldMapRegionPin : Component
{
    const float NudgeSeconds = 0.25f, NudgeSwell = 0.08f;
    const int NudgeSwings = 6;

    /// <summary>Units above its place from which it drops.</summary>
    [Authored] float dropFromOffsetY = 80;

    /// <summary>Real seconds of the drop.</summary>
    [Authored(Min = 0)] float dropDuration = 0.55f;

    [Child(".")] Element root = null!;
    [Child] Button pinButton = null!;
    [Child("imgRegionIcon")] Image regionIcon = null!;
    [Child("txtName")] Label regionNameText = null!;
    [Child("txtCount")] Label visitedCountText = null!;
    [Child] Bar visitedBar = null!;
    [Child] SceneObject giftBadge = null!;
    [Child] SceneObject claimedMark = null!;
    [Child] Button claimButton = null!;

    Action? clicked;
    Action? claimClicked;
    Tween? dropping, nudging;

    /// <summary>The group that it shows.</summary>
    public int GroupId { get; private set; }

    /// <summary>Shows a group as it stands now, and names whom its two buttons tell.</summary>
    public void Bind(GroupDefinition group, Action<GroupDefinition> onClicked, Action<GroupDefinition> onClaimClicked)
    {
        (clicked, claimClicked) = (() => onClicked(group), () => onClaimClicked(group));
        (GroupId, Object.Name) = (group.GroupId, $"Region{group.GroupId}");
        root.Anchor = new Vector2(group.PinAnchorX, group.PinAnchorY);
        regionIcon.ShowSign(group.RegionIcon, group.PinBackground);
        regionNameText.Text = group.DisplayName;

        var visited = WorldMapCollectionService.GetGroupVisitedCount(group);
        var isClaimable = WorldMapCollectionService.IsGroupClaimable(group);
        visitedCountText.Text = $"{visited}/{group.RequiredCount}";
        visitedBar.Value = visited / (float)group.RequiredCount;
        giftBadge.SetActive(isClaimable);
        claimButton.Object.SetActive(isClaimable);
        claimedMark.SetActive(WorldMapCollectionService.IsGroupClaimed(group.GroupId));
    }

    /// <summary>Lets it fall onto the map.</summary>
    public void PlayDropIn()
    {
        dropping?.Kill();
        Object.LocalPosition = new Vector3(0, -dropFromOffsetY, 0);
        dropping = Object.TweenLocalMove(Vector3.Zero, dropDuration).Eased(Ease.OutBounce).Unscaled();
    }

    /// <summary>Answers a tap that opens nothing.</summary>
    public void PlayNudge()
    {
        nudging?.Kill(complete: true);
        nudging = Object.TweenPunchScale(new Vector3(NudgeSwell), NudgeSeconds, NudgeSwings);
    }

    protected override void OnCreate()
    {
        pinButton.Clicked.Add(() => clicked?.Invoke());
        claimButton.Clicked.Add(() => claimClicked?.Invoke());
    }

    protected override void OnDisable()
    {
        dropping?.Kill(complete: true);
        nudging?.Kill(complete: true);
    }
}
