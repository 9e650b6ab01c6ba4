using Sunmerra.Core;

namespace Sunmerra.Flow;

/// <summary>
/// The one place where scenes are loaded and unloaded. It reports "SceneLoadProgress" while it works and
/// "SceneLoaded" a frame after a scene has started. A load that fails is logged and answers false.
/// </summary>
[Order(-90)]
public sealed partial class SceneLoadManager : PersistentSingleton<SceneLoadManager>
{
    /// <summary>Lets the loading screen reach the window before the work begins.</summary>
    const float SecondsBeforeLoad = 0.1f;

    /// <summary>Where the engine's progress stops until a scene is activated.</summary>
    const float ReadyProgress = 0.9f;

    /// <summary>Which scene plays which part.</summary>
    [Authored] SceneDataSO catalogue = null!;

    readonly Dictionary<string, Task<bool>> running = [];
    LoadProgress progress = new(1, 0);

    /// <summary>Raised for every scene that the engine has opened, before its objects start.</summary>
    public event Action<ESceneType>? OnSceneLoaded;

    /// <summary>The index of the level that was last loaded or preloaded.</summary>
    public int CurrentLevelIndex { get; private set; }

    /// <summary>Whether a scene is on its way in.</summary>
    public bool IsLoading => running.Count > 0;

    /// <summary>The part played by the scene that the program was asked to start with.</summary>
    public ESceneType WantedAtStart =>
        World.Current.Options.StartScene is { } name ? GetSceneType(name) : ESceneType.None;

    /// <summary>Whether the program was asked to start with the code scene and nothing on top of it.</summary>
    public bool StopsAtCodeScene => WantedAtStart == ESceneType.CodeScene;

    /// <summary>The index of the level that is due.</summary>
    public int TaskLevelIndex => LevelManager.InstanceIfExists?.CurrentLevelIndex ?? 0;

    /// <summary>
    /// Leaves the scene being played: shows the loading screen and loads the code scene alone, on top of which the
    /// router then loads the scene that the player's data names as next.
    /// </summary>
    public void GoToNextScene()
    {
        LoadingScreenUI.Instance.EnableLoadingScreen();
        LoadSceneAsync(ESceneType.CodeScene, LoadMode.Single).Forget();
    }

    /// <summary>Loads the scene that plays a part, after a short pause.</summary>
    public Task<bool> LoadSceneAsync(ESceneType type, LoadMode mode) =>
        GetSceneData(type) is { SceneType: not ESceneType.None } scene
            ? LoadOnce(scene, mode, SecondsBeforeLoad)
            : Task.FromResult(false);

    /// <summary>Loads the scene of a level.</summary>
    public Task<bool> LoadLevel(int levelIndex, LoadMode mode)
    {
        if (ResolveLevelSceneName(levelIndex) is not { } name)
        {
            Log.Error($"Level index {levelIndex} could not be resolved to a scene name.");
            return Task.FromResult(false);
        }

        CurrentLevelIndex = levelIndex;
        return LoadOnce(new SceneData(name, ESceneType.GameLevel), mode, pause: 0);
    }

    /// <summary>The scene that plays a part; with an error, a row of no type when none does.</summary>
    public SceneData GetSceneData(ESceneType type)
    {
        var levelScene = type == ESceneType.GameLevel ? ResolveLevelSceneName(CurrentLevelIndex) : null;
        if ((levelScene ?? catalogue.NameOf(type)) is { } name)
            return new SceneData(name, type);

        Log.Error($"Scene type {type} not found in SceneDataSO.");
        return new SceneData("", ESceneType.None);
    }

    /// <summary>The part that a scene plays; none for a scene that the game does not know.</summary>
    public ESceneType GetSceneType(string sceneName) => catalogue.TypeOf(sceneName) switch
    {
        ESceneType.None when LevelManager.InstanceIfExists?.Database.UsesScene(sceneName) == true =>
            ESceneType.GameLevel,
        var type => type,
    };

