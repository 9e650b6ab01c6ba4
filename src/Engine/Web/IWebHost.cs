namespace Engine;

/// <summary>A server inside the process. It is found by type, and made once in each world.</summary>
public interface IWebHost
{
    /// <summary>Such as "news.example".</summary>
    string HostName { get; }

    /// <summary>Answers on the main thread. Null leaves the request to the host's folder in content/hosts.</summary>
    /// <param name="request">With its method, headers and body.</param>
    /// <param name="patience">Cancelled when the client gives up.</param>
    Task<HttpResponseMessage?> Serve(HttpRequestMessage request, CancellationToken patience);
}
