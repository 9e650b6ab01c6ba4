using System.Runtime.CompilerServices;

namespace Tervani.CrossPromo;

/// <summary>Lets async code wait for work that it has not started itself.</summary>
public static class AsyncExtensionMethods
{
    /// <summary>Ends when the request is done, and gives it back.</summary>
    public static TaskAwaiter<T> GetAwaiter<T>(this T request) where T : ApiGetRequest
    {
        return WhenDone().GetAwaiter();

        async Task<T> WhenDone()
        {
            if (!request.IsDone) await Wait.Until(() => request.IsDone, World.Current.Lifetime);
            return request;
        }
    }
}
