using static Tervani.FileDownloaderStatusCode;

namespace Tervani;

/// <summary>Downloads one address into a file. Unless all of it arrives, whatever lay there stays as it was.</summary>
/// <param name="fileUrl">What to fetch.</param>
/// <param name="destinationPath">The file to write, relative to <paramref name="root"/>.</param>
/// <param name="root">The folder that the path is relative to.</param>
/// <param name="timeout">Milliseconds of silence after which it is given up; at 0, a minute.</param>
public sealed class FileDownloadRequest(
    string fileUrl, string destinationPath, TargetDirectory root = TargetDirectory.Global, int timeout = 0)
    : WebExchange
{
    const int UsualTimeout = 60_000;

    /// <summary>Into a file that is named like the last part of the address.</summary>
    public FileDownloadRequest(string fileUrl, TargetDirectory root, int timeout = 0)
        : this(fileUrl, FileUtility.SafeName(fileUrl[(fileUrl.LastIndexOf('/') + 1)..]), root, timeout) { }

    public event Action? DownloadProgressChanged, Succeded;

    public event Action<float>? DownloadProgressChangedTo;

    /// <summary>What a new download's <see cref="DispatchEventsInMainThread"/> is. False at first.</summary>
    public static bool DispatchEventsToMainThreadByDefault
    {
        get => Surroundings.Current.DownloadsReportOnMainThread;
        set => Surroundings.Current.DownloadsReportOnMainThread = value;
    }

    public override bool DispatchEventsInMainThread { get; set; } = DispatchEventsToMainThreadByDefault;

    public string DestinationPath { get; } = Path.GetFullPath(FileUtility.GetGlobalPathToFile(destinationPath, root));

    public bool OverwriteIfExists { get; set; }

    /// <summary>From 0 to 1.</summary>
    public float DownloadProgress { get; private set; }

    public bool Completed { get; private set; }

    public string? Error { get; private set; }

    /// <summary>One of <see cref="FileDownloaderStatusCode"/>.</summary>
    public int StatusCode { get; private set; }

    /// <summary>Begins the download; one that has nowhere to go fails inside this call.</summary>
    public void StartDownload()
    {
        if (Obstacle() is { } obstacle) Finish(obstacle);
        else Begin(async () => Finish(await Download()));
    }

    /// <summary>Has a running download end as cancelled.</summary>
    public void CancelDownload() => Cancel();

    Outcome? Obstacle()
    {
        if (!OverwriteIfExists && File.Exists(DestinationPath))
            return new(FileAlreadyExist, $"Destination target file ({DestinationPath}) exists. Set OverwriteIfExists "
                + "to true, if you want to enable file overwrites.");
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(DestinationPath)!);
            return null;
        }
        catch (IOException failure)
        {
            if (!FileUtility.IsDiskFull(failure)) return new(UnknownError, $"IOException: {failure.Message}");
            Log.ErrorFormat("Can't start download, because disk is full. HResult: {0}, Message: {1} ",
                failure.HResult, failure.Message);
            return new(NoSpaceOnDisk, "There is no space on the disk.");
        }
        catch (UnauthorizedAccessException failure)
        {
            const string denied = "Can't start download, because cannot create directory: Permission denied.";
            Log.ErrorFormat(denied + " Message: {0} ", failure.Message);
            return new(UnknownError, denied);
        }
    }

    async Task<Outcome> Download()
    {
        var seconds = (timeout > 0 ? timeout : UsualTimeout) / 1000f;
        try
        {
            using var answer = await Ask(new HttpRequestMessage(HttpMethod.Get, fileUrl),
                new WebOptions { Timeout = seconds, TimesOnlySilence = true, Progress = TellProgress });
            if (answer is null) return new(WebRequestCanceled, "Request has been cancelled.");
            if (WebResponse.ErrorOf(answer) is { } error)
                return new(AnalyzeHttpStatusCode((int)answer.StatusCode), error);
            var bytes = answer.ReadBytes();
            await Jobs.Run(() => SafeFile.Write(DestinationPath, bytes));
            return new(Success, null);
        }
        catch (Exception failure) when (failure is not OperationCanceledException)
        {
            return OutcomeOf(failure);
        }
    }

    static Outcome OutcomeOf(Exception failure)
    {
        if (Web.IsTimeout(failure)) return new(FileDownloaderStatusCode.Timeout, "Request timed out.");
        if (failure is HttpRequestException { StatusCode: var status, InnerException: var inner })
            return new(Math.Max(UnknownError, AnalyzeHttpStatusCode((int?)status ?? 0)),
                inner is null ? failure.Message : $"{failure.Message} InnerException: {inner.Message}");
        if (!FileUtility.IsDiskFull(failure))
            return new(FileSaveFailed,
                $"Unhandled {(failure is IOException ? "IO " : "")}exception during file download.\n{failure} ");
        Log.Error("Can't start download, because disk is full");
        return new(NoSpaceOnDisk, "There is no space on the disk to download the file");
    }

    void TellProgress(float share)
    {
        if (Completed) return;
        DownloadProgress = share;
        Dispatch(DownloadProgressChanged);
        if (DownloadProgressChangedTo is { } listeners) Dispatch(() => listeners(share));
    }

    void Finish(Outcome outcome)
    {
        (StatusCode, Error, Completed) = (outcome.Status, outcome.Error, true);
        Report(StatusCode == Success, Succeded);
    }

    sealed record Outcome(int Status, string? Error);

    // Nothing here calls what follows.

    public string FileUrl => fileUrl;
}
