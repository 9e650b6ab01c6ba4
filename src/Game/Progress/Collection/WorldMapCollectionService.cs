using System.Diagnostics.CodeAnalysis;
using static Sunmerra.Progress.WorldMapCollectionConfigSO;

namespace Sunmerra.Progress;

/// <summary>
/// The rules of the collection of cities. Every answer is worked out afresh from the visits and the saved claims.
/// </summary>
public static class WorldMapCollectionService
{
    /// <summary>Raised after every claim. An arrival does not raise it: no screen is open then.</summary>
    public static Signal StateChanged => World.Local<Listeners>().StateChanged;

    /// <summary>The regions and their rewards.</summary>
    public static WorldMapCollectionConfigSO Config => RuntimeInstance;

    static DataManager Player => DataManager.Instance;

    /// <summary>Tells the screens that visits have changed behind their back.</summary>
    public static void NotifyStateChanged() => StateChanged.Raise();

    /// <summary>The second chapter begins with the claim of the first one's reward.</summary>
    public static WorldMapPart GetActivePart() =>
        IsChapterClaimed(WorldMapPart.Part1) ? WorldMapPart.Part2 : WorldMapPart.Part1;

    /// <summary>All cities that count for a group's region, seen or not.</summary>
    public static IEnumerable<FlightDestinationSO> GetRegionCities(GroupDefinition group) =>
        Player.GetAllDestinations().Where(city => group.Continents.Contains(city.Continent));

    /// <summary>The visited cities of its region that fall to this group.</summary>
    public static int GetGroupVisitedCount(GroupDefinition group)
    {
        var visited = GetRegionCities(group).Count(city => Player.IsDestinationVisited(city.Destination));
        return Math.Clamp(visited - Config.CitiesBefore(group), 0, group.RequiredCount);
    }

    /// <summary>Whether a group has all its cities.</summary>
    public static bool IsGroupComplete(GroupDefinition group) => GetGroupVisitedCount(group) >= group.RequiredCount;

    /// <summary>Whether its gift was taken.</summary>
    public static bool IsGroupClaimed(int groupId) => SaveGameBridge.IsWorldMapGroupClaimed(groupId);

    /// <summary>Whether its gift is waiting, be its chapter the active one or not.</summary>
    public static bool IsGroupClaimable(GroupDefinition group) =>
        SaveGameBridge.IsReady && IsGroupComplete(group) && !IsGroupClaimed(group.GroupId);

    /// <summary>The groups of the active chapter whose gifts are waiting.</summary>
    public static List<GroupDefinition> GetClaimableGroups() =>
        Config.GetGroupsForPart(GetActivePart()).FindAll(IsGroupClaimable);

    /// <summary>The first group of the active chapter whose gift is waiting.</summary>
    public static bool TryGetNextClaimableGroup([NotNullWhen(true)] out GroupDefinition? group) =>
        (group = GetClaimableGroups().FirstOrDefault()) is not null;

    /// <summary>Whether a group's gift is waiting.</summary>
    public static bool HasAnyClaimableRegion() => TryGetNextClaimableGroup(out _);

    /// <summary>How many groups a chapter has.</summary>
    public static int GetGroupCountForPart(WorldMapPart part) => Config.GetGroupsForPart(part).Count;

    /// <summary>How many of them are claimed.</summary>
    public static int GetClaimedGroupCountForPart(WorldMapPart part) =>
        Config.GetGroupsForPart(part).Count(group => IsGroupClaimed(group.GroupId));

    /// <summary>Whether a chapter's own gift was taken.</summary>
    public static bool IsChapterClaimed(WorldMapPart part) => SaveGameBridge.IsWorldMapChapterClaimed((int)part);

    /// <summary>Whether it is waiting: the chapter is the active one, and all its groups are claimed.</summary>
    public static bool IsChapterClaimable(WorldMapPart part) =>
        part == GetActivePart() && !IsChapterClaimed(part)
        && GetGroupCountForPart(part) is > 0 and var groups && GetClaimedGroupCountForPart(part) == groups;

    /// <summary>The cities that a chapter has, and those that it asks for.</summary>
    public static (int Visited, int Total) GetVisitedCountForPart(WorldMapPart part) =>
        (Config.GetGroupsForPart(part).Sum(GetGroupVisitedCount), Config.GetDestinationTotalForPart(part));

    /// <summary>The cities that a chapter had when the player last looked.</summary>
    public static int GetLastSeenVisitedCount(WorldMapPart part) =>
        SaveGameBridge.GetWorldMapLastSeenVisitedCount((int)part);

    /// <summary>Saves how many cities a chapter has, as the player has now seen it.</summary>
    public static void SetLastSeenVisitedCount(WorldMapPart part, int count) =>
        SaveGameBridge.SetWorldMapLastSeenVisitedCount((int)part, count);

    /// <summary>Whether a chapter has gained a city since then.</summary>
    public static bool HasNewVisitSinceLastSeen(WorldMapPart part) =>
        GetVisitedCountForPart(part).Visited > GetLastSeenVisitedCount(part);

    /// <summary>Pays the waiting gift of a group of the active chapter.</summary>
    public static bool TryClaimGroupReward(int groupId)
    {
        if (!Config.TryGetGroup(groupId, out var group) || group.Part != GetActivePart() || !IsGroupClaimable(group))
            return false;
        Claim(() => SaveGameBridge.MarkWorldMapGroupClaimed(groupId), group.GemReward, group.SoftReward);
        return true;
    }

    /// <summary>Pays a chapter's waiting gift.</summary>
    public static bool TryClaimChapterReward(WorldMapPart part)
    {
        if (!IsChapterClaimable(part) || !Config.TryGetChapterReward(part, out var reward))
            return false;
        Claim(() => SaveGameBridge.MarkWorldMapChapterClaimed((int)part), reward.GemReward, reward.SoftReward);
        return true;
    }

    static void Claim(Action markClaimed, int gems, int coins)
    {
        using (SaveManager.Instance.AsOneWrite())
        {
            markClaimed();
            if (gems > 0)
                Player.GemUpdated(gems);
            if (coins > 0)
                Player.MoneyUpdated(coins);
        }
        NotifyStateChanged();
    }

    sealed class Listeners
    {
        public Signal StateChanged { get; } = new();
    }

    // Nothing here calls what follows.

    /// <summary>Whether a region's or the chapter's gift is waiting.</summary>
    public static bool HasAnyClaimable() => HasAnyClaimableRegion() || IsChapterClaimable(GetActivePart());
}
