namespace Tervani;

/// <summary>Which modules of the framework are installed, and in which versions.</summary>
public static class CoreModuleInfo
{
    public const string ResourceLoadPath = "Core/CoreModuleVersions";

    public static IReadOnlyDictionary<string, CoreModuleData> Modules => World.Local<Installed>().ById;

    public static IEnumerable<CoreModuleData> ModulesSorted =>
        Modules.Values.OrderBy(module => module.displayName, StringComparer.OrdinalIgnoreCase);

    /// <summary>Each module's version as it is listed, by id.</summary>
    public static IReadOnlyDictionary<string, string> Versions =>
        Modules.ToDictionary(entry => entry.Key, entry => entry.Value.version);

    public static bool HasKey(string moduleId) => Modules.ContainsKey(moduleId);

    sealed class Installed
    {
        Dictionary<string, CoreModuleData>? modules;

        /// <summary>Read once, however that ends.</summary>
        public Dictionary<string, CoreModuleData> ById
        {
            get
            {
                if (modules is not null) return modules;
                modules = [];
                var text = Resources.LoadText(ResourceLoadPath);
                if (text is null)
                    Log.ErrorFormat("[{0}] Could not load resource {1}", nameof(CoreModuleInfo), ResourceLoadPath);
                foreach (var module in Json.DeserializeFromString<List<CoreModuleData>>(text))
                    modules.Add(module.id, module);
                return modules;
            }
        }
    }
}
