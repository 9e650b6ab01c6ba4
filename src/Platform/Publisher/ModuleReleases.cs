namespace Platform.Publisher;

/// <summary>The versions of the framework's modules that the publisher has released.</summary>
public sealed class ModuleReleases : Asset
{
    /// <summary>By module id, oldest first.</summary>
    [Authored] public Dictionary<string, List<Release>> Modules { get; private set; } = [];

    [Authored]
    public sealed class Release
    {
        public string Version { get; set; } = "";

        public DateTime Date { get; set; }

        /// <summary>0 without known issues, 1 and 2 for a warning, 3 for a grave fault.</summary>
        public int Status { get; set; }

        /// <summary>What the issue is.</summary>
        public string Details { get; set; } = "";
    }
}
