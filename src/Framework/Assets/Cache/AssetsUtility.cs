namespace Tervani;

/// <summary>
/// The names of cached files. Identifiers and addresses come from servers, and no name made here leaves the cache.
/// </summary>
public static class AssetsUtility
{
    public const string ResourcesRelativePath = "AssetBundles";
    public const string TemporaryFilesRelativePath = "Temp";

    public static string CombineUri(string? serverUrl, string? relativePath) => string.IsNullOrEmpty(serverUrl)
        ? throw new ArgumentException("Server url cannot be empty.")
        : $"{serverUrl.TrimEnd('/')}/{relativePath?.TrimStart('/')}";

    /// <summary>A path among the configured resources; null if it is empty or would climb out.</summary>
    public static string? GetFilePathInCache(string? relativePath) =>
        relativePath?.Split('/', StringSplitOptions.RemoveEmptyEntries) is [_, ..] parts && !parts.Contains("..")
            ? Path.Combine([ResourcesRelativePath, .. parts.Select(FileUtility.SafeName)])
            : null;

    /// <exception cref="ArgumentException">The identifiers make no path inside the cache.</exception>
    public static string GetVariantCachePath(AssetsResource resource, AssetsResourceVariant variant) =>
        FindVariantCachePath(resource, variant)
        ?? throw new ArgumentException($"The resource \"{resource.identifier}\" can have no place in the cache.");

    /// <summary>
    /// The address's file name and its hash, without an ending: that depends on what the server sends.
    /// </summary>
    public static string GetTemporaryCachePathForUrl(string url)
    {
        var name = url[(url.LastIndexOf('/') + 1)..];
        if (name.LastIndexOf('.') is >= 0 and var dot) name = name[..dot];
        var hash = HashOf(url);
        return Path.Combine(TemporaryFilesRelativePath, $"{FileUtility.SafeName(name)}_{(hash < 0 ? -hash : hash)}");
    }

    /// <summary>The same in every run, which <see cref="string.GetHashCode()"/> is not.</summary>
    public static int HashOf(string url)
    {
        Span<int> sums = [5381, 5381];
        for (var i = 0; i < url.Length && url[i] != 0; i++) sums[i % 2] = (sums[i % 2] * 33) ^ url[i];
        return sums[0] + sums[1] * 1_566_083_941;
    }

    internal static string? FindVariantCachePath(AssetsResource resource, AssetsResourceVariant variant) =>
        GetFilePathInCache($"{resource.identifier}/{variant.identifier}");
}
