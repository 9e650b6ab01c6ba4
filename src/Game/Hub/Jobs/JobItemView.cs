using Engine.Interface;
using Sunmerra.Core;
using Sunmerra.Progress;

namespace Sunmerra.Hub;

/// <summary>The card of one airline: what it pays, what it opens, what it asks, and what the player can do.</summary>
public sealed class JobItemView : Component
{
    static readonly Color Faded = Color.White with { A = 0.45f };
    static readonly Color Overcast = Color.Hex(0x9DB2BF);

    /// <summary>One required skill.</summary>
    [Authored] Template trainingItemPrefab = null!;

    [Child(".")] Element card = null!;
    [Child] Element jobBackground = null!;
    [Child] Airliner airliner = null!;
    [Child] Image jobIcon = null!;
    [Child] Image nextImage = null!;
    [Child] Label txtCompanyName = null!;
    [Child] Label txtBaseSalaryAmount = null!;
    [Child] Label txtNewRoutes = null!;
    [Child] Label txtLevelRequirement = null!;
    [Child] SceneObject lytTrainingItems = null!;
    [Child] SceneObject lockedState = null!;
    [Child] SceneObject currentState = null!;
    [Child] SceneObject previousState = null!;
    [Child] Button btnApply = null!;
    [Child] Button btnTrain = null!;

    readonly List<JobTrainingItemView> trainingItems = [];
    (JobsPanelController Screen, AirlineRequirementObject Airline)? bound;

    static DataManager Player => DataManager.Instance;

    /// <summary>Draws a job, and the step to the next. One that ranks below the player's is past.</summary>
    public void Bind(
        AirlineRequirementObject airline, JobsPanelController screen, bool isPast, AirlineRequirementObject? next)
    {
        bound = (screen, airline);
        Object.Name = $"{airline.CurrentAirline}";
        var state = isPast ? (JobState?)null : Player.GetJobState(airline);
        var isLocked = state == JobState.LockedByLevel;

        ShowCompany(airline, isPast, isLocked);
        card.SetClass("selected", state == JobState.Current);
        currentState.SetActive(state == JobState.Current);
        previousState.SetActive(isPast);
        lockedState.SetActive(isLocked);
        txtLevelRequirement.Text = $"Lv {airline.RequiredCharacterLevel}";
        btnApply.Object.SetActive(state == JobState.CanApply);
        btnTrain.Object.SetActive(state == JobState.NeedsTraining);

        var required = isPast ? [] : SkillManager.Instance.SkillsNeededFor(airline);
        trainingItems.ShowEach(
            required, trainingItemPrefab, lytTrainingItems, (item, skill) => item.Bind(skill, hideStatus: isLocked));
        ShowArrow(next);
    }

    protected override void OnCreate()
    {
        btnApply.Clicked.Add(() => bound?.Screen.ApplyToJob(bound.Value.Airline));
        btnTrain.Clicked.Add(() => bound?.Screen.RequestTrainingForJob(bound.Value.Airline));
    }

    /// <summary>A job that is still ahead keeps its colours: it is something to look forward to.</summary>
    void ShowCompany(AirlineRequirementObject airline, bool isPast, bool isLocked)
    {
        var isGrey = isPast || isLocked;
        card.SetClass("locked", isGrey);
        jobBackground.Fill = Skies.Of(isPast ? Overcast : airline.Livery);
        airliner.Show(airline);
        jobIcon.Sprite = airline.CompanyIdLogo;
        jobIcon.Tint = airliner.Object.Require<Element>().Tint = isPast ? Faded : Color.White;
        txtCompanyName.Text = airline.CompanyDisplayName.ToUpperInvariant();
        txtBaseSalaryAmount.Text = Money.Whole(airline.AdvertisedSalary);

        var routes = Player.GetNewRouteCountForAirline(airline.CurrentAirline);
        txtNewRoutes.Object.SetActive(routes > 0);
        txtNewRoutes.Text = $"+{routes} NEW ROUTES";
        txtNewRoutes.SetClass("on-locked", isGrey);
    }

    void ShowArrow(AirlineRequirementObject? next)
    {
        var isNextLocked = next is not null && Player.GetJobState(next) == JobState.LockedByLevel;
        nextImage.Object.SetActive(next is not null);
        nextImage.Sprite = Sprite.Named(isNextLocked ? "lock" : "chevron-right");
        nextImage.SetClass("closed-step", isNextLocked);
    }
}

/// <summary>A skill that a job asks for, and whether the player has it.</summary>
public sealed class JobTrainingItemView : Component
{
    [Child] Image trainingIco = null!;
    [Child] Label trainingName = null!;
    [Child] Label trainingRequired = null!;
    [Child] SceneObject doneIco = null!;
    [Child] SceneObject deniedIco = null!;

    /// <summary>Shows a skill; a job that is out of reach anyway hides the check or the cross.</summary>
    public void Bind(SkillSo skill, bool hideStatus)
    {
        var isMet = SkillManager.Instance.IsSkillOwned(skill);
        Object.Name = $"Needs{skill.Name}";
        trainingIco.Sprite = skill.GetIconForState(isMet ? SkillItemState.Owned : SkillItemState.Available);
        trainingIco.SetClass("grey", hideStatus);
        trainingName.Text = skill.SkillName;
        trainingRequired.Text = $"Lv {LevelOf(skill)}";
        doneIco.SetActive(isMet && !hideStatus);
        deniedIco.SetActive(!isMet && !hideStatus);
    }

    static int LevelOf(SkillSo skill) =>
        SkillManager.Instance.GetCategoryForSkill(skill) is { } category
        && (category.IsGrouped || category.CategoryID == Consts.SkillNames.Language)
            ? category.TierOf(skill)
            : skill.RequiredCharacterLevel;
}
