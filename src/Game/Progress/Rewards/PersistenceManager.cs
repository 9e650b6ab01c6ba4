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

    public static string SavePath => Path.Combine(World.Current.DataFolder, "savegame.json");

    public static bool SaveFileExists => File.Exists(SavePath);

    public static void DeleteSave() => File.Delete(SavePath);

    /// <summary>Replaces the file. A failure is logged and leaves the old one.</summary>
    public static void Save<T>(T data)
    {
        try
        {
            SafeFile.Write(SavePath, JsonSerializer.Serialize(data, Format));
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Error($"Failed to write save data: {failure.Message}");
        }
    }

    /// <summary>
    /// The stored record, or a new one. A damaged file is moved aside, so that no write can destroy it.
    /// </summary>
    public static T Load<T>()
        where T : new()
    {
        try
        {
            var text = SaveFileExists ? File.ReadAllText(SavePath) : "";
            return string.IsNullOrWhiteSpace(text) ? new T() : JsonSerializer.Deserialize<T>(text, Format) ?? new T();
        }
        catch (Exception failure) when (failure is JsonException or IOException or UnauthorizedAccessException)
        {
            Log.Error($"Failed to load save data: {failure.Message}");
            SafeFile.MoveAside(SavePath);
            return new T();
        }
    }
}
