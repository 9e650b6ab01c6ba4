namespace Tervani;

/// <summary>
/// What requests and downloads share: they run once, can be cancelled, and report in a later frame.
/// </summary>
public abstract class WebExchange
{
    readonly CancellationTokenSource cancellation = new();
    Dictionary<string, string> responseHeaders = [];
    Task lastHandler = Task.CompletedTask;

    public event Action? Failed;

    /// <summary>Raised after success or failure.</summary>
    public event Action? Executed;

    /// <summary>Otherwise the handlers run on a worker, one after another, and must not touch the world.</summary>
    public abstract bool DispatchEventsInMainThread { get; set; }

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
        Dispatch(hasSucceeded ? succeeded : Failed);
        Dispatch(Executed);
    }

    private protected void Dispatch(Action? handler)
    {
        if (handler is null) return;
        if (DispatchEventsInMainThread) ThreadUtility.ExecuteOnMainThread(() => Engine.Log.Guard(handler));
        else if (ThreadUtility.IsMainThread) (lastHandler = RunOnWorker(handler, after: lastHandler)).Forget();
        else handler();
    }

    static async Task RunOnWorker(Action handler, Task after)
    {
        await after;
        await ThreadUtility.RunMethodInThread(handler);
    }
}
