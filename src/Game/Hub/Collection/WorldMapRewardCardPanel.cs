using Engine.Interface;
using Sunmerra.Core;
using Sunmerra.Progress;
using static Sunmerra.Progress.WorldMapCollectionConfigSO;

namespace Sunmerra.Hub;

/// <summary>The card of a region: which cities count for it, and what it pays.</summary>
public sealed class WorldMapRewardCardPanel : Component
{
    /// <summary>The name of one city.</summary>
    [Authored] Template cityPrefab = null!;

    [Child(".")] PanelOpenCloseAnimator panelAnimator = null!;
    [Child] Image panelBackground = null!;
    [Child] Image regionIcon = null!;
    [Child] Label titleText = null!;
    [Child] Label taskText = null!;
    [Child] SceneObject cityList = null!;
    [Child] RewardAmounts amounts = null!;
    [Child] SceneObject rewardIcon = null!;

    readonly List<Label> cities = [];

    /// <summary>The card has closed.</summary>
    public event Action? Closed;

    /// <summary>Whether any of it is to be seen.</summary>
    public bool IsOpen => Object.IsActiveSelf;

    /// <summary>Opens it with the group that it was last given.</summary>
    public void Open() => panelAnimator.OpenInFront();

    /// <summary>Takes it away at once.</summary>
    public void Close() => panelAnimator.CloseImmediate();

    /// <summary>Writes a group onto it.</summary>
    public void Refresh(GroupDefinition group)
    {
        var missing = group.RequiredCount - WorldMapCollectionService.GetGroupVisitedCount(group);
        panelBackground.Sprite = group.PanelBackground;
        regionIcon.ShowSign(group.RegionIcon, group.PinBackground);
        titleText.Text = group.DisplayName;
        taskText.Text = missing > 0 ? $"Land in {missing} more of these cities"
            : WorldMapCollectionService.IsGroupClaimed(group.GroupId) ? "This gift is already yours"
            : "Its gift is waiting on the map";
        amounts.Show(group.GemReward, group.SoftReward);
        rewardIcon.SetActive(WorldMapCollectionService.IsGroupClaimable(group));
        cities.ShowEach(WorldMapCollectionService.GetRegionCities(group), cityPrefab, cityList, ShowCity);
    }

    protected override void OnCreate() => panelAnimator.Closed += () => Closed?.Invoke();

    static void ShowCity(Label label, FlightDestinationSO city)
    {
        var isVisited = DataManager.Instance.IsDestinationVisited(city.Destination);
        (label.Icon, label.Text) = (isVisited ? Sprite.Named("done") : city.Icon, city.DisplayName);
        label.SetClass("done-row", isVisited);
    }
}
