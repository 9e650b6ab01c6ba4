using static Sunmerra.Core.Consts.PlayerPrefKeys;

namespace Sunmerra.Progress;

// What happens only once in a player's life: tutorials, announcements of features, some reports.
public static partial class SaveGameBridge
{
    /// <summary>Whether a tutorial is done.</summary>
    public static bool IsTutorialCompleted(string? tutorialId) =>
        Data is { } data && !string.IsNullOrWhiteSpace(tutorialId) && tutorialId switch
        {
            Tutorials.MovementTutorial => data.MovementTutorialCompleted == 1,
            Tutorials.SafetyBriefingQteHand => data.SafetyBriefingQteHandCompleted == 1,
            _ => data.CompletedTutorialIds.Contains(tutorialId),
        };

    /// <summary>Stores a tutorial as done.</summary>
    public static void MarkTutorialCompleted(string? tutorialId)
    {
        if (string.IsNullOrWhiteSpace(tutorialId))
            return;

        Change(data =>
        {
            if (tutorialId == Tutorials.MovementTutorial)
                data.MovementTutorialCompleted = 1;
            else if (tutorialId == Tutorials.SafetyBriefingQteHand)
                data.SafetyBriefingQteHandCompleted = 1;
            else if (!data.CompletedTutorialIds.Contains(tutorialId))
                data.CompletedTutorialIds.Add(tutorialId);
        });
    }

    /// <summary>Whether a feature's panel has been shown.</summary>
    public static bool IsNewFeatureShown(string? featureId) =>
        !string.IsNullOrWhiteSpace(featureId) && Data?.ShownNewFeatureIds.Contains(featureId) == true;

    /// <summary>Stores a feature's panel as shown.</summary>
    public static void MarkNewFeatureShown(string? featureId)
    {
        if (!string.IsNullOrWhiteSpace(featureId))
            AddOnce(Data?.ShownNewFeatureIds, featureId);
    }

    /// <summary>True when this quest has not been reported before. The mark is saved with the next write.</summary>
    public static bool TryMarkAnalyticsQuestKey(int keyHash) =>
        Data is not { } data || World.Local<AnalyticsKeyIndex>().TryAdd(data.LoggedQuestEventKeys, keyHash);

    /// <summary>True when this step has not been reported before. The mark is saved with the next write.</summary>
    public static bool TryMarkAnalyticsTutorialStepKey(int keyHash) =>
        Data is not { } data || World.Local<AnalyticsKeyIndex>().TryAdd(data.LoggedTutorialStepKeys, keyHash);

    /// <summary>Saves if reports have been marked since the last call.</summary>
    public static void PersistAnalyticsKeys()
    {
        var index = World.Local<AnalyticsKeyIndex>();
        if (!IsReady || !index.IsDirty)
            return;

        index.IsDirty = false;
        Persist();
    }

    // The saved lists only grow, so each gets a set beside it; a replaced record brings new lists and so new sets.
    sealed class AnalyticsKeyIndex
    {
        readonly Dictionary<List<int>, HashSet<int>> sets = [];

        public bool IsDirty { get; set; }

        public bool TryAdd(List<int> saved, int key)
        {
            if (!sets.TryGetValue(saved, out var set))
                sets[saved] = set = [.. saved];
            if (!set.Add(key))
                return false;

            saved.Add(key);
            IsDirty = true;
            return true;
        }
    }
}
