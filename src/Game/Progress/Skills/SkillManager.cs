using Sunmerra.Core;

namespace Sunmerra.Progress;

/// <summary>
/// Sells skills, grants the free ones, and adds up what the owned ones do. Ownership lives in the save.
/// </summary>
public sealed class SkillManager : PersistentSingleton<SkillManager>
{
    /// <summary>All fields of training, in the order they are shown.</summary>
    [Authored] List<SkillCategorySo> allCategories = [];

    /// <summary>Raised when a skill becomes owned, bought or granted.</summary>
    public event Action<SkillCategorySo?, SkillSo>? OnSkillPurchased;

    static int CharacterLevel => DataManager.Instance.LevelNumber;

    IEnumerable<SkillSo> AllSkills =>
        allCategories.SelectMany(category => category.Skills).DistinctBy(skill => skill.SkillID);

    /// <summary>Tells a listener of every skill that becomes owned, until the scope ends.</summary>
    public void WatchPurchases(Scope scope, Action<SkillSo> listener)
    {
        void Tell(SkillCategorySo? category, SkillSo skill) => listener(skill);

        OnSkillPurchased += Tell;
        scope.Add(() => OnSkillPurchased -= Tell);
    }

    /// <summary>All fields of training, in the order they are shown.</summary>
    public IReadOnlyList<SkillCategorySo> GetAllCategories() => allCategories;

    /// <summary>The category of an id, if there is one.</summary>
    public SkillCategorySo? GetCategoryByID(string categoryId) =>
        allCategories.Find(category => category.CategoryID == categoryId);

    /// <summary>The first category that lists a skill.</summary>
    public SkillCategorySo? GetCategoryForSkill(SkillSo skill) =>
        allCategories.Find(category => category.Skills.Contains(skill));

    /// <summary>The skills of a category, group by group; none for an unknown id.</summary>
    public IReadOnlyList<SkillSo> GetSkillsByCategory(string categoryId) => GetCategoryByID(categoryId)?.Skills ?? [];

    /// <summary>The skill at a place in a category, if there is one.</summary>
    public SkillSo? GetSkillInCategoryByIndex(string categoryId, int oneBasedIndex) =>
        GetCategoryByID(categoryId)?.GetLevelData(oneBasedIndex);

    /// <summary>All that a job asks for, its language first.</summary>
    public IEnumerable<SkillSo> SkillsNeededFor(AirlineRequirementObject job) =>
        GetSkillInCategoryByIndex(Consts.SkillNames.Language, job.RequiredLanguageIndex) is { } language
            ? job.RequiredSkills.Prepend(language)
            : job.RequiredSkills;

    /// <summary>Whether a skill is learnt; false for none.</summary>
    public bool IsSkillOwned(SkillSo? skill) => skill is not null && IsSkillOwned(skill.SkillID);

    /// <summary>The same by id.</summary>
    public bool IsSkillOwned(string skillId) => SaveGameBridge.IsSkillOwned(skillId);

    /// <summary>How many skills of a category are owned, whichever they are.</summary>
    public int GetOwnedCountInCategory(string categoryId) => GetSkillsByCategory(categoryId).Count(IsSkillOwned);

    /// <summary>How far a category is trained: that same count, not the place of the highest skill.</summary>
    public int GetCategoryLevel(string categoryId) => GetOwnedCountInCategory(categoryId);

    /// <summary>What stands between the player and a skill, money aside.</summary>
    public SkillState GetSkillState(SkillSo skill)
    {
        if (IsSkillOwned(skill))
            return SkillState.Owned;
        if (CharacterLevel < skill.RequiredCharacterLevel)
            return SkillState.LockedByLevel;
        return GetCategoryForSkill(skill)?.PrerequisiteOf(skill) is { } before && !IsSkillOwned(before)
            ? SkillState.LockedByPrerequisite
            : SkillState.Buyable;
    }

    /// <summary>Whether the player's money covers a skill, whatever else it needs.</summary>
    public bool CanAfford(SkillSo skill) =>
        skill.Cost == SkillSo.Free || DataManager.Instance.CurrentMoney >= skill.Cost;

