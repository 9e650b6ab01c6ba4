using Sunmerra.Books;
using Sunmerra.Core;
using static Sunmerra.Flow.TaskRunner;

namespace Sunmerra.Flow;

/// <summary>Which of a flight's two skips an item or a task would use, and whether it can have it.</summary>
public static class AdSkipBucketResolver
{
    /// <summary>Whether it is one of the three pieces of emergency equipment.</summary>
    public static bool IsEmergencyItem(ItemType itemType) =>
        itemType is ItemType.FirstAidKit or ItemType.FireExtinguisher or ItemType.VomitBags;

    public static AdSkipBucket GetBucketForItemType(ItemType itemType) => BucketOf(IsEmergencyItem(itemType));

    /// <summary>Whether it was bought for this flight.</summary>
    public static bool IsItemPurchased(ItemType itemType) =>
        ContentManager.Instance.IsPurchased(itemType);

    public static bool RequiresAdForItem(ItemType itemType) => !IsItemPurchased(itemType);

    /// <summary>Whether the item is missing and its skip is still to be had.</summary>
    public static bool IsAdPathAvailableForItem(ItemType itemType) =>
        RequiresAdForItem(itemType) && IsFlowAdSkipAvailable(GetBucketForItemType(itemType));

    /// <summary>Whether this flight has not used the skip yet.</summary>
    public static bool IsFlowAdSkipAvailable(AdSkipBucket bucket) => FindInstance()?.IsAdSkipAvailable(bucket) ?? true;

    /// <summary>Whether the offer on a drop point shows to a player who is pushing a trolley.</summary>
    public static bool AllowsAdSkipUiWhilePushing(ITaskTarget? effectiveTarget) =>
        effectiveTarget is IAdSkipOffer { IsOfferedWhilePushing: true } offer && offer.HasAdPathAvailable();

    /// <summary>By the name of an item's or a drop point's class.</summary>
    public static AdSkipBucket GetBucketForTypeName(string? typeName) => BucketOf(
        HasAny(typeName, "FirstAidPointRelease", "FirePointRelease", "FirstAidKit", "VomitBag", "FireExtinguisher"));

    /// <summary>By the name of its class, else by what it works on, else by the supply that it needs.</summary>
    public static AdSkipBucket GetBucketForTask(BaseTaskSo? task)
    {
        if (task is null) return AdSkipBucket.Special;
        if (HasAny(task.GetType().Name, "Vomit", "Turbulence", "Fire", "FirstAid")) return AdSkipBucket.Emergency;

        var target = task.TargetObjectTypeName is [_, ..] own ? own : task.ReleaseAreaTypeName;
        if (HasAny(target, "FirstAid", "Vomit", "Fire")) return GetBucketForTypeName(target);

        return BucketOf(task.RequiredContentCategory?.CategoryID switch
        {
            Consts.ContentCategoryIds.Emergency => true,
            Consts.ContentCategoryIds.SpecialRequests => false,
            _ => task.RequiredContentSubCategory is { } supply && IsEmergencyItem(supply.ItemType),
        });
    }

    /// <summary>Whether only a skip could serve the task, and that skip is used.</summary>
    public static bool ShouldSkipTaskForConsumedBucket(BaseTaskSo? task) =>
        task is { AllowWhenRequirementsMissing: true, WouldUseAdPathWithoutPurchase: true }
        && !IsFlowAdSkipAvailable(GetBucketForTask(task));

    static AdSkipBucket BucketOf(bool isEmergency) => isEmergency ? AdSkipBucket.Emergency : AdSkipBucket.Special;

    static bool HasAny(string? name, params string[] words) =>
        name is not null && words.Any(word => name.Contains(word, StringComparison.OrdinalIgnoreCase));

    // Nothing here calls what follows.

    /// <summary>Whether it is one of the ten extras that passengers ask for.</summary>
    public static bool IsSpecialItem(ItemType itemType) => Extra.All.Any(extra => extra.Supply == itemType);

    /// <inheritdoc cref="BaseTaskSo.WouldUseAdPathWithoutPurchase"/>
    public static bool TaskWouldUseAdPathWithoutPurchase(BaseTaskSo? task) =>
        task?.WouldUseAdPathWithoutPurchase ?? false;
}
