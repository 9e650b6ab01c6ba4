using Engine.Interface;
using Sunmerra.Core;
using Sunmerra.Progress;

namespace Sunmerra.Hub;

/// <summary>Congratulates the player on a new level, and says what it brings.</summary>
public sealed class PromotionControlUI : Component
{
    const string PlayerNameColorHex = "#0856cd";

    /// <summary>A job or a skill that the new level opens.</summary>
    [Authored] Template newsTemplate = null!;

    /// <summary>How many of those the panel has room for.</summary>
    [Authored(Min = 0)] int mostNews = 3;

    [Child(".")] PanelOpenCloseAnimator panelAnimator = null!;
    [Child] Label congratulationsText = null!;
    [Child] Label levelText = null!;
    [Child] Label rankText = null!;
    [Child] SceneObject news = null!;
    [Child] Button okButton = null!;

    readonly List<RewardSuccessItemView> chips = [];
    (int Previous, int Current)? lastShown;

    static DataManager Player => DataManager.Instance;

    /// <summary>Opens the panel if the level, counted from 0, has risen.</summary>
    public bool TryShowPromotion(int previousLevel, int currentLevel)
    {
        if (previousLevel >= currentLevel)
            return false;
        Show(previousLevel, currentLevel);
        Player.SetUiUnlock(Consts.PlayerPrefKeys.UiUnlocks.PromotionUnlocked, true);
        return true;
    }

    /// <summary>Shows the last promotion again, if there was one in this visit.</summary>
    public void OpenPanel()
    {
        if (lastShown is var (previous, current))
            Show(previous, current);
    }

    /// <summary>Closes the panel without telling the guided tour.</summary>
    public void ClosePromotionPanel() => panelAnimator.Close();

    /// <summary>Closes it as its button does.</summary>
    public void ClosePanel()
    {
        ClosePromotionPanel();
        IGuidedTour.ReportDeed(TourKeys.PromotionClosed);
    }

    protected override void OnCreate() => okButton.Clicked.Add(ClosePanel);

    protected override void OnEnable() => EventManager.Subscribe<PlayerNameChanged>(_ => Congratulate(), WhileEnabled);

    static IEnumerable<RewardDisplayEntry> OpenedBetween(int previous, int current)
    {
        bool IsNew(int levelNumber) => levelNumber > previous + 1 && levelNumber <= current + 1;

        var jobs = Player.GetAllAirlines()
            .Where(job => IsNew(job.RequiredCharacterLevel))
            .Select(job => News(job.CompanyIdLogo, "Now hiring", job.CompanyDisplayName));
        if (!SaveGameBridge.IsUiUnlock(Consts.PlayerPrefKeys.UiUnlocks.SkillsUnlocked)) return jobs;
        var skills = SkillManager.Instance.GetAllCategories().SelectMany(category => category.Skills)
            .Where(skill => IsNew(skill.RequiredCharacterLevel))
            .Select(skill => News(skill.AvailableIcon, "New course", skill.SkillName));
        return jobs.Concat(skills);
    }

    static RewardDisplayEntry News(Sprite sign, string kind, string name) =>
        new(sign, $"{kind}<br><b>{name}</b>", IsCurrency: false);

    void Show(int previous, int current)
    {
        lastShown = (previous, current);
        var (oldRank, rank) = (Player.GetLevelTitle(previous), Player.GetLevelTitle(current));
        Congratulate();
        levelText.Text = $"Level {current + 1}";
        rankText.Text = rank == oldRank ? $"Still {rank}, only better at it" : $"From {oldRank} to <b>{rank}</b>!";
        var opened = OpenedBetween(previous, current).Take(mostNews).ToList();
        news.SetActive(opened.Count > 0);
        chips.ShowEach(opened, newsTemplate, news, (chip, entry) => chip.Bind(entry));
        ESoundType.LevelUp.Play();
        panelAnimator.OpenInFront();
    }

    void Congratulate() => congratulationsText.Text =
        $"Congratulations, <color={PlayerNameColorHex}>{Label.Literal(Player.PlayerName)}!</color>";

    // Nothing here calls what follows.

    /// <summary>For the guided tour: the last promotion, or else the one that led to the present level.</summary>
    public void EnsureVisibleForTutorial()
    {
        lastShown ??= (Math.Max(Player.CurrentLevel - 1, 0), Player.CurrentLevel);
        OpenPanel();
    }
}
