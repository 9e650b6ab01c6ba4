/*
 * Checks what a download, an asset request and a permanent config patch do when a write finds no
 * room. LeaveNoRoomFor plants a symbolic link to /dev/full at the path plus ".new", the name that
 * is written first, so it has to run before the operation that is meant to fail. The tests then
 * look at the reported status or value and at what is left on the disk.
 */
using Tervani;

namespace Tests.Services;

/// <summary>A file is first written beside its place. If that name leads to /dev/full, there is no room.</summary>
public class FullDiskTests
{
    const string Full = "/dev/full", Picture = "https://creatives.tervani.example/kitecourier/banner.png";

    public FullDiskTests() => Assert.SkipUnless(File.Exists(Full), "This system has no device that is always full.");

    [Fact]
    public void ADownloadSaysSoAndLeavesTheOldFile()
    {
        using var host = new BareFramework().Start();
        var download = new FileDownloadRequest(Picture, TargetDirectory.Cache) { OverwriteIfExists = true };
        SafeFile.Write(download.DestinationPath, "old");
        LeaveNoRoomFor(download.DestinationPath);

        download.StartDownload();
        host.RunUntil(() => download.Completed);

        Assert.Equal(FileDownloaderStatusCode.NoSpaceOnDisk, download.StatusCode);
        Assert.Equal("old", File.ReadAllText(download.DestinationPath));
        host.ExpectError("because disk is full");
    }

    [Fact]
    public void AnAssetWithoutRoomForItsMetadataFailsAndIsNotTakenForCached()
    {
        using var host = new BareFramework().Start();
        var path = AssetsUtility.GetTemporaryCachePathForUrl(Picture);
        // Only the metadata file is denied room. The picture itself could be stored, so the empty
        // "*.png" listing below shows that it is not left behind without its metadata.
        LeaveNoRoomFor(Cache.FullPathOf(path + Cache.MetaExtension));
        IAssetFileDownloadRequest? failed = null;

        Tervani.Core.Assets!.DownloadTemporaryResource(Picture, 1, failed: record => failed = record);
        host.RunUntil(() => failed is not null);

        Assert.Equal(AssetsRequestStatusCode.NoSpaceOnDisk, failed!.StatusCode);
        Assert.Empty(Directory.GetFiles(Cache.FullPathOf(AssetsUtility.TemporaryFilesRelativePath), "*.png"));
        host.ExpectError("because disk is full");
    }

    /// <summary>
    /// The value of a/x goes from 0 (embedded) to 1 to 2. If the patch file has no room, the second
    /// patch is lost and the next start reads 1. If the counter-patch file has none, the next start
    /// takes neither patch and falls back to 0.
    /// </summary>
    [Theory]
    [InlineData(ConfigTools.LastPatchFilename, "1")]
    [InlineData(ConfigTools.LastCounterPatchFilename, "0")]
    public void APatchHoldsForItsRunAndTheNextStartTakesOnlyWhatIsWhole(string withoutRoom, string nextStart)
    {
        const string embedded = """ "a": { "x": 0 } """;
        using var data = new TemporaryFolder();
        using (new BareFramework(embedded, data))
        {
            ConfigTools.ApplyPatch("""{ "a": { "x": 1 } }""", permanent: true);
            LeaveNoRoomFor(FileUtility.GetGlobalPathToFile(withoutRoom, ConfigTools.ConfigTargetDirectory));
            ConfigTools.ApplyPatch("""{ "a": { "x": 2 } }""", permanent: true);
            Assert.Equal("2", Tervani.Core.Config.GetProperty("a/x")!.Value);
        }

        // This second framework shares only the data folder with the first, so its value can come
        // only from the disk or from the embedded config.
        using var host = new BareFramework(embedded, data);
        Assert.Equal(nextStart, Tervani.Core.Config.GetProperty("a/x")!.Value);
    }

    static void LeaveNoRoomFor(string path)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.CreateSymbolicLink(path + ".new", Full);
    }
}
