using Tervani.FilteredLogger;

namespace Tervani;

/// <summary>
/// The part of a world's framework that any thread may use. A worker has no world: it inherits these from the code
/// that started it.
/// </summary>
sealed class Surroundings
{
    static readonly AsyncLocal<Surroundings?> Inherited = new();

    TypeCatalog? types;

    /// <summary>Null on a thread that has no world and was started by none.</summary>
    public static Surroundings? CurrentOrNone
    {
        get
        {
            if (World.CurrentOrNone is not null) PassOnToWorkers();
            return Inherited.Value;
        }
    }

    public static Surroundings Current =>
        CurrentOrNone ?? throw new InvalidOperationException("No world runs on this thread, and none started it.");

    public MainThreadQueue Queue { get; } = World.Local<MainThreadQueue>();

    public WorldOptions Options { get; } = World.Current.Options;

    /// <summary>All that the framework stores lies in a folder of its own, which can be wiped as a whole.</summary>
    public string DataFolder { get; } = Path.GetFullPath(OwnFiles.Folder("services"));

    public TypeCatalog Types
    {
        get => types ??= TypeCatalog.Of(Options.Types).Without(IgnoredAssemblies);
        set => types = value;
    }

    /// <summary>Whether the types have been looked at, after which no assembly can be ignored any more.</summary>
    public bool HasTypes => types is not null;

    public HashSet<string> IgnoredAssemblies { get; } = [];

    /// <summary>What the platform file said when it was last read.</summary>
    public int Platform { get; set; } = Tervani.Platform.MissingPlatformFile;

    public bool RequestsReportOnMainThread { get; set; }

    public bool DownloadsReportOnMainThread { get; set; }

    public ExceptionPolicy ExceptionPolicy { get; } = new();

    public Logger? Logger { get; set; }

    public bool IsBuildingLogger { get; set; }

    /// <summary>Has this world's surroundings inherited by every worker that the caller starts from now on.</summary>
    public static void PassOnToWorkers()
    {
        var own = World.Local<Surroundings>();
        if (Inherited.Value != own) Inherited.Value = own;
    }
}
