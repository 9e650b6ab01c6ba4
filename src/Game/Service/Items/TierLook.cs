using Sunmerra.Books;

namespace Sunmerra.Service;

/// <summary>
/// Shows one of its three children: the plain, better or finest sort, whichever was bought for the flight.
/// </summary>
public sealed class TierLook : Component
{
    /// <summary>The service that it belongs to.</summary>
    [Authored] ServeTierGroup group;

    public override void Check(Problems problems) =>
        problems.Require(Object.Children.Count == 3, nameof(group), "needs one child for each of the three tiers");

    /// <summary>For one that was already there when the supplies were ordered.</summary>
    public void Refresh()
    {
        ServeTierMap.TryGetSelectedTierType(group, out var bought);
        ServeTierMap.TryGetTierIndex(group, bought, out int tier);
        foreach (var look in Object.Children) look.SetActive(look.SiblingIndex == tier);
    }

    protected override void OnEnable() => Refresh();
}
