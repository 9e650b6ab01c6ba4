using System.Net;

namespace Engine;

/// <summary>
/// The one HTTP client. An address is answered inside the process if its host is an <see cref="IWebHost"/> or has a
/// folder in content/hosts: https://news.example/today.json is content/hosts/news.example/today.json. There is no
/// host of any other name, unless <see cref="WorldOptions.MayGoOnline"/> says otherwise.
/// </summary>
public static class Web
{
    const int MostRedirects = 10;

    /// <summary>
    /// Sends a request and reads the whole answer, whatever its status. It comes inside the frame loop, and never
    /// within this call. Its <see cref="HttpResponseMessage.RequestMessage"/> tells where redirects have led.
    /// </summary>
    /// <exception cref="HttpRequestException">Nobody answered, or not in time: see <see cref="IsTimeout"/>.</exception>
    public static async Task<HttpResponseMessage> Send(
        HttpRequestMessage request, CancellationToken owner, WebOptions? options = null)
    {
        options ??= new WebOptions();
        await Wait.NextFrame(owner);
        for (var redirects = 0; ; redirects++)
        {
            var answer = await Exchange(request, options, owner);
            if (!options.FollowsRedirects || Redirected(request, answer) is not { } next) return answer;
            answer.Dispose();
            request = redirects < MostRedirects
                ? next
                : throw new HttpRequestException($"{next.RequestUri!.Host} redirects more than {MostRedirects} times.");
        }
    }

    /// <summary>Whether <see cref="Send"/> failed because the time ran out.</summary>
    public static bool IsTimeout(Exception failure) => failure.InnerException is TimeoutException;

    /// <summary>The body of an answer from <see cref="Send"/> as text. It is in memory, so nothing waits.</summary>
    public static string ReadText(this HttpResponseMessage answer) =>
        new StreamReader(new MemoryStream(answer.ReadBytes())).ReadToEnd();

    /// <summary>The body of an answer from <see cref="Send"/>. It is in memory, so nothing waits.</summary>
    public static byte[] ReadBytes(this HttpResponseMessage answer) =>
        answer.Content.ReadAsByteArrayAsync().GetAwaiter().GetResult();

    /// <summary>This world's instance of a host inside the process.</summary>
    public static T Host<T>() where T : IWebHost => World.Local<LocalHosts>().All.OfType<T>().First();

    static async Task<HttpResponseMessage> Exchange(
        HttpRequestMessage request, WebOptions options, CancellationToken owner)
    {
        if (request.RequestUri is not { IsAbsoluteUri: true, Scheme: "http" or "https" } address)
            throw new HttpRequestException($"'{request.RequestUri}' is no web address.");
        try
        {
            var local = World.Local<LocalHosts>();
            var answer = await (World.Current.Options.MayGoOnline && !local.Covers(address.Host)
                ? RemoteHosts.Exchange(request, options, owner)
                : local.Exchange(request, options, owner));
            answer.RequestMessage = request;
            return answer;
        }
        catch (OperationCanceledException) when (!owner.IsCancellationRequested)
        {
            // As a cancellation it would pass in silence.
            throw new HttpRequestException($"{address.Host} did not answer in time.", new TimeoutException());
        }
    }

    /// <summary>The request that an answer asks for in place of this one, if it is a redirect.</summary>
    static HttpRequestMessage? Redirected(HttpRequestMessage request, HttpResponseMessage answer)
    {
        var keepsMethod = answer.StatusCode is HttpStatusCode.TemporaryRedirect or HttpStatusCode.PermanentRedirect;
        var isRedirect = keepsMethod
            || answer.StatusCode is HttpStatusCode.Moved or HttpStatusCode.Found or HttpStatusCode.SeeOther;
        if (!isRedirect || !Uri.TryCreate(request.RequestUri, answer.Headers.Location, out var target)) return null;

        var next = keepsMethod || request.Method == HttpMethod.Head
            ? new HttpRequestMessage(request.Method, target) { Content = request.Content }
            : new HttpRequestMessage(HttpMethod.Get, target);
        foreach (var (name, values) in request.Headers.NonValidated)
            if (name is not ("Authorization" or "Cookie" or "Host")) next.Headers.TryAddWithoutValidation(name, values);
        return next;
    }
}
