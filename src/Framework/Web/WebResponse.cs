namespace Tervani;

/// <summary>How a <see cref="WebRequest"/> ended.</summary>
/// <param name="success">Whether an answer came, with a status below 400.</param>
/// <param name="code">The answer's status; 0 if none came.</param>
/// <param name="Text">The answer's body, also that of an error.</param>
/// <param name="message">What went wrong.</param>
public sealed record WebResponse(bool success, int code, string? Text, string? message)
{
    /// <summary>What is wrong with an answer, going by its status; null if nothing is.</summary>
    internal static string? ErrorOf(HttpResponseMessage answer) => answer.IsSuccessStatusCode
        ? null
        : $"The remote server returned an error: ({(int)answer.StatusCode}) {answer.ReasonPhrase}.";
}
