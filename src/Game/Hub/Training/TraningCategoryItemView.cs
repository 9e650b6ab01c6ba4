using Engine.Interface;
using Sunmerra.Core;
using Sunmerra.Progress;

namespace Sunmerra.Hub;

/// <summary>The card of one skill: what it does, who asks for it, and its price or what stands in the way.</summary>
public abstract class TraningCategoryItemView : Component
{
    const float CelebrationSeconds = 0.45f;

    static readonly Vector3 CelebrationSwell = new(0.25f);

    [Child] Label titleText = null!;
    [Child] Label neededText = null!;
    [Child] Label costText = null!;
    [Child] Label requiredLevelText = null!;
    [Child] Label prerequisiteText = null!;
    [Child] SceneObject trainedRoot = null!;

    /// <summary>Raised first whenever Train is pressed on any card.</summary>
    public static event Action<SkillSo> TrainButtonClicked
    {
        add => World.Local<Listeners>().Train += value;
        remove => World.Local<Listeners>().Train -= value;
    }

    /// <summary>Raised after that when the skill costs more than the player has.</summary>
    public static event Action<SkillSo> NotEnoughCoinsClicked
    {
        add => World.Local<Listeners>().NotEnoughCoins += value;
        remove => World.Local<Listeners>().NotEnoughCoins -= value;
    }

    /// <summary>The card's own box.</summary>
    [Child(".")] public Element Card { get; init; } = null!;

    /// <summary>Shown while the skill is for sale.</summary>
    [Child] public Button TrainButton { get; init; } = null!;

    /// <summary>What it shows.</summary>
    public SkillSo Skill { get; private set; } = null!;

    /// <summary>The tile with the skill's sign.</summary>
    [Child] protected Image ItemIcon { get; init; } = null!;

    /// <summary>What the skill does.</summary>
    [Child] protected Label DescriptionText { get; init; } = null!;

    /// <summary>Whether a level or another skill must come first.</summary>
    protected bool IsLocked { get; private set; }

    static SkillManager Skills => SkillManager.Instance;

    /// <summary>Draws a skill that has a place, counted from 1, in a list of its category.</summary>
    public virtual void Bind(SkillCategorySo category, SkillSo skill, int displayIndex, bool hasNextItem)
    {
        var state = Skills.GetSkillState(skill);
        (Skill, Object.Name) = (skill, skill.Name);
        IsLocked = state is SkillState.LockedByLevel or SkillState.LockedByPrerequisite;
        Card.SetClass("locked", IsLocked);
        ItemIcon.Sprite = skill.AvailableIcon;
        ItemIcon.SetClass("grey", IsLocked);
        (titleText.Text, DescriptionText.Text) = (skill.SkillName, skill.Description);
        ShowWhoAsks(state == SkillState.Owned ? null : FirstToAskFor(skill));

        trainedRoot.SetActive(state == SkillState.Owned);
        TrainButton.Object.SetActive(state == SkillState.Buyable);
        TrainButton.SetClass("go", Skills.CanAfford(skill));
        costText.Text = Money.Dotted(skill.Cost);
        costText.SetClass("too-dear", !Skills.CanAfford(skill));
        requiredLevelText.Object.SetActive(state == SkillState.LockedByLevel);
        requiredLevelText.Text = $"Lv {skill.RequiredCharacterLevel}";
        prerequisiteText.Object.SetActive(state == SkillState.LockedByPrerequisite);
        prerequisiteText.Text = $"After {category.PrerequisiteOf(skill)?.SkillName}";
    }

    protected override void OnCreate() => TrainButton.Clicked.Add(Train);

    static AirlineRequirementObject? FirstToAskFor(SkillSo skill) =>
        DataManager.Instance.GetAllAirlines().FirstOrDefault(job => Skills.SkillsNeededFor(job).Contains(skill));

    void ShowWhoAsks(AirlineRequirementObject? airline)
    {
        neededText.Object.SetActive(airline is not null);
        (neededText.Icon, neededText.Text) = (airline?.CompanyIdLogo, $"Needed at {airline?.CompanyDisplayName}");
    }

    void Train()
    {
        var listeners = World.Local<Listeners>();
        listeners.Train?.Invoke(Skill);
        if (!Skills.CanAfford(Skill))
        {
            listeners.NotEnoughCoins?.Invoke(Skill);
        }
        else if (Skills.TryPurchaseSkill(Skill))
        {
            ESoundType.Purchase.Play();
            ItemIcon.Object.TweenPunchScale(CelebrationSwell, CelebrationSeconds);
        }
    }

    sealed class Listeners
    {
        public Action<SkillSo>? Train { get; set; }

        public Action<SkillSo>? NotEnoughCoins { get; set; }
    }
}

/// <summary>The card of a language.</summary>
public sealed class LanguageTraningItemView : TraningCategoryItemView;
