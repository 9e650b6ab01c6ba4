using System.Runtime.CompilerServices;

namespace Tervani.Remote;

public enum FetchStatus { Ready, Running, Success, Fail, Canceled }

/// <summary>One attempt to fetch, which any number of callers may join. Only its first ending counts.</summary>
public sealed class FirebaseAsyncFetchOperation(Action fetch)
{
    readonly Promise<IReadOnlyDictionary<string, string>?> result = new();

    public event Action<IReadOnlyDictionary<string, string>>? Succeeded;

    public event Action? Failed, Canceled;

    public FetchStatus Status { get; private set; }

    public bool IsRunning => Status == FetchStatus.Running;

    public bool IsCompleted => Status > FetchStatus.Running;

    /// <summary>The values, or null if it failed or was cancelled.</summary>
    public Task<IReadOnlyDictionary<string, string>?> Task => result.Wait(World.Current.Lifetime);

    /// <summary>Makes the native call, unless it has been made.</summary>
    public void Start()
    {
        if (Status != FetchStatus.Ready) return;
        Become(FetchStatus.Running);
        fetch();
    }

    /// <summary>One caller that fails does not keep the values from the others.</summary>
    public void SignalSuccess(IReadOnlyDictionary<string, string> values)
    {
        if (!End(FetchStatus.Success, values)) return;
        foreach (var caller in Delegate.EnumerateInvocationList(Succeeded)) Engine.Log.Guard(() => caller(values));
    }

    public void SignalFail()
    {
        if (!End(FetchStatus.Fail, null)) return;
        foreach (var caller in Delegate.EnumerateInvocationList(Failed)) Engine.Log.Guard(caller);
    }

    public void Cancel()
    {
        if (IsRunning && End(FetchStatus.Canceled, null, "SignalCanceled")) Canceled?.Invoke();
    }

    bool End(FetchStatus status, IReadOnlyDictionary<string, string>? values, [CallerMemberName] string signal = "")
    {
        Log.Info($"{nameof(FirebaseAsyncFetchOperation)} {signal}.");
        Become(status);
        return result.Fulfil(values);
    }

    void Become(FetchStatus status) => Log.Info($"Fetching status change: '{Status = status}'.");
}
