/*
 * Keeps settings as strings in memory and writes them to a JSON file in the data folder. A change
 * sets a due time, Step starts the write in a job once that has come, and Dispose writes what is
 * left and waits for the jobs.
 */
using System.Text.Json;

namespace Engine;

/// <summary>The file behind <see cref="Preferences"/>.</summary>
sealed class PreferenceFile : WorldSystem, IDisposable
{
    public const string FileName = "settings.json";
    const float WriteDelay = 0.5f;

    static readonly JsonSerializerOptions Indented = new() { WriteIndented = true };

    readonly string path = Path.Combine(World.Current.DataFolder, FileName);
    readonly Dictionary<string, string> values;
    Task writing = Task.CompletedTask;
    float? dueAt;

    public PreferenceFile() => values = Read();

    public override Phase Phase => Phase.Storage;

    public string? Get(string key) => values.GetValueOrDefault(key);

    public void Set(string key, string? value)
    {
        if (Get(key) == value) return;
        if (value is null) values.Remove(key);
        else values[key] = value;
        // A deadline already set stays, so steady changes can't put off the write: changes at 10.0
        // and 10.4 are both written at 10.5.
        dueAt ??= Clock.RealTime + WriteDelay;
    }

    public void Clear()
    {
        values.Clear();
        dueAt = 0;
    }

    public void Hurry()
    {
        if (dueAt is not null) dueAt = 0;
    }

    public override void Step()
    {
        // Without a deadline the comparison is false. A write still running delays the next.
        if (dueAt <= Clock.RealTime && writing.IsCompleted) Write();
    }

    public void Dispose()
    {
        if (dueAt is not null || writing.IsFaulted) Write();
        Jobs.FinishAll();
    }

    void Write()
    {
        dueAt = null;
        // Serialized before the job starts, so the job never touches the dictionary.
        var text = JsonSerializer.Serialize(values, Indented);
        writing = Jobs.Run(() => SafeFile.Write(path, text));
        writing.Forget();
    }

    Dictionary<string, string> Read()
    {
        try
        {
            return JsonSerializer.Deserialize<Dictionary<string, string>>(SafeFile.ReadText(path) ?? "{}") ?? [];
        }
        catch (Exception failure) when (failure is JsonException || SafeFile.IsOutOfReach(failure))
        {
            // Moved away so that the next write doesn't replace it.
            var kept = SafeFile.MoveAside(path) ?? path;
            EngineLog.Warning($"The settings could not be read and are kept as {kept}: {failure.Message}");
            return [];
        }
    }
}
