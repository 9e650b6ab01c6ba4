namespace Tervani;

/// <summary>
/// Builds the configuration from its layers (coded defaults, embedded text, stored patch) and patches it while it runs.
/// </summary>
public static class ConfigTools
{
    public const string RelativeConfigPath = "Core/config.json";
    public const string RelativeCompressedConfigPath = "Core/compressed_config.bytes";
    public const string LastPatchFilename = "lastPatch.json";
    public const string LastCounterPatchFilename = "lastCounterPatch.json";
    public const TargetDirectory ConfigTargetDirectory = TargetDirectory.PersistentDataPath;
    public const string LastPatchIdKey = "Core_LastPatchId";
    public const string PatchedConfigHashKey = "Core_PatchedConfigHash";

    /// <summary>Whether the text that was loaded last is the one that this build ships.</summary>
    public static bool IsConfigFileUnchanged
    {
        get => State.IsUnchanged;
        set => State.IsUnchanged = value;
    }

    /// <summary>The log takes its filters from the configuration, so it cannot be built during a load.</summary>
    internal static bool IsLoading => State.IsLoading;

    static Loaded State => World.Local<Loaded>();

    /// <summary>The live configuration: the same object every time, unless a reload is forced.</summary>
    public static Config LoadConfig(bool forceReload = false) =>
        !forceReload && State.Config is { } known ? known : State.Config = LoadConfigFromFile();

    /// <summary>A new configuration, as the next start would have it.</summary>
    public static Config LoadConfigFromFile()
    {
        State.IsLoading = true;
        try { return LoadConfig(LoadConfigText()); }
        finally { State.IsLoading = false; }
    }

    /// <summary>A new configuration from a text, with the stored patch merged in.</summary>
    public static Config LoadConfig(string? text)
    {
        if (text is null) return new Config();
        var config = new Config(Json.GetPropertyTreeFromJson(text));
        if (StoredPatch.Load() is { } patch) config.Update(patch);
        return config;
    }

    /// <summary>The embedded text, or null if there is none.</summary>
    public static string? LoadConfigText(bool checkStreamingAssets = false)
    {
        if (checkStreamingAssets
            && FileUtility.ReadTextFile(RelativeConfigPath, TargetDirectory.StreamingAssets) is { } packaged)
            return packaged;
        if (!TryLoadEmbedded(out var text)) return null;
        State.Digest ??= GetChecksum(text);
        State.IsUnchanged = ValidateHash(text);
        return text;
    }

    /// <summary>False, with a warning and an empty text, if the game ships no plain configuration.</summary>
    public static bool TryLoadConfigTextFromFile(out string text) => (text = EmbeddedConfig.ReadPlain()).Length > 0;

    /// <summary>The same for a compressed one.</summary>
    public static bool TryLoadCompressedConfigTextFromFile(out string text) =>
        (text = EmbeddedConfig.ReadCompressed()).Length > 0;

    public static string GetChecksum(string text) => CryptographyUtility.MD5(text);

    /// <summary>
    /// The digest of the embedded text. Content changes without a build, so it is worked out when the text is read.
    /// </summary>
    public static string GetConfigHash() => State.Digest ??= TryLoadEmbedded(out var text) ? GetChecksum(text) : "";

    public static bool ValidateHash(string text) => GetChecksum(text) == GetConfigHash();

    /// <summary>
    /// Applies a patch to the live configuration and withdraws the stored one. A permanent patch takes its place.
    /// </summary>
    /// <exception cref="InvalidJsonFormatException">The text is no JSON; nothing has changed.</exception>
    /// <exception cref="ArgumentException">It has an empty value, or a key twice; nothing has changed.</exception>
    public static void ApplyPatch(string patchText, bool permanent)
    {
        var live = LoadConfig();
        if (StoredPatch.Is(patchText))
        {
            Log.Info("New patch is identical to currently applied one");
            return;
        }
        var patch = Json.GetPropertyTreeFromJson(patchText);
        var withdrawal = StoredPatch.IsInForce ? StoredPatch.LoadCounterPatch() : new PropertyTree();
        if (withdrawal is null)
        {
            Log.Error("Can't load last patch's counter-patch. To prevent data corruption, merge won't happen!");
            return;
        }
        if (permanent) StoredPatch.Store(patchText, ThreeWayMerge(patch, withdrawal, live));
        using var misfits = Misfits.OfOnePatch();
        withdrawal.Update(patch);
        live.Update(withdrawal);
    }

    /// <summary>
    /// The counter-patch of a source: for each of its paths, what the first or else the second tree holds.
    /// </summary>
    public static PropertyTree ThreeWayMerge(PropertyTree source, PropertyTree? firstCheck, PropertyTree? secondCheck)
    {
        var counter = new PropertyTree();
        foreach (var (key, tree) in source.PropertyTrees)
        {
            var first = firstCheck?.PropertyTrees.GetValueOrDefault(key);
            var second = secondCheck?.PropertyTrees.GetValueOrDefault(key);

            // A null there says that only the patch before has brought this section, so it must go with this one too.
            var isNew = firstCheck?.Properties.GetValueOrDefault(key)
                is JsonProperty { ObjectType: JsonObjectType.Null };
            if (isNew || (first ?? second) is null) counter.Put(key, JsonProperty.Null());
            else counter.AddPropertyTree(key, ThreeWayMerge(tree, first, second));
        }
        foreach (var key in source.Properties.Keys)
        {
            var former = firstCheck?.Properties.GetValueOrDefault(key)
                ?? secondCheck?.Properties.GetValueOrDefault(key);

            // A section takes no value, so there is nothing to undo; a null here would take the section away.
            if (former is not null || secondCheck?.PropertyTrees.ContainsKey(key) != true)
                counter.Put(key, former ?? JsonProperty.Null());
        }
        return counter;
    }

    /// <summary>Has the next start go without the stored patch.</summary>
    public static void DeleteLastConfigPatch() => StoredPatch.Delete();

    static bool TryLoadEmbedded(out string text) =>
        TryLoadConfigTextFromFile(out text) || TryLoadCompressedConfigTextFromFile(out text);

    sealed class Loaded
    {
        public Config? Config;
        public string? Digest;
        public bool IsUnchanged, IsLoading;
    }

    // Nothing here calls what follows.

    public static bool IsHashValid => IsConfigFileUnchanged;

    public static void ResetConfigCache() => State.Config = null;
}
