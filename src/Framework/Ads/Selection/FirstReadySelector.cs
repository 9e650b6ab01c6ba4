namespace Tervani.Ads;

/// <summary>Takes a provider that is ready, else prepares all at once and takes the first to become so.</summary>
[FormerlyKnownAs(SelectorNames.Prefix + "FirstReadySelector")]
public class FirstReadySelector<T> : ISelector<T> where T : IAdResult
{
    public virtual async Task<IAdUnitProvider<T>?> SelectProvider(
        List<IAdUnitProvider<T>> providers, string placement, bool immediate, CancellationToken token)
    {
        if (providers.Find(provider => provider.IsReady) is { } ready) return ready;

        var waits = providers.ConvertAll(provider => provider.PrepareAsync(placement, token));
        while (waits.Count > 0)
        {
            var first = await Task.WhenAny(waits);
            if (await first is { } winner) return winner;
            waits.Remove(first);
        }

        return null;
    }

    public void OnFinished(T result) { }
}
