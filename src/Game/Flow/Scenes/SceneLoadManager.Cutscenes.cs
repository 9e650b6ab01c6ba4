using Sunmerra.Core;
using Sunmerra.Progress;

namespace Sunmerra.Flow;

// Cutscenes: those of a flight come on top of the cabin; one between scenes loads what follows it while it plays.
public sealed partial class SceneLoadManager
{
    Preload? preload;

    /// <summary>Whether the code scene and the next scene are loaded ahead, or on their way.</summary>
    public bool HasPreloadedNextScene => preload is not null;

    /// <summary>The part played by the scene that was last loaded ahead.</summary>
    public ESceneType PreloadedNextSceneType { get; private set; }

    /// <summary>Starts loading the take-off or the landing on top of the cabin.</summary>
    public Task<bool> LoadCutsceneScene(bool isLanding) => LoadSceneAsync(FlightCutscene(isLanding), LoadMode.Additive);

    /// <summary>Starts unloading the take-off or the landing.</summary>
    public void UnloadCutsceneScene(bool isLanding) =>
        UnloadSceneIfLoaded(catalogue.NameOf(FlightCutscene(isLanding))).Forget();

    /// <summary>Starts loading the code scene and the next scene, both held back until activated.</summary>
    public void StartPreloadCutsceneTargets()
    {
        // Started by itself, a film has the code scene under it, which then leads on.
        if (preload is not null || Scenes.Find(catalogue.NameOf(ESceneType.CodeScene) ?? "") is not null)
            return;

        var nextType = DataManager.Instance.GetNextSceneType();
        if (nextType == ESceneType.GameLevel)
            CurrentLevelIndex = TaskLevelIndex;

        var codeName = catalogue.NameOf(ESceneType.CodeScene);
        var nextName = nextType == ESceneType.GameLevel
            ? ResolveLevelSceneName(CurrentLevelIndex)
            : catalogue.NameOf(nextType);

        if (codeName is null)
            Log.Error("Preload aborted: CodeScene not found in SceneDataSO.");
        else if (nextName is null && nextType == ESceneType.GameLevel)
            Log.Warning("Preload aborted: no levels defined.");
        else if (nextName is null)
            Log.Error($"Preload aborted: next scene type {nextType} not found in SceneDataSO.");
        else
            (preload, PreloadedNextSceneType) = (new Preload(HoldBack(codeName), HoldBack(nextName)), nextType);
    }

    /// <summary>Lets the scenes that were loaded ahead take the cutscene's place. Only the first call does.</summary>
    public async Task ActivatePreloadedTargets(string? cutsceneToUnload)
    {
        if (preload is not { IsActivating: false } targets)
            return;

        targets.IsActivating = true;
        await ReportUntil(targets, () => targets.IsReady);
        foreach (var load in (SceneLoad[])[targets.Code, targets.Next])
        {
            load.AllowActivation = true;
            await ReportUntil(targets, () => load.IsDone);
        }

        if (preload == targets)
            await Arrive(targets, cutsceneToUnload);
    }

    /// <summary>Ends a cutscene early and goes on to the next scene, whether or not it was loaded ahead.</summary>
    public async Task SkipCutsceneAndActivate(string? cutsceneToUnload)
    {
        if (preload is not null)
        {
            await ActivatePreloadedTargets(cutsceneToUnload);
            return;
        }

        await UnloadResidualCutscenes();
        await LoadSceneAsync(ESceneType.CodeScene, LoadMode.Single);
    }

    static ESceneType FlightCutscene(bool isLanding) => isLanding ? ESceneType.Cutscene_LA : ESceneType.Cutscene_NYC;

    static SceneLoad HoldBack(string sceneName)
    {
        var load = Scenes.Load(sceneName, LoadMode.Additive);
        load.AllowActivation = false;
        return load;
    }

    static Task UnloadSceneIfLoaded(string? sceneName) =>
        sceneName is not null && Scenes.Find(sceneName) is { } scene ? Scenes.Unload(scene) : Task.CompletedTask;

    async Task Arrive(Preload targets, string? cutsceneToUnload)
    {
        if (targets.Code.HasFailed || targets.Next.HasFailed)
        {
            Log.Error("ActivatePreloadedTargets failed: a scene is missing or could not be built.");
            await LoadSceneAsync(ESceneType.CodeScene, LoadMode.Single);
            return;
        }

        CompleteLoadProgressStep();
        await UnloadSceneIfLoaded(cutsceneToUnload);
        await UnloadResidualCutscenes();
        Scenes.Active = targets.Next.Scene;

        // The router hears these while the preload is still on record, and so loads nothing itself.
        Announce(ESceneType.CodeScene);
        Announce(PreloadedNextSceneType);
        preload = null;
    }

    async Task ReportUntil(Preload targets, Func<bool> isOver)
    {
        while (!isOver())
        {
            ReportCurrentStepProgress((FractionOf(targets.Code) + FractionOf(targets.Next)) / 2);
            await Wait.NextFrame(Lifetime);
        }
    }

    async Task UnloadResidualCutscenes()
    {
        await UnloadSceneIfLoaded(catalogue.NameOf(ESceneType.Cutscene_Home));
        await UnloadSceneIfLoaded(catalogue.NameOf(ESceneType.Cutscene_Airport));
    }

    // A preload left on record would make the router believe, ever after, that the next scene is already there.
    void ForgetPreload()
    {
        preload?.Code.Abandon();
        preload?.Next.Abandon();
        preload = null;
    }

    sealed class Preload(SceneLoad code, SceneLoad next)
    {
        public SceneLoad Code => code;

        public SceneLoad Next => next;

        public bool IsActivating { get; set; }

        public bool IsReady => (code.IsReady || code.IsDone) && (next.IsReady || next.IsDone);
    }

    // Nothing here calls what follows.

    /// <summary>The scene that was loaded ahead, while there is one.</summary>
    public string? PreloadedNextSceneName => preload?.Next.Scene.Name;
}
