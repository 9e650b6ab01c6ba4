/*
 * Puts the ends of a download into one set of numbers, whether the server, the disk or a
 * cancellation decided them. FileDownloadRequest keeps the number as its StatusCode and raises
 * Succeded only for Success.
 */
namespace Tervani;

/// <summary>How a <see cref="FileDownloadRequest"/> can end.</summary>
public static class FileDownloaderStatusCode
{
    public const int Success = 0, UnknownError = 1, Timeout = 2;
    public const int FileSaveFailed = 100, NoSpaceOnDisk = 101, FileAlreadyExist = 102;
    /// <summary>
    /// These only resemble HTTP statuses: 401 here means cancelled, while a server's 401 comes out
    /// as 400.
    /// </summary>
    public const int BadWebRequest = 400, WebRequestCanceled = 401, ServerError = 500;

    /// <summary>
    /// Redirects, 4xx and the 0 passed when no status came fall to BadWebRequest; 204 gives
    /// Success, 503 ServerError.
    /// </summary>
    public static int AnalyzeHttpStatusCode(int httpStatusCode) => httpStatusCode switch
    {
        >= 200 and < 300 => Success,
        >= 500 and < 600 => ServerError,
        _ => BadWebRequest,
    };

    // Nothing here calls what follows.

    public static string? GetMessage(int statusCode) => statusCode switch
    {
        Success => "File has been successfully downloaded.",
        UnknownError => "Unknown file downloading error.",
        Timeout => "Request timed out.",
        FileSaveFailed => "Unknown error while saving file on disk.",
        NoSpaceOnDisk => "Not enough space on disk to save file.",
        FileAlreadyExist =>
            "Destination target file exists. Set OverwriteIfExists to true, if you want to enable file overwrites",
        BadWebRequest => "Invalid web request.",
        WebRequestCanceled => "Web request has been cancelled.",
        ServerError => "Unknown server error.",
        _ => null,
    };
}
