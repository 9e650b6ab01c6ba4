namespace Tervani.Ads;

/// <summary>A selector of any format.</summary>
public interface ISelectorMarker;

/// <summary>Chooses which provider serves the next show.</summary>
public interface ISelector<T> : ISelectorMarker where T : IAdResult
{
    /// <summary>Null if there is none. The choice need not be ready yet.</summary>
    /// <param name="immediate">Whether a show is waiting for the answer.</param>
    Task<IAdUnitProvider<T>?> SelectProvider(
        List<IAdUnitProvider<T>> providers, string placement, bool immediate, CancellationToken token);

    /// <summary>Hears the end of every show, successful or not.</summary>
    void OnFinished(T result);
}
