using Sunmerra.Hub;
using Sunmerra.Progress;
using static Sunmerra.Core.Consts.PlayerPrefKeys;

namespace Sunmerra.Tours;

/// <summary>
/// The tablet's tours that are due: those of panels first, then those of features. Ahead of both go those that were due
/// on arrival, or a player who is quicker than the count-up would be led past them into the next flight.
/// </summary>
sealed class TourQueue(CharacterRoomTutorialConfigSO config, MainMenu menu)
{
    readonly List<CharacterRoomTutorialEntryConfig> waiting = [];
    List<CharacterRoomTutorialEntryConfig> dueOnArrival = [];

    public bool IsEmpty => waiting.Count == 0;

    /// <summary>Whether a feature's tour is among them, which nothing but the count-up holds back.</summary>
    public bool HoldsFeature => waiting.Exists(tour => !tour.IsPanelOpenTrigger && IsDue(tour));

    static DataManager Player => DataManager.Instance;

    /// <summary>Queues a tour, if it is due.</summary>
    public void Offer(CharacterRoomTutorialEntryConfig? tour)
    {
        if (tour is not null && IsDue(tour) && !waiting.Contains(tour)) waiting.Add(tour);
    }

    /// <summary>Writes off the tours whose visit is past, and queues those of the features that are unlocked.</summary>
    public void CatchUp()
    {
        foreach (var tour in config.Tutorials.Where(tour => !tour.IsPanelOpenTrigger))
        {
            var hasExpired = FlightsFor(tour) is > 0 and var flights && SaveGameBridge.GetPlaythroughCount() > flights;
            if (hasExpired && !SaveGameBridge.IsTutorialCompleted(tour.TutorialId))
                SaveGameBridge.MarkTutorialCompleted(tour.TutorialId);
            if (SaveGameBridge.IsUiUnlock(tour.UnlockTriggerKey)) Offer(tour);
        }
        dueOnArrival = [.. waiting];
    }

    /// <summary>Takes out the first that may start now.</summary>
    public CharacterRoomTutorialEntryConfig? Take(Func<CharacterRoomTutorialEntryConfig, bool> mayStart)
    {
        waiting.RemoveAll(tour => !IsDue(tour));
        var next = waiting
            .OrderByDescending(dueOnArrival.Contains)
            .ThenBy(tour => tour.IsPanelOpenTrigger ? -1 : menu.GetHudUnlockBindingIndex(tour.UnlockTriggerKey))
            .FirstOrDefault(mayStart);
        if (next is not null) waiting.Remove(next);
        return next;
    }

    public bool IsDue(CharacterRoomTutorialEntryConfig tour) =>
        !SaveGameBridge.IsTutorialCompleted(tour.TutorialId) && (tour.IsPanelOpenTrigger
            ? tour.IsDueOnOpening()
            : FlightsFor(tour) is var flights && (flights == 0 || flights == SaveGameBridge.GetPlaythroughCount()));

    int FlightsFor(CharacterRoomTutorialEntryConfig tour) =>
        tour.RequiredPlaythroughCount > 0 ? tour.RequiredPlaythroughCount
        : menu.GetHudUnlockRequiredPlaythroughCount(tour.UnlockTriggerKey) is > 0 and var flights ? flights
        : tour.UnlockTriggerKey == UiUnlocks.PromotionUnlocked ? 1 : 0;
}
