namespace Tervani;

/// <summary>Removes, at the service's start, what nobody will ask the cache for again.</summary>
static class CacheCleaner
{
    public static void Clean(AssetsConfigNode settings)
    {
        var configured =
            settings.AllVariants.Select(file => AssetsUtility.FindVariantCachePath(file.Resource, file.Variant));
        foreach (var path in Cache.GetFilesInDirectory(AssetsUtility.ResourcesRelativePath).Except(configured))
        {
            Log.InfoFormat("Removed undefined assets resource from the cache: {0}", path);
            Cache.DeleteFile(path!, removeEmptyParents: true);
        }
        foreach (var path in Cache.GetFilesInDirectory(AssetsUtility.TemporaryFilesRelativePath))
        {
            if ((Clock.UtcNow - Cache.GetLastAccessTimeToFile(path)).TotalDays <= settings.temporaryResourcesRetention)
                continue;
            Log.InfoFormat("Removed unused assets temporary file from the cache: {0}", path);
            Cache.DeleteFile(path, removeEmptyParents: false);
        }
    }
}
