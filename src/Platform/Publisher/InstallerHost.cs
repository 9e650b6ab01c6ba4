/*
 * Answers a version report with one verdict per reported module, in the order of the report.
 * Respond reads the modules out of the body, writes their versions into the journal and lets Judge
 * look each one up in the ModuleReleases asset. A module or version that is not listed there still
 * gets a verdict, but one that only repeats what was reported.
 */
using Tervani;
using Tervani.Tester;

namespace Platform.Publisher;

/// <summary>The publisher's installer service: compares the modules reported to it with its own releases.</summary>
public sealed class InstallerHost() : PublisherHost("installer", "installer.tervani.example")
{
    protected override HttpResponseMessage? Respond(HttpRequestMessage request, string body)
    {
        if (request.Method != HttpMethod.Post || request.RequestUri!.AbsolutePath != "/api/v2/modules/version-report")
            return null;
        var modules = Json.DeserializeFromString<Report>(body).entries;
        Record("report", "versions",
            modules.Select(module => KeyValuePair.Create(module.moduleId, (object?)module.version)));
        return Text(Json.SerializeToString(new VersionResponseDto { entries = modules.ConvertAll(Judge) }));
    }

    static CoreModuleDataWithStatus Judge(ReportedModule module)
    {
        var verdict = new CoreModuleDataWithStatus
        {
            moduleId = module.moduleId, currentStream = module.stream, currentVersion = module.version,
        };
        var releases = Content.Asset<ModuleReleases>(nameof(ModuleReleases)).Modules.GetValueOrDefault(module.moduleId);
        // An unknown module gives null and an unknown version gives -1; neither matches the
        // pattern, so both leave here.
        if (releases?.FindIndex(release => release.Version == module.version) is not (>= 0 and var index))
            return verdict;
        (verdict.status, verdict.statusDetails) = (releases[index].Status, releases[index].Details);
        verdict.currentVersionReleaseDate = releases[index].Date;
        // Counts on the list being oldest first: with five releases and the reported one at index
        // 3, 5 - 1 - 3 leaves one newer.
        verdict.newerPublicVersionsCount = releases.Count - 1 - index;
        verdict.latestNewerPublicVersion = verdict.newerPublicVersionsCount > 0 ? releases[^1].Version : null;
        verdict.latestNewerPublicVersionReleaseDate = releases[^1].Date;
        return verdict;
    }

    sealed class Report
    {
        public List<ReportedModule> entries = [];
    }

    sealed class ReportedModule
    {
        public string moduleId = "", version = "", stream = "";
    }
}
