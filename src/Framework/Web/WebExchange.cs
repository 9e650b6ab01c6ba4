namespace Tervani;

/// <summary>
/// What requests and downloads share: they run once, can be cancelled, and report on the main thread in a later frame.
/// </summary>
public abstract class WebExchange
{
    readonly CancellationTokenSource cancellation = new();
    Dictionary<string, string> responseHeaders = [];

    public event Action? Failed;

    /// <summary>Raised after success or failure.</summary>
    public event Action? Executed;

    /// <summary>A header of the answer, in any letter case; null if none came or it has no such header.</summary>
    public string? GetResponseHeader(string name) => responseHeaders.GetValueOrDefault(name);

    private protected void Cancel() => ThreadUtility.ExecuteOnMainThread(cancellation.Cancel);

    private protected static void Begin(Func<Task> exchange)
    {
        if (ThreadUtility.IsMainThread) exchange().Forget();
        else ThreadUtility.ExecuteOnMainThread(() => exchange().Forget());
    }

    /// <summary>
    /// Null if it was cancelled. The end of the program is no outcome, and passes as a cancellation does.
    /// </summary>
    private protected async Task<HttpResponseMessage?> Ask(HttpRequestMessage request, WebOptions options)
    {
        var program = World.Current.Lifetime;
        using var owner = CancellationTokenSource.CreateLinkedTokenSource(program, cancellation.Token);
        try
        {
            var answer = await Web.Send(request, owner.Token, options);
            responseHeaders = new(StringComparer.OrdinalIgnoreCase);
            foreach (var (name, values) in answer.Headers.NonValidated.Concat(answer.Content.Headers.NonValidated))
                responseHeaders[name] = values.ToString();
            return answer;
        }
        catch (OperationCanceledException) when (!program.IsCancellationRequested)
        {
            await Wait.NextFrame(program);
            return null;
        }
    }

    private protected void Report(bool hasSucceeded, Action? succeeded)
    {
        Engine.Log.Guard(hasSucceeded ? succeeded : Failed);
        Engine.Log.Guard(Executed);
    }
}