    /// <summary>Whether a skill could be bought right now.</summary>
    public bool CanBuy(SkillSo skill) => GetSkillState(skill) == SkillState.Buyable && CanAfford(skill);

    /// <summary>Whether any skill could be bought right now.</summary>
    public bool HasAnyAffordableSkill() => AllSkills.Any(CanBuy);

    /// <summary>Coins added to the supplies budget of every flight.</summary>
    public float GetOwnedBriefingBudgetBonus() => SumOwnedEffect(SkillEffectType.BriefingBudgetFlat);

    /// <summary>What the takings of special requests are multiplied by.</summary>
    public float GetSpecialRequestEarningMultiplier() =>
        1 + SumOwnedEffect(SkillEffectType.SpecialRequestEarningPercent);

    /// <summary>What duty-free takings are multiplied by.</summary>
    public float GetDutyFreeEarningMultiplier() => 1 + SumOwnedEffect(SkillEffectType.DutyFreeEarningPercent);

    /// <summary>Buys a skill; false, without any change, when it is locked, owned or too dear.</summary>
    public bool TryPurchaseSkill(SkillSo skill) => CanBuy(skill) && Grant(skill);

    /// <summary>Grants every free skill whose level is reached, whatever stands before it in its group.</summary>
    public void TryAutoGrantFreeSkills()
    {
        foreach (var skill in AllSkills)
            if (skill.Cost == SkillSo.Free && !IsSkillOwned(skill) && CharacterLevel >= skill.RequiredCharacterLevel)
                Grant(skill);
    }

    /// <summary>For developers: forgets every skill.</summary>
    public void ResetAllSkills() => SaveGameBridge.ClearAllSkills();

    protected override void OnEnable() =>
        EventManager.Subscribe<XPEarned>(OnExperienceEarned, WhileEnabled);

    protected override void OnStart() => TryAutoGrantFreeSkills();

    bool Grant(SkillSo skill)
    {
        if (SaveGameBridge.Data is not { } record)
            return false;

        // Skill and price change in memory, then go to disk together: no crash can keep one without the other.
        record.OwnedSkills.Add(skill.SkillID);
        if (skill.Cost > 0)
            DataManager.Instance.MoneyUpdated(-skill.Cost);
        SaveGameBridge.Persist();
        var category = GetCategoryForSkill(skill);
        OnSkillPurchased?.Invoke(category, skill);
        AnalyticsService.LogSkillUpgrade(skillLevel: 1, skill.SkillID, category?.CategorySkillId ?? 0);
        return true;
    }

    float SumOwnedEffect(SkillEffectType effect) => AllSkills
        .OfType<EffectSkillSo>()
        .Where(skill => skill.EffectType == effect && IsSkillOwned(skill))
        .Sum(skill => skill.EffectValue);

    void OnExperienceEarned(XPEarned earned)
    {
        if (earned.LevelUpgraded)
            TryAutoGrantFreeSkills();
    }

    // Nothing here calls what follows.

    /// <summary>The skill of an id, if any category lists it.</summary>
    public SkillSo? GetSkillById(string skillId) => AllSkills.FirstOrDefault(skill => skill.SkillID == skillId);

    /// <summary>A skill's place in its group, counted from 1.</summary>
    public int GetSkillTier(SkillSo skill) => GetCategoryForSkill(skill)?.TierOf(skill) ?? 0;

    /// <summary>The learnt skills of a category.</summary>
    public List<SkillSo> GetOwnedSkillsByCategory(string categoryId) =>
        [.. GetSkillsByCategory(categoryId).Where(IsSkillOwned)];
}

/// <summary>What stands between the player and a skill, money aside.</summary>
public enum SkillState
{
    LockedByLevel = 0,
    LockedByPrerequisite = 1,
    Buyable = 2,
    Owned = 3,
}

/// <summary>The three looks of a skill in a list, which does not tell one kind of lock from another.</summary>
public enum SkillItemState
{
    Owned = 0,
    Available = 1,
    Locked = 2,
}
