using System.Diagnostics.CodeAnalysis;
using Sunmerra.Core;
using Sunmerra.Progress;

namespace Sunmerra.Hub;

/// <summary>A page of the training window, with a card for each skill of its category.</summary>
public abstract class TraningCategoryPageController : Component
{
    /// <summary>One card.</summary>
    [Authored] Template itemPrefab = null!;

    readonly Dictionary<SceneObject, List<TraningCategoryItemView>> cardsByRoot = [];

    /// <summary>What is taught here; the window says so before it shows the page.</summary>
    public SkillCategorySo Category { get; set; } = null!;

    IEnumerable<TraningCategoryItemView> Cards =>
        cardsByRoot.Values.SelectMany(cards => cards).Where(card => card.Object.IsActiveSelf);

    /// <summary>The first card whose skill the player does not have.</summary>
    public bool TryGetFirstUnownedItem([NotNullWhen(true)] out TraningCategoryItemView? item) =>
        (item = Cards.FirstOrDefault(card => !SkillManager.Instance.IsSkillOwned(card.Skill))) is not null;

    /// <summary>The card of a skill, if it is on this page.</summary>
    public bool TryGetItemForSkill(SkillSo? skill, [NotNullWhen(true)] out TraningCategoryItemView? item) =>
        (item = Cards.FirstOrDefault(card => card.Skill == skill)) is not null;

    /// <summary>Draws its skills as they stand now.</summary>
    public void Refresh()
    {
        foreach (var (root, skills) in Lists(Category))
        {
            if (!cardsByRoot.TryGetValue(root, out var cards))
                cardsByRoot[root] = cards = [];
            cards.ShowEach(skills.Index(), itemPrefab, root, (card, place) =>
                card.Bind(Category, place.Item, place.Index + 1, hasNextItem: place.Index + 1 < skills.Count));
        }
    }

    /// <summary>Which skills go where; unless a page says otherwise, all of them straight into it.</summary>
    protected virtual IEnumerable<(SceneObject Root, IReadOnlyList<SkillSo> Skills)> Lists(SkillCategorySo category) =>
        [(Object, category.Skills)];
}

public sealed class LanguageTraningPageController : TraningCategoryPageController;
