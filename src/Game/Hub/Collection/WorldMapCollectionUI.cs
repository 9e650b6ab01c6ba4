using Engine.Interface;
using Sunmerra.Core;
using Sunmerra.Progress;
using static Sunmerra.Progress.WorldMapCollectionConfigSO;
using Collection = Sunmerra.Progress.WorldMapCollectionService;

namespace Sunmerra.Hub;

/// <summary>The world with the cities that the player has seen, and a pin for each region that pays for them.</summary>
public sealed class WorldMapCollectionUI : Component
{
    /// <summary>One region's pin.</summary>
    [Authored] Template regionPinPrefab = null!;

    /// <summary>One city's dot.</summary>
    [Authored] Template cityPinPrefab = null!;

    /// <summary>Opens at a tap on a pin; without it the pin only wobbles.</summary>
    [Authored] WorldMapRewardCardPanel? regionRewardsCard;

    [Child] SceneObject regionPins = null!;
    [Child] SceneObject cityPins = null!;
    [Child] Label partText = null!;
    [Child] Bar visitedBar = null!;
    [Child] Label visitedCounterText = null!;
    [Child] SceneObject regionRewardIco = null!;
    [Child] Label regionRewardCountText = null!;
    [Child] Button partRewardButton = null!;
    [Child] SceneObject partRewardBadge = null!;
    [Child] CompletionBanner newCountry = null!;
    [Child] WorldTourPartRewardPanel partRewardPanel = null!;
    [Child] RewardSuccessPanelController purchaseSuccessPanel = null!;
    [Child("PurchaseSuccessPanel")] PanelOpenCloseAnimator giftAnimator = null!;

    readonly List<WorldMapRegionPin> pins = [];
    readonly List<WorldTourMapPin> cities = [];
    readonly Scope whileOpen = new();

    /// <summary>Raised when the screen begins to leave.</summary>
    public Signal Closed { get; } = new();

    /// <summary>Opens and closes the screen.</summary>
    [Child(".")] public PanelOpenCloseAnimator PanelAnimator { get; init; } = null!;

    /// <summary>Opens the screen: the pins drop in, and a banner names each region whose gift is waiting.</summary>
    public void Open()
    {
        whileOpen.Dispose();
        whileOpen.Add(Leave);
        PanelAnimator.OpenInFront();
        Refresh();
        foreach (var pin in pins.Where(pin => pin.Object.IsActive))
            pin.PlayDropIn();
        newCountry.Announce(Collection.GetClaimableGroups());
    }

    /// <summary>Shows what the active chapter pays.</summary>
    public void OpenPartRewardPanel() => partRewardPanel.Open();

    protected override void OnCreate()
    {
        // A guided tour closes it at once, without the animation.
        PanelAnimator.Closing += whileOpen.Dispose;
        PanelAnimator.Closed += whileOpen.Dispose;
        partRewardButton.Clicked.Add(OpenPartRewardPanel);
        regionRewardsCard?.Closed += ShowWaitingGifts;
        partRewardPanel.ChapterRewardClaimed += reward => purchaseSuccessPanel.ShowWorldTourReward(
            $"PART {(int)reward.Part + 1} COMPLETE!", reward.GemReward, reward.SoftReward);
        giftAnimator.Closing += OfferChapterReward;
    }

    protected override void OnEnable() => Collection.StateChanged.Listen(WhileEnabled, Refresh);

    void Leave()
    {
        var part = Collection.GetActivePart();
        Collection.SetLastSeenVisitedCount(part, Collection.GetVisitedCountForPart(part).Visited);
        regionRewardsCard?.Close();
        partRewardPanel.Close();
        newCountry.Stop();
        Closed.Raise();
    }

    void Refresh()
    {
        var (player, part) = (DataManager.Instance, Collection.GetActivePart());
        var seenOnTop = player.GetAllDestinations().OrderBy(city => player.IsDestinationVisited(city.Destination));
        cities.ShowEach(seenOnTop, cityPinPrefab, cityPins, (pin, city) =>
            pin.Bind(city, player.IsDestinationVisited(city.Destination) ? PinState.Unlocked : PinState.Locked));
        pins.ShowEach(Collection.Config.GetGroupsForPart(part), regionPinPrefab, regionPins,
            (pin, group) => pin.Bind(group, ShowRegion, Claim));

        var (visited, total) = Collection.GetVisitedCountForPart(part);
        partText.Text = $"Part {(int)part + 1}";
        visitedCounterText.Text = $"{visited}/{total}";
        visitedBar.Value = visited / (float)Math.Max(total, 1);
        partRewardBadge.SetActive(Collection.IsChapterClaimable(part));
        partRewardPanel.Refresh(part);
        ShowWaitingGifts();
        if (!Collection.HasAnyClaimableRegion())
            newCountry.Stop();
    }

    /// <summary>The biggest gift of all must not wait behind a button: it follows the last region's.</summary>
    void OfferChapterReward()
    {
        if (PanelAnimator.IsOpen && Collection.IsChapterClaimable(Collection.GetActivePart()))
            OpenPartRewardPanel();
    }

    void ShowWaitingGifts()
    {
        var waiting = Collection.GetClaimableGroups().Count;
        regionRewardIco.SetActive(waiting > 0 && regionRewardsCard is not { IsOpen: true });
        regionRewardCountText.Text = $"{waiting}";
    }

    void ShowRegion(GroupDefinition group)
    {
        if (regionRewardsCard is null)
        {
            pins.Find(pin => pin.GroupId == group.GroupId)?.PlayNudge();
            return;
        }
        regionRewardsCard.Refresh(group);
        regionRewardsCard.Open();
        ShowWaitingGifts();
    }

    void Claim(GroupDefinition group)
    {
        if (Collection.TryClaimGroupReward(group.GroupId))
            purchaseSuccessPanel.ShowWorldTourReward(group.DisplayName, group.GemReward, group.SoftReward);
    }

    // Nothing here calls what follows.

    /// <summary>Closes the screen as its button does.</summary>
    public void CloseScreen() => PanelAnimator.Close();
}
