namespace Tervani.CrossPromo;

/// <summary>A few tracking addresses that could not be reached, to be called again later.</summary>
public sealed class CachedRequests
{
    public const int Size = 15;

    readonly List<string> requests = new(Size);

    /// <summary>One that is held already, or one too many, is dropped.</summary>
    public void AddRequest(string url)
    {
        if (requests.Count < Size && !requests.Contains(url)) requests.Add(url);
    }

    public void Forget(string url) => requests.Remove(url);

    /// <summary>Takes the oldest out; null if there is none.</summary>
    public string? ConsumeRequest()
    {
        if (requests is not [var oldest, ..]) return null;
        requests.RemoveAt(0);
        return oldest;
    }
}
