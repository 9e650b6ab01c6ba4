using Tervani;

namespace Tests.Services;

/// <summary>A world with the framework's own five services, none of its modules, and a test's configuration.</summary>
public sealed class BareFramework : TestHost
{
    /// <summary>Lets information lines through, among them each service's start.</summary>
    public const string Talkative = """ "logger": { "releaseBuildFilterSettings": { "typeFilter": 7 } } """;

    /// <param name="sections">The embedded configuration, without its outer braces.</param>
    /// <param name="data">The data folder, to start again in that of an earlier run.</param>
    /// <param name="daysLater">How long after the usual date this run is.</param>
    /// <param name="mayGoOnline">Whether addresses outside the process can be reached.</param>
    /// <param name="files">More content files.</param>
    public BareFramework(
        string sections = "", TemporaryFolder? data = null, int daysLater = 0, bool mayGoOnline = false,
        params (string, string)[] files)
        : base(
            options => options with
            {
                DataFolder = data?.Path ?? options.DataFolder,
                StartsAt = options.StartsAt?.AddDays(daysLater),
                MayGoOnline = mayGoOnline,
            },
            [("services/Core/config.json", $"{{{sections}}}"), .. files]) =>
        ReflectionUtility.Ignore(type => type.IsAssignableTo(typeof(ICoreService)) && type.Namespace != "Tervani");

    public IEnumerable<string> Lines => Logged.Select(entry => entry.Message);

    /// <summary>Starts the services, and these with them.</summary>
    public BareFramework Start(params Type[] more)
    {
        ReflectionUtility.Discover(more);
        Tervani.Core.Initialize();
        return this;
    }

    /// <summary>The short names of the services in the log's lines that begin so.</summary>
    public static string ServicesIn(IEnumerable<LogEntry> log, string deed = "Initialize") => string.Join(' ', log
        .Where(entry => entry.Message.StartsWith($"{deed} service of type"))
        .Select(entry => entry.Message.TrimEnd('\'').Split('.', '+')[^1]));
}
