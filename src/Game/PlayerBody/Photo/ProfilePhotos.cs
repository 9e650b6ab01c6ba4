using Engine.Interface;
using Engine.Picture;
using Sunmerra.Progress;

namespace Sunmerra.PlayerBody;

/// <summary>The player's photo files. The save names the newest and the one before; no others are kept.</summary>
public static class ProfilePhotos
{
    /// <summary>Where all captures lie.</summary>
    public static string Folder => Path.GetFullPath(OwnFiles.Folder("Captures"));

    /// <summary>The path of the newest; empty while there is none.</summary>
    public static string CurrentPath => InFolder(SaveGameBridge.Data?.ProfilePhotoLatestPath);

    /// <summary>Nothing for a file that is missing or no picture.</summary>
    public static Sprite? LoadSpriteFromFile(string path)
    {
        try
        {
            return File.Exists(path) ? new Sprite(Texture.Decode(File.ReadAllBytes(path))) : null;
        }
        catch (Exception failure) when (failure is InvalidDataException || SafeFile.IsOutOfReach(failure))
        {
            return null;
        }
    }

    /// <summary>Makes a file the newest, and deletes the one that drops out. False when there is no save.</summary>
    public static bool Register(string path)
    {
        if (SaveGameBridge.Data is not { } record) return false;
        var (latest, previous) = (CurrentPath, InFolder(record.ProfilePhotoPreviousPath));
        if (File.Exists(previous) && !((string[])[latest, path]).Contains(previous, StringComparer.OrdinalIgnoreCase))
            Delete(previous);

        (record.ProfilePhotoPreviousPath, record.ProfilePhotoLatestPath) = (File.Exists(latest) ? latest : "", path);
        SaveGameBridge.Persist();
        return true;
    }

    /// <summary>A save can be edited or moved elsewhere, so of its paths only the file's name counts.</summary>
    static string InFolder(string? savedPath) =>
        Path.GetFileName(savedPath?.Replace('\\', '/')) is { Length: > 0 } name ? Path.Combine(Folder, name) : "";

    static void Delete(string path)
    {
        try
        {
            File.Delete(path);
        }
        catch (Exception failure) when (SafeFile.IsOutOfReach(failure))
        {
            Log.Warning($"CameraFrameCapture: Could not delete old profile photo at {path}. {failure.Message}");
        }
    }
}
