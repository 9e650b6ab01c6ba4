namespace Tervani.Tester;

/// <summary>What the installer service knows about one installed module.</summary>
public sealed class CoreModuleDataWithStatus
{
    public string? moduleId, currentStream, currentVersion;
    public DateTime currentVersionReleaseDate;
    public string? latestNewerPublicVersion;
    public DateTime latestNewerPublicVersionReleaseDate;
    public int newerPublicVersionsCount;

    /// <summary>0 without known issues, 1 and 2 for a warning, 3 for a grave fault.</summary>
    public int status;

    public string? statusDetails;
}
