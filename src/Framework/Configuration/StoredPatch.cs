using static Tervani.ConfigTools;

namespace Tervani;

/// <summary>
/// The last permanent patch, and the counter-patch that withdraws it, as they lie in the data folder.
/// </summary>
static class StoredPatch
{
    /// <summary>Whether there is one, and it was made for this build.</summary>
    public static bool IsInForce => Exists && Preferences.GetString(PatchedConfigHashKey) == GetConfigHash();

    static bool Exists => FileUtility.FileExists(LastPatchFilename, ConfigTargetDirectory);

    public static bool Is(string patchText) =>
        Preferences.GetString(LastPatchIdKey) == GetChecksum(patchText) && Exists;

    /// <summary>The patch to merge at the start. One that is damaged or belongs to another build is deleted.</summary>
    public static PropertyTree? Load()
    {
        if (!Exists) return null;
        if (IsInForce)
        {
            // The parser takes a text that was cut off for complete; only the digest can tell.
            var text = FileUtility.ReadTextFile(LastPatchFilename, ConfigTargetDirectory);
            if (text is not null && Is(text) && Parse(text) is { } patch) return patch;
            Log.Warning($"The stored patch {LastPatchFilename} is damaged and has been discarded.");
        }
        Delete();
        return null;
    }

    public static PropertyTree? LoadCounterPatch() =>
        FileUtility.ReadTextFile(LastCounterPatchFilename, ConfigTargetDirectory) is { Length: > 0 } text
            ? Parse(text)
            : null;

    /// <summary>
    /// The ids are stored last, and vouch for the files: what breaks off before that is discarded at the next start.
    /// </summary>
    public static void Store(string patchText, PropertyTree counterPatch)
    {
        if (Write(LastPatchFilename, patchText)
            && Write(LastCounterPatchFilename, Json.GetJsonFromPropertyTree(counterPatch)))
            SetIds(GetChecksum(patchText), GetConfigHash());
        else Log.Warning("The patch could not be stored. It holds until the program ends.");

        static bool Write(string file, string text) => FileUtility.WriteTextFile(file, text, ConfigTargetDirectory);
    }

    public static void Delete()
    {
        FileUtility.DeleteFile(LastPatchFilename, ConfigTargetDirectory);
        FileUtility.DeleteFile(LastCounterPatchFilename, ConfigTargetDirectory);
        SetIds("", "");
    }

    static void SetIds(string patch, string build)
    {
        Preferences.SetString(LastPatchIdKey, patch);
        Preferences.SetString(PatchedConfigHashKey, build);
        Preferences.Save();
    }

    static PropertyTree? Parse(string text)
    {
        try { return Json.GetPropertyTreeFromJson(text); }
        catch (Exception failure) when (failure is InvalidJsonFormatException or ArgumentException) { return null; }
    }
}
