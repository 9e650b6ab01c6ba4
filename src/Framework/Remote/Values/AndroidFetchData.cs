using Tervani.Native;

namespace Tervani.Remote;

/// <summary>A fetch or an update, copied from the native side.</summary>
/// <param name="Fetched">False if it brings nothing newly fetched.</param>
public sealed record AndroidFetchData(
    bool Fetched, List<(string Key, string Value)> ChangedEntries, List<string> RemovedKeys)
{
    public static AndroidFetchData Parse(INativeObject result) => new(
        result.Get<bool>("fetched"),
        [
            .. Items<INativeObject>(result.Call<INativeObject>("getChangedEntries"))
                .Select(entry => (entry.Get<string>("key"), entry.Get<string>("value"))),
        ],
        [.. Items<string>(result.Call<INativeObject?>("getRemovedEntries"))]);

    static IEnumerable<T> Items<T>(INativeObject? list) =>
        Enumerable.Range(0, list?.Call<int>("size") ?? 0).Select(index => list!.Call<T>("get", index));
}
