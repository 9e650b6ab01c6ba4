using Platform.Vendors;
using Sunmerra;
using Sunmerra.App;
using Sunmerra.Cinematics;
using Sunmerra.Core;
using Sunmerra.Flow;
using Sunmerra.Progress;

namespace Tests;

/// <summary>The real game, booted from its first scene and taken to where a test begins.</summary>
public sealed class GameHost : TestHost
{
    static readonly int UsualSeed = int.Parse(Environment.GetEnvironmentVariable("SEED") ?? "1");

    /// <summary>Starts the program and steps no further than its first scene.</summary>
    /// <param name="startScene">Where to be taken; without one, logo and hub come as they do for a player.</param>
    /// <param name="prepare">Changes the saved record after it is loaded and before anything has started.</param>
    /// <param name="dataFolder">The folder of an earlier run, to start again with its saves.</param>
    /// <param name="seed">Seeds all chance. Without one, SEED in the environment does, and else it is 1.</param>
    /// <param name="consent">The answer to the privacy question, or that it is to be asked.</param>
    /// <param name="startsAt">The date and time of day, if not the usual one of tests.</param>
    /// <param name="files">Content files of the test's own; they replace real ones of the same name.</param>
    public GameHost(
        string? startScene = null,
        Action<SaveData>? prepare = null,
        string? dataFolder = null,
        int? seed = null,
        PresetAnswer consent = PresetAnswer.Accept,
        DateTime? startsAt = null,
        params (string Name, string Text)[] files)
        : base(
            options => options with
            {
                StartScene = startScene,
                DataFolder = dataFolder ?? options.DataFolder,
                Seed = seed ?? UsualSeed,
                StartsAt = startsAt ?? options.StartsAt,
            },
            files)
    {
        EventManager.Subscribe<SceneLoadedEvent>(loaded => Arrivals.Add(loaded.SceneType));
        var skipsAhead = startScene is not (null or "Code");
        Scenes.Loaded += (_, _) =>
        {
            if (SaveGameBridge.Data is not { } record) return;
            if (skipsAhead) record.KnowTheTours();
            prepare?.Invoke(record);
            (prepare, skipsAhead) = (null, false);
        };
        ConsentPreset.Answer = consent;
        WholeGame.Install();
        Load(GameSetup.FirstScene);
    }

    /// <summary>Every "SceneLoaded" so far.</summary>
    public List<ESceneType> Arrivals { get; } = [];

    /// <summary>The player's data.</summary>
    public DataManager Data => DataManager.Instance;

    /// <summary>The code scene alone: managers, player and flight display.</summary>
    public static GameHost WithManagers(params (string Name, string Text)[] files) =>
        new GameHost("Code", KnowTheLessons, files: files).WaitFor(ESceneType.CodeScene);

    /// <summary>The code scene alone, with the saves that a folder holds.</summary>
    public static GameHost WithSaves(TemporaryFolder saves) =>
        new GameHost("Code", dataFolder: saves.Path).WaitFor(ESceneType.CodeScene);

    /// <summary>In the hub, with the loading screen gone. Leaving it plays no film.</summary>
    public static GameHost InHub(Action<SaveData>? prepare = null, params (string Name, string Text)[] files)
    {
        return new GameHost("MainMenu", Prepare, files: files).WaitFor(ESceneType.CharacterRoom);

        void Prepare(SaveData record)
        {
            record.ShownNewFeatureIds.Add(WayToWork.FeatureId);
            prepare?.Invoke(record);
        }
    }

    /// <summary>At the start of a flight, with the loading screen gone. Flight 1 opens with its tutorial.</summary>
    public static GameHost InFlight(
        int flight = 1, Action<SaveData>? prepare = null, string? dataFolder = null,
        params (string Name, string Text)[] files)
    {
        return new GameHost("Cabin", Prepare, dataFolder, files: files).WaitFor(ESceneType.GameLevel);

        void Prepare(SaveData record)
        {
            (record.SceneLevel, record.PlaythroughCount) = (flight, flight - 1);
            record.MovementTutorialCompleted = flight > 1 ? 1 : 0;
            KnowTheLessons(record);
            prepare?.Invoke(record);
        }
    }

    /// <summary>Steps until a scene of this kind has arrived, from now on, and the loading screen is gone.</summary>
    public GameHost WaitFor(ESceneType scene)
    {
        var before = Arrivals.Count;
        RunUntil(() => Arrivals.IndexOf(scene, before) >= 0 && !LoadingScreenUI.Instance.IsShown, seconds: 30);
        Step();
        return this;
    }

    /// <summary>Leaves the scene being played for another, the way every button that does so does.</summary>
    public void GoTo(ESceneType scene)
    {
        Data.SetNextSceneType(scene);
        SceneLoadManager.Instance.GoToNextScene();
        WaitFor(scene);
    }

    /// <summary>Lessons wait for a press, so only tests that start as a player does meet the shipped ones.</summary>
    static void KnowTheLessons(SaveData record) => record.KnowTheTours().CompletedTutorialIds.AddRange(
        Content.AssetsIn<TutorialDefinition>("tutorials").Where(lesson => !lesson.IsIngamePopupTutorial)
            .Select(lesson => lesson.TutorialId).Where(id => id.EndsWith("Completed", StringComparison.Ordinal)));
}
