using Engine.Interface;
using Sunmerra.App;
using Sunmerra.Core;
using Sunmerra.Flow;
using Sunmerra.Tours;

namespace Tests.Career;

/// <summary>
/// What a career has met, over all its evenings. What there is to meet is found by type and in the scenes, so that a
/// new kind of task, panel, tour or placement is missed without anybody thinking of it.
/// </summary>
sealed class Sightings
{
    const int FramesBetweenLooks = 10;

    readonly HashSet<string> met = [];
    readonly SortedSet<string> known =
    [
        .. WholeGame.Types.Implementing<BaseTaskSo>().Select(TaskOf),
        .. typeof(Consts.RewardedNames).GetFields().Select(field => VideoOf($"{field.GetRawConstantValue()}")),
    ];

    /// <summary>Raised with the name of each thing that is met for the first time.</summary>
    public event Action<string>? Met;

    public IEnumerable<string> NeverMet => known.Except(met);

    static IEnumerable<TutorialStep> FirstStepsOfTours =>
    [
        .. Content.AssetsIn<PreFlightBriefingTutorialConfigSO>().SelectMany(all => all.Pages, (_, one) => one.Steps[0]),
        .. Content.AssetsIn<CharacterRoomTutorialConfigSO>().SelectMany(all => all.Tutorials, (_, one) => one.Steps[0]),
        .. Content.AssetsIn<CharacterPanelTutorialConfigSO>().Select(tour => tour.Steps[0]),
    ];

    public static string VideoOf(string placement) => $"video {placement}";

    public bool HasMet(string thing) => met.Contains(thing);

    public bool HasWatched(string placement) => HasMet(VideoOf(placement));

    /// <summary>Adds something that has to happen, and that the caller will <see cref="Note"/>.</summary>
    public void Expect(params string[] things) => known.UnionWith(things);

    public void Note(string thing)
    {
        if (met.Add(thing)) Met?.Invoke(thing);
    }

    /// <summary>Listens to the running game until it ends.</summary>
    public void Follow()
    {
        known.UnionWith(FirstStepsOfTours.Select(step => TourOf(step.Header)));
        EventManager.Subscribe<RewardedAdSuccess>(video => Note(VideoOf(video.RewardedName)));
        EventManager.Subscribe<TaskStart>(_ =>
            TaskRunner.Instance.GetActiveTaskList().ForEach(task => NoteKindsOf(task.GetType())));
        EventManager.Subscribe<SceneLoadedEvent>(_ =>
            known.UnionWith(World.All<Modal>(includeInactive: true).Select(PanelOf)));
    }

    /// <summary>Call before every frame.</summary>
    public void Look()
    {
        if (Clock.Frame % FramesBetweenLooks != 0) return;
        foreach (var panel in World.All<Modal>().Where(panel => panel.IsOpen)) Note(PanelOf(panel));
        foreach (var card in World.All<TutorialStepPanel>().Where(card => card.Tour is not null))
            if (card.Object.FindDeep("HeaderText")!.Require<Label>().Text is [_, ..] header) Note(TourOf(header));
    }

    static string TaskOf(Type kind) => $"task {kind.Name}";

    static string TourOf(string header) => $"tour {header}";

    static string PanelOf(Modal panel) => $"panel {panel.Object.Parent?.Name}/{panel.Object.Name}";

    void NoteKindsOf(Type task)
    {
        Note(TaskOf(task));
        for (var kind = task.BaseType; kind is not null; kind = kind.BaseType) met.Add(TaskOf(kind));
    }
}
