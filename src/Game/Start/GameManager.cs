using Sunmerra.Books;
using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Flow;
using Sunmerra.Hud;
using Sunmerra.Progress;

namespace Sunmerra.Start;

/// <summary>
/// The router. Every trip loads the code scene alone; this then loads the scene that is next on top of it, and on
/// arriving there decides where the trip after it will lead.
/// </summary>
[Order(-80)]
public sealed partial class GameManager : PersistentSingleton<GameManager>
{
    /// <summary>Before which flights the player works at the gate.</summary>
    [Authored] AirportConfigSO airportConfig = null!;

    bool initialBootRouted;

    /// <summary>Holds the field of view of the player's camera.</summary>
    public CameraFovControl? CameraFovControl => CameraFovControl.Current;

    /// <inheritdoc cref="LevelManager.SuspectMode"/>
    public bool SuspectMode => LevelManager.Instance.SuspectMode;

    static DataManager Data => DataManager.Instance;

    static SceneLoadManager Loader => SceneLoadManager.Instance;

    /// <summary>Where leaving the hub leads: to the gate when the flight is due for it, else into the cabin.</summary>
    public ESceneType ResolveNextSceneAfterCharacterRoom() =>
        airportConfig.IsDueAt(Data.SceneLevel) ? ESceneType.Airport : ESceneType.GameLevel;

    protected override void OnStart()
    {
        EventManager.Subscribe<SceneLoadedEvent>(OnSceneLoaded, WhileAlive);
        DailyRewardService.Instance.InitializeAsync().Forget();
        SaveGameBridge.ApplyLegacySettingsMigrationIfNeeded();
    }

    static void Arrive(ESceneType current, ESceneType next)
    {
        Data.SetCurrentSceneType(current);
        Data.SetNextSceneType(next);
    }

    void OnSceneLoaded(SceneLoadedEvent loaded)
    {
        switch (loaded.SceneType)
        {
            case ESceneType.CodeScene:
                RouteOnward().Forget();
                break;
            case ESceneType.GameLevel:
                Arrive(ESceneType.GameLevel, next: ESceneType.CharacterRoom);
                SoundManager.Instance.StartAmbience();
                break;
            case ESceneType.CharacterRoom:
                Arrive(ESceneType.CharacterRoom, ResolveNextSceneAfterCharacterRoom());
                LevelManager.Instance.PendingLevel = null;
                SoundManager.Instance.StartMainMenuMusic();
                IngameUIManager.Instance.FadeFromBlack(0);
                break;
            case ESceneType.Airport:
                Arrive(ESceneType.Airport, next: ESceneType.GameLevel);
                SoundManager.Instance.StartAmbience();
                IngameUIManager.Instance.FadeFromBlack(0);
                break;
            case ESceneType.Cutscene_Home or ESceneType.Cutscene_Airport:
                SoundManager.Instance.StopMainMenuMusic();
                break;
        }
    }

    async Task RouteOnward()
    {
        SoundManager.Instance.LeaveFlight();
        if (Data.GetNextSceneType() != ESceneType.CharacterRoom)
            SoundManager.Instance.StopMainMenuMusic();

        // Before the load, not after it: the flow of a celebrity flight grants supplies the moment it starts.
        ContentManager.Instance.ResetSession();

        if (!initialBootRouted)
        {
            initialBootRouted = true;
            if (Loader.StopsAtCodeScene)
                return;
            BeginFirstTrip();
        }

        var next = Data.GetNextSceneType();

        // Films of the way to work leave it to whoever starts them where they lead.
        if (next is ESceneType.Cutscene_Home or ESceneType.Cutscene_Airport)
            Data.SetNextSceneType(ResolveNextSceneAfterCharacterRoom());
        if (next == ESceneType.GameLevel)
            LevelManager.Instance.SuspectMode = false;
        if (Loader.HasPreloadedNextScene || await TryEnter(next) || next == ESceneType.CharacterRoom)
            return;

        Log.Warning($"[GameManager] {next} could not be entered; going to the hub instead.");
        await TryEnter(ESceneType.CharacterRoom);
    }

    /// <summary>The program opens where it was asked to, in a level that insists, or in the hub.</summary>
    static void BeginFirstTrip()
    {
        if (Loader.WantedAtStart is not (ESceneType.None or ESceneType.InitScene) and var wanted)
            Data.SetNextSceneType(wanted);
        else if (LevelManager.Instance.CurrentLevel is { StartInLevelDirectly: true })
            Data.SetNextSceneType(ESceneType.GameLevel);

        LoadingScreenUI.Instance.EnableLoadingScreen(completedLoadSteps: 1);
    }

    static async Task<bool> TryEnter(ESceneType type)
    {
        if (type is ESceneType.CharacterRoom or ESceneType.Airport)
            IngameUIManager.Instance.FadeToBlack(0);
        var hasLoaded = await (type == ESceneType.GameLevel
            ? Loader.LoadLevel(Loader.TaskLevelIndex, LoadMode.Additive)
            : Loader.LoadSceneAsync(type, LoadMode.Additive));

        if (hasLoaded && Scenes.Find(Loader.GetSceneData(type).SceneName) is { } scene)
            Scenes.Active = scene;
        return hasLoaded;
    }

    // Nothing here calls what follows.

    /// <summary>The player, while there is one.</summary>
    public FirstPersonController? PlayerController => ObjectManager.InstanceIfExists?.FirstPersonController;
}
