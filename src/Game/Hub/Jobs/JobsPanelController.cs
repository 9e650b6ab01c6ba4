using Engine.Interface;
using Sunmerra.Core;
using Sunmerra.Progress;

namespace Sunmerra.Hub;

/// <summary>Opens the training window at a category, and calls back when it has closed again.</summary>
public delegate void OpenSkills(SkillCategorySo? category, Action onClosed);

/// <summary>The ladder of airlines, a card for each: apply where you can, train where you can't yet.</summary>
public sealed class JobsPanelController : Component
{
    /// <summary>One airline's card.</summary>
    [Authored] Template jobItemPrefab = null!;

    [Child(".")] PanelOpenCloseAnimator panelAnimator = null!;
    [Child] ScrollView content = null!;
    [Child] JobApplyPanelController applyJobsPanel = null!;

    readonly List<JobItemView> items = [];
    OpenSkills? openSkills;

    /// <summary>The screen of the loaded hub, open or not.</summary>
    public static JobsPanelController? Instance => World.First<JobsPanelController>(includeInactive: true);

    static DataManager Player => DataManager.Instance;

    /// <summary>Opens the screen at the present job. <paramref name="training"/> serves its Train buttons.</summary>
    public void Open(OpenSkills? training)
    {
        openSkills = training ?? openSkills;
        Player.MarkUnlockedAirlinesAnnounced();
        panelAnimator.OpenInFront();
        ScrollToCurrentJob();
    }

    /// <summary>Takes a job, if the player may, and shows what has changed.</summary>
    public void ApplyToJob(AirlineRequirementObject airline)
    {
        IGuidedTour.ReportDeed(TourKeys.ApplyNow);
        var previous = Player.GetAirlineRequirementObject(Player.CurrentAirlineCompany);
        if (!Player.TryApplyToAirline(airline))
            return;
        IGuidedTour.ReportKnown(Consts.PlayerPrefKeys.Tutorials.CharacterRoomJobsCompleted);
        ScrollToCurrentJob();
        applyJobsPanel.Open(previous, airline);
    }

    /// <summary>Opens training with a spotlight on the first skill that a job still lacks.</summary>
    public void RequestTrainingForJob(AirlineRequirementObject airline)
    {
        IGuidedTour.ReportDeed(TourKeys.TrainButton);
        var skills = SkillManager.Instance;
        var missing = skills.SkillsNeededFor(airline).FirstOrDefault(skill => !skills.IsSkillOwned(skill));
        var category = missing is null ? null : skills.GetCategoryForSkill(missing);
        openSkills?.Invoke(category, Refresh);
        World.First<TrainingSpotlight>()?.PointAt(category, missing);
    }

    /// <summary>Tells the guided tour that the player leaves the screen.</summary>
    public void NotifyJobsPanelClosed() => IGuidedTour.ReportDeed(TourKeys.JobsClosed);

    protected override void OnCreate()
    {
        if (Instance == this)
            panelAnimator.Closing += NotifyJobsPanelClosed;
        else
            Log.Warning("Multiple JobsPanelController instances detected.");
    }

    protected override void OnEnable()
    {
        CareerChanges.Watch(WhileEnabled, Refresh);
        Refresh();
    }

    static int RungOfPlayer() =>
        Player.GetAllAirlines().ToList().FindIndex(job => Player.GetJobState(job) == JobState.Current);

    void Refresh()
    {
        var (airlines, current) = (Player.GetAllAirlines(), RungOfPlayer());
        items.ShowEach(airlines.Index(), jobItemPrefab, content.Object, (card, rung) =>
            card.Bind(rung.Item, this, isPast: rung.Index < current, airlines.ElementAtOrDefault(rung.Index + 1)));
    }

    // The job before it stays in view, to show that the row goes on to the left.
    void ScrollToCurrentJob()
    {
        var first = items[0].Object.Require<Element>();
        content.Offset = (RungOfPlayer() - 1) * (first.Width + content.Style.Gap.X);
    }
}
