using System.Text.Json;

namespace Sunmerra.Progress;

/// <summary>Keeps one plain record as indented JSON in a file beside the main save.</summary>
public static class PersistenceManager
{
    static readonly JsonSerializerOptions Format = new()
    {
        PropertyNamingPolicy = JsonNamingPolicy.CamelCase,
        RespectNullableAnnotations = true,
        WriteIndented = true,
    };

    /// <summary>Where the file lies.</summary>
    public static string SavePath => OwnFiles.PathOf("savegame.json");

    /// <summary>Whether anything has been stored.</summary>
    public static bool SaveFileExists => File.Exists(SavePath);

    /// <summary>Replaces the file. A failure is logged, leaves the old one and answers false.</summary>
    public static bool Save<T>(T data)
    {
        if (World.Current.GaveUpBecause is not null) return false;
        try
        {
            SafeFile.Write(SavePath, JsonSerializer.Serialize(data, Format));
            Report(null);
            return true;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Error($"Failed to write save data: {failure.Message}");
            Report(failure);
            return false;
        }

        void Report(Exception? failure) => UnsavedFiles.Current.Report(SavePath, failure, tryAgain: () => Save(data));
    }

    /// <summary>Takes the record down now and replaces the file on a worker. The task carries a failure.</summary>
    public static Task SaveAsync<T>(T data)
    {
        if (World.Current.GaveUpBecause is not null) return Task.CompletedTask;
        var (path, text) = (SavePath, JsonSerializer.Serialize(data, Format));
        return Jobs.Run(() => SafeFile.Write(path, text));
    }

    /// <summary>The stored record, or a new one. A damaged file is moved aside, where no write destroys it.</summary>
    public static T Load<T>() where T : new()
    {
        try
        {
            return Parse<T>(ReadText(SavePath));
        }
        catch (Exception failure) when (IsExpected(failure))
        {
            return StartAfresh<T>(failure);
        }
    }

    /// <summary>The same, with the file read on a worker.</summary>
    public static async Task<T> LoadAsync<T>() where T : new()
    {
        var path = SavePath;
        try
        {
            return Parse<T>(await Jobs.Run(() => ReadText(path)));
        }
        catch (Exception failure) when (IsExpected(failure))
        {
            return StartAfresh<T>(failure);
        }
    }

    static string ReadText(string path) => SafeFile.ReadText(path) ?? "";

    static T Parse<T>(string text) where T : new() =>
        string.IsNullOrWhiteSpace(text) ? new T() : JsonSerializer.Deserialize<T>(text, Format) ?? new T();

    static bool IsExpected(Exception failure) => failure is JsonException || SafeFile.IsOutOfReach(failure);

    static T StartAfresh<T>(Exception failure) where T : new()
    {
        Log.Error($"Failed to load save data: {failure.Message}");
        if (failure is JsonException) SafeFile.MoveAside(SavePath);
        else World.Current.GiveUp($"The saved game {SavePath} can't be read just now, and was left as it is.");
        return new T();
    }

    // Nothing here calls what follows.

    /// <summary>Deletes the file, if it is there.</summary>
    public static void DeleteSave() => File.Delete(SavePath);
}
