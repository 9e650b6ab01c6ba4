namespace Tervani.Native;

/// <summary>One question at a time to the native side, which answers through a callback.</summary>
public sealed class PendingAnswer<T>
{
    Promise<T>? answer;

    /// <summary>From the question until its answer has been handed on, or the call has failed.</summary>
    public bool IsPending => answer is not null;

    /// <summary>Asks, or joins the question that is pending. Only the first call of the callback counts.</summary>
    public async Task<T> Ask(Action<Action<T>> question)
    {
        if (answer is not null) return await answer.Wait(World.Current.Lifetime);

        var own = answer = new Promise<T>();
        try
        {
            question(result => own.Fulfil(result));
            return await own.Wait(World.Current.Lifetime);
        }
        finally
        {
            answer = null;
        }
    }
}
