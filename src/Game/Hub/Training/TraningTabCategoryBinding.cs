using Sunmerra.Progress;

namespace Sunmerra.Hub;

/// <summary>One tab of the training window.</summary>
[Authored]
public sealed class TraningTabCategoryBinding
{
    /// <summary>What is taught there.</summary>
    public SkillCategorySo Category { get; init; } = null!;

    /// <summary>Opens it.</summary>
    public TraningTabButtonUI TabButton { get; init; } = null!;

    /// <summary>Holds its cards.</summary>
    public TraningCategoryPageController PageController { get; init; } = null!;
}
