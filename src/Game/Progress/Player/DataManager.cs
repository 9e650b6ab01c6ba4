using Sunmerra.Core;

namespace Sunmerra.Progress;

/// <summary>
/// The player's progress, for the whole game to read and change. It keeps no copy: it works on the live saved
/// record, so whatever is written next holds everything done so far.
/// </summary>
[Order(-90)]
public sealed partial class DataManager : PersistentSingleton<DataManager>, IPlayerRecord
{
    /// <summary>The career's ladder.</summary>
    [Authored] public LevelProgressionData LevelProgressionData { get; init; } = null!;

    /// <summary>What special requests pay.</summary>
    [Authored] SpecialRequestEarningSettings specialRequestEarningSettings = null!;

    /// <summary>Stands in while no save is loaded, so that nothing can overwrite one that is loaded later.</summary>
    readonly SaveData detachedRecord = new() { ContentMoney = 0 };

    ESceneType nextSceneType = ESceneType.CharacterRoom;
    ESceneType currentSceneType;

    /// <summary>The player's name.</summary>
    public string PlayerName => SaveGameBridge.TidyName(Record.PlayerName);

    /// <summary>The employer.</summary>
    public AirlineCompanies CurrentAirlineCompany => (AirlineCompanies)Record.AirlineCompany;

    /// <summary>Whether the running flight has begun its landing.</summary>
    public bool LandingPhaseStarted { get; private set; }

    EPlayerGender IPlayerRecord.Gender => GetSelectedCharacter().Gender;

    SaveData Record => SaveGameBridge.Data ?? detachedRecord;

    /// <summary>Renames the player; a blank name becomes the default.</summary>
    public void SetPlayerName(string? newName)
    {
        var name = SaveGameBridge.TidyName(newName);
        if (name == PlayerName)
            return;

        Record.PlayerName = name;
        SaveGameBridge.Persist();
        EventManager.Trigger(new PlayerNameChanged(name));
    }

    /// <summary>What the router loads after the next load of the code scene.</summary>
    public ESceneType GetNextSceneType() => nextSceneType;

    /// <summary>Tells the router where to go after the next load of the code scene.</summary>
    public void SetNextSceneType(ESceneType sceneType) => nextSceneType = sceneType;

    /// <summary>The kind of scene being played.</summary>
    public ESceneType GetCurrentSceneType() => currentSceneType;

    /// <summary>Notes the arrival in a scene, and clears what must not carry over into it.</summary>
    public void SetCurrentSceneType(ESceneType sceneType)
    {
        (currentSceneType, LandingPhaseStarted) = (sceneType, false);
        if (sceneType == ESceneType.Airport)
            DropApprovedTickets();
    }

    /// <summary>Notes whether the flight is taking off or landing.</summary>
    public void SetLandingPhaseStarted(bool started) => LandingPhaseStarted = started;

    protected override void OnStart()
    {
        LoadFromSave();
        Scenes.Loaded += OnSceneLoaded;
        WhileAlive.Add(() => Scenes.Loaded -= OnSceneLoaded);
    }

    void OnSceneLoaded(Scene scene, LoadMode mode) => SaveGameBridge.Persist();

    void LoadFromSave()
    {
        if (!SaveGameBridge.IsReady)
        {
            Log.Error("[DataManager] SaveManager not ready; progress not loaded.");
            return;
        }

        LoadCareer();
    }
}