    /// <summary>The scene that a level index leads to; during a celebrity flight always the celebrities'.</summary>
    public string? ResolveLevelSceneName(int levelIndex) => LevelFor(levelIndex)?.SceneName;

    /// <summary>The work of the flight that is due.</summary>
    public TaskFlowSO? GetCurrentTaskFlow() => LevelFor(CurrentLevelIndex)?.TaskFlow;

    /// <summary>What there is to do in the hub.</summary>
    public TaskFlowSO? GetCharacterRoomTaskFlow() => LevelManager.Instance.Database.CharacterRoomTasks;

    /// <summary>How many passengers of the flight that is due order and do what.</summary>
    public LevelPassengerConfigSO? GetCurrentPassengerConfig() => LevelFor(TaskLevelIndex)?.PassengerConfig;

    /// <summary>Lays out the steps of the coming trip and reports where it starts.</summary>
    public void ConfigureLoadProgressSteps(int totalSteps, int completedSteps, float[]? stepWeights = null)
    {
        progress = new LoadProgress(totalSteps, completedSteps, stepWeights);
        ReportCurrentStepProgress(0);
    }

    /// <summary>Reports the trip's progress with the current step at this fraction.</summary>
    public void ReportCurrentStepProgress(float stepFraction) =>
        EventManager.Trigger(new SceneLoadProgressEvent(progress.At(stepFraction)));

    protected override void OnCreate()
    {
        base.OnCreate();
        if (!IsInstance)
            return;

        Scenes.Loaded += HandleSceneLoaded;
        WhileAlive.Add(() => Scenes.Loaded -= HandleSceneLoaded);
    }

    static LevelSO? LevelFor(int index) => LevelManager.InstanceIfExists switch
    {
        { IsCelebrityFlightActive: true } levels => levels.CelebrityLevel,
        var levels => levels?.GetLevel(index),
    };

    static void Announce(ESceneType type) =>
        EventManager.Trigger(new SceneLoadedEvent(type));

    static float FractionOf(SceneLoad load) => Maths.Clamp01(load.Progress / ReadyProgress);

    void HandleSceneLoaded(Scene scene, LoadMode mode)
    {
        if (GetSceneType(scene.Name) is not ESceneType.None and var type)
            OnSceneLoaded?.Invoke(type);
        else
            Log.Warning($"Scene {scene.Name} not found in SceneDataSO.");
    }

    // A second click on the same button joins the first one's load; two loads would be two copies of a flight.
    Task<bool> LoadOnce(SceneData scene, LoadMode mode, float pause)
    {
        if (!running.TryGetValue(scene.SceneName, out var load))
            running[scene.SceneName] = load = Load(scene, mode, pause);
        return load;
    }

    async Task<bool> Load(SceneData scene, LoadMode mode, float pause)
    {
        if (mode == LoadMode.Single)
            ForgetPreload();
        await Wait.RealSeconds(pause, Lifetime);

        var load = Scenes.Load(scene.SceneName, mode);
        while (!load.IsDone)
        {
            // The way to the hub has no step of its own for the shaders, so its scene comes in when they are there.
            var shaders = scene.SceneType == ESceneType.CodeScene ? 1 : ShaderWarmupService.Progress;
            load.AllowActivation = shaders >= 1;
            ReportCurrentStepProgress(FractionOf(load) * shaders);
            await Wait.NextFrame(Lifetime);
        }

        running.Remove(scene.SceneName);
        CompleteLoadProgressStep();
        if (load.HasFailed)
            Log.Error($"Failed to load scene {scene.SceneName}: it is missing or could not be built.");
        else
            Announce(scene.SceneType);
        return !load.HasFailed;
    }

    void CompleteLoadProgressStep()
    {
        progress.CompleteStep();
        ReportCurrentStepProgress(0);
    }

    // Nothing here calls what follows.

    /// <summary>The share of the trip that lies before the current step.</summary>
    public float CurrentLoadProgress => progress.At(0);

    /// <summary>How many levels the progression has.</summary>
    public int LevelCount => LevelManager.InstanceIfExists?.Database.Count ?? 0;
}
