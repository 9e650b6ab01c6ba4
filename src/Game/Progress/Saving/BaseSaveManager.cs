using Sunmerra.Core;

namespace Sunmerra.Progress;

/// <summary>Owns one saved record: loads it once, brings it up to date, and writes it off the main thread.</summary>
public abstract class BaseSaveManager<TData, TSelf> : PersistentSingleton<TSelf>
    where TData : BaseSaveData, new()
    where TSelf : BaseSaveManager<TData, TSelf>
{
    SaveFile<TData> file = null!;
    bool pendingSave;
    int holds;

    /// <summary>The record version that this build expects; any other is migrated after loading.</summary>
    [Authored(Min = 1)] public int LastVersionController { get; init; } = 1;

    /// <summary>The live record.</summary>
    public TData Data { get; private set; } = new();

    /// <summary>Whether the files have yet to catch up with the last request.</summary>
    public bool IsSaving { get; private set; }

    /// <summary>Whether changes are being gathered for <see cref="AsOneWrite"/>.</summary>
    public bool IsGathering => holds > 0;

    /// <summary>Raised when the files have caught up with every request.</summary>
    public Signal CaughtUp { get; } = new();

    /// <summary>Where the record and its backup lie.</summary>
    protected abstract (string Main, string Backup) Paths { get; }

    /// <summary>Asks for a write. However many requests come while one runs, exactly one more write follows.</summary>
    public void Save()
    {
        pendingSave = true;
        if (!IsSaving && holds == 0)
            SaveAsync().Forget();
    }

    /// <summary>Holds saves back until the result is disposed: no crash can part what changes meanwhile.</summary>
    public IDisposable AsOneWrite()
    {
        holds++;
        return new Scope().Add(() =>
        {
            if (--holds == 0 && pendingSave)
                Save();
        });
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        if (!IsInstance)
            return;

        file = new SaveFile<TData>(Paths.Main, Paths.Backup, LastVersionController);
        Load();
        SaveSystemUtility.SaveOnQuitting(Save, WhileAlive);
    }

    /// <summary>Brings the values of a freshly loaded record into the ranges that play can lead to.</summary>
    protected virtual void Settle(TData data) { }

    /// <summary>Upgrades a record of another version in place.</summary>
    protected virtual void Migrate(TData data) { }

    /// <summary>Fills the very first record.</summary>
    protected virtual void PopulateFirstSaveFromPlayerPrefs(TData data) { }

    void Load()
    {
        if (file.Read() is { } saved)
        {
            Data = saved;
            Settle(saved);
            if (saved.Version == LastVersionController)
                return;
            if (saved.Version > LastVersionController)
                file.KeepCopy(saved.Version);

            Migrate(saved);
        }
        else
        {
            Data.Version = LastVersionController;
            PopulateFirstSaveFromPlayerPrefs(Data);
            Settle(Data);
        }

        Save();
    }

    async Task SaveAsync()
    {
        IsSaving = true;
        Exception? failure = null;
        while (pendingSave && World.Current.GaveUpBecause is null)
        {
            (pendingSave, failure) = (false, null);
            try
            {
                await file.Write(Data);
            }
            catch (Exception caught)
            {
                failure = caught;
                Log.Error($"SAVE ERROR: {failure}");
            }
            UnsavedFiles.Current.Report(Paths.Main, failure, tryAgain: Save);
        }

        IsSaving = false;
        if (!pendingSave && failure is null)
            CaughtUp.Raise();
    }

    // Nothing here calls what follows.

    /// <summary>Replaces the record by a blank one and writes it.</summary>
    public void ResetData()
    {
        Data = new TData { Version = LastVersionController };
        Save();
    }
}
