/*
 * Serves key and text pairs from a JSON file to a listener on the native side. Fetch answers
 * through Deliver, which reads the file again or falls back on the values in memory. The first
 * successful read also starts Watch, which polls the file and sends differences through Push. The
 * listener should be set before Initialize or Fetch is answered, because callbacks without one are
 * dropped.
 */
using System.Text.Json;
using Platform.Device;
using Tervani.Native;

namespace Platform.Vendors;

/// <summary>
/// Plays the server of remote values from a file of the content. A fetch brings all values; a change of the file while
/// the game runs is pushed as an update.
/// </summary>
[NativeClass("com.tervani.firebase.remoteconfig.FirebaseRemoteConfigWrapper")]
public sealed class RemoteValueServer() : StandIn("remoteValues")
{
    public const string ValuesFile = "services/remote-values.json";

    const float SecondsBetweenLooks = 2;

    static readonly JsonDocumentOptions Lenient =
        new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    readonly string path = Content.PathOf(ValuesFile);
    /// <summary>
    /// Null until a read has succeeded, and never null again afterwards.
    /// </summary>
    Dictionary<string, string>? values;
    NativeProxy? listener;
    long minimumFetchInterval;
    float fetchedAt;
    /// <summary>
    /// The file's write time at the latest attempt to read it, whether that succeeded or not.
    /// </summary>
    DateTime readVersion;

    /// <summary>How many fetches have been asked of it.</summary>
    public int Fetches { get; private set; }

    public RemoteValueServer GetInstance() => this;

    public void SetOrinProxyListener(NativeProxy proxy) => listener = proxy;

    public void Initialize(long minimumFetchSeconds)
    {
        minimumFetchInterval = minimumFetchSeconds;
        Answer("initialize", () => listener?.Invoke("InitializeSucceeded"));
    }

    public void Fetch(bool ignoresCache)
    {
        Fetches++;
        // The last callback hands over a text where the client expects a FetchResult.
        Answer("fetch", () => Deliver(ignoresCache), Fail, () => Tell("FetchSucceeded", "Forty-two"));
    }

    void Deliver(bool ignoresCache)
    {
        // With an interval of 3600 and a fetch at second 10, a fetch at second 100 is served from
        // memory, unless it ignores the cache.
        var isFresh = values is null || ignoresCache || Clock.RealTime - fetchedAt >= minimumFetchInterval;
        if (isFresh && Read() is { } read)
        {
            // Since values is null only once, there is only one watcher. It runs up to its first
            // wait before values is set on the next line, so it finds them filled when it wakes.
            if (values is null) Watch().Forget();
            (values, fetchedAt) = (read, Clock.RealTime);
        }
        if (values is null) Fail();
        else Tell("FetchSucceeded", new FetchResult(isFresh, [.. values], null));
    }

    void Fail() => listener?.Invoke("FetchFailed");

    void Tell(string callback, object result) => listener?.Invoke(callback, new NativeHandle(result));

    async Task Watch()
    {
        while (true)
        {
            await Wait.RealSeconds(SecondsBetweenLooks, World.Current.Lifetime);
            // A fetch that has read the change already moved readVersion on, so the same change is
            // not pushed again.
            if (File.GetLastWriteTimeUtc(path) != readVersion && Read() is { } read) Push(values!, read);
        }
    }

    void Push(Dictionary<string, string> before, Dictionary<string, string> now)
    {
        values = now;
        // Pairs are compared by key and value, removals by key alone. From a=1, b=2 to b=3, c=4,
        // Changed holds b=3 and c=4, and Removed holds a.
        var update = new FetchResult(true, [.. now.Except(before)], [.. before.Keys.Except(now.Keys)]);
        if (update.Changed.Count + update.Removed!.Count > 0) Tell("UpdateValues", update);
    }

    /// <summary>Every value is a text: a number, a flag or a whole diff stands for its own JSON.</summary>
    Dictionary<string, string>? Read()
    {
        try
        {
            // Noted before the text is read, so a write in between is seen at the next look, and a
            // broken file is warned of once per change rather than at every look.
            readVersion = File.GetLastWriteTimeUtc(path);
            return JsonElement.Parse(File.ReadAllText(path), Lenient).EnumerateObject().ToDictionary(
                entry => entry.Name,
                entry => entry.Value.ValueKind == JsonValueKind.String
                    ? entry.Value.GetString()!
                    : JsonSerializer.Serialize(entry.Value));
        }
        catch (Exception failure) when (failure
            is JsonException or IOException or InvalidOperationException or ArgumentException)
        {
            // A missing file, bad JSON, a root that is no object and a repeated key all end here;
            // the values in memory stay as they were.
            Log.Warning($"{ValuesFile} cannot be read: {failure.Message}");
            return null;
        }
    }
}
