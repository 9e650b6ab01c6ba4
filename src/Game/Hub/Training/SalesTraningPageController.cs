using Sunmerra.Progress;

namespace Sunmerra.Hub;

/// <summary>The page with two ladders: the supplies budget above, the takings aboard below.</summary>
public sealed class SalesTraningPageController : TraningCategoryPageController
{
    [Child] SceneObject topContentRoot = null!;
    [Child] SceneObject bottomContentRoot = null!;

    protected override IEnumerable<(SceneObject, IReadOnlyList<SkillSo>)> Lists(SkillCategorySo category) =>
        new[] { topContentRoot, bottomContentRoot }
            .Zip(category.Groups, (root, group) => (root, (IReadOnlyList<SkillSo>)group.Skills));
}
