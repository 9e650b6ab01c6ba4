using Sunmerra.Books;
using Sunmerra.Core;

namespace Sunmerra.Flow;

/// <summary>Keeps content out of the first flights until the briefing has introduced it.</summary>
public static class FlightContentTaskGate
{
    /// <summary>The authored unlock levels, or the defaults when there are none.</summary>
    public static FlightContentGateConfigSo Config =>
        Content.FindAsset<FlightContentGateConfigSo>("FlightContentGateConfig") ?? new();

    /// <summary>Whether the briefing of this flight offers to double the budget.</summary>
    public static bool IsX2ContentMoneyRewardedUnlocked(int sceneLevel) =>
        sceneLevel >= Config.X2ContentMoneyRewardedUnlockLevel;

    /// <summary>The last briefing page that is open on this flight.</summary>
    public static int GetLastUnlockedBriefingPageIndex(int sceneLevel, int maxPageIndex)
    {
        var config = Config;
        var page = sceneLevel >= config.EmergencyUnlockLevel ? config.EmergencyBriefingPageIndex
            : sceneLevel >= config.SpecialRequestsUnlockLevel ? config.SpecialRequestsBriefingPageIndex
            : 0;
        return page < 0 ? 0 : Math.Min(page, maxPageIndex);
    }

    /// <summary>Whether it is too early for a task's content on this flight.</summary>
    public static bool ShouldSkipForLevel(BaseTaskSo? task, int sceneLevel)
    {
        if (task is null || task.OverrideLevelGate) return false;
        var config = Config;
        if (IsVacuumContent(task)) return sceneLevel < config.VacuumUnlockLevel;
        if (IsScratchCardContent(task)) return sceneLevel < config.ScratchCardUnlockLevel;

        var page = GetLastUnlockedBriefingPageIndex(sceneLevel, config.EmergencyBriefingPageIndex);
        if (page >= config.EmergencyBriefingPageIndex) return false;
        return (page < config.SpecialRequestsBriefingPageIndex && IsSpecialRequestsContent(task))
            || IsEmergencyContent(task);
    }

    /// <summary>Whether the task is about vacuum cleaning.</summary>
    public static bool IsVacuumContent(BaseTaskSo task) => AnyNameContains(task, "Vacuum");

    /// <summary>Whether the task is about scratch cards.</summary>
    public static bool IsScratchCardContent(BaseTaskSo task) => AnyNameContains(task, "ScratchCard");

    /// <summary>Whether the task is about special requests.</summary>
    public static bool IsSpecialRequestsContent(BaseTaskSo task) =>
        IsOfCategory(task, Consts.ContentCategoryIds.SpecialRequests, "SpecialRequest");

    /// <summary>Whether the task is about an emergency.</summary>
    public static bool IsEmergencyContent(BaseTaskSo task) =>
        IsOfCategory(task, Consts.ContentCategoryIds.Emergency, "Vomit", "Fire", "Turbulence", "FirstAid");

    static bool AnyNameContains(BaseTaskSo task, string word) =>
        Contains(task.Name, word) || Contains(task.TaskName, word) || Contains(task.GetType().Name, word);

    static bool IsOfCategory(BaseTaskSo task, string categoryId, params string[] wordsOfClassName)
    {
        if (task.RequiredContentCategory is { } category) return category.CategoryID == categoryId;
        if (task.RequiredContentSubCategory is { } supply)
            return ContentManager.Instance.GetParentCategory(supply)?.CategoryID == categoryId;
        return wordsOfClassName.Any(word => Contains(task.GetType().Name, word));
    }

    static bool Contains(string? text, string word) =>
        text?.Contains(word, StringComparison.OrdinalIgnoreCase) ?? false;
}
