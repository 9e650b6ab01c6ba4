/*
 * Checks the asset cache: which files it stores and under what names, when it downloads again, and
 * when it deletes. Most tests run BareFramework against the simulated Store, which paints a small
 * picture or packs a bundle; one goes through a real loopback server to control content types and
 * broken transfers. StoredFiles turns the data folder into one line of text, so a comparison also
 * reveals files left behind. Tests on lifetime start several hosts in turn on the same folder.
 */
using System.IO.Compression;
using System.Text;
using Engine.Picture;
using Platform.Device;
using Platform.Publisher;
using Tervani;

namespace Tests.Services;

public class AssetCacheTests
{
    const string Banner = "https://store.example/banner.png";

    /// <summary>
    /// Available once a host has been started, so tests read it after Start.
    /// </summary>
    static IAssetsService Assets => Tervani.Core.Assets!;

    static Store Server => Web.Host<Store>();

    /// <summary>
    /// The hash becomes part of file names that a later run has to find. The .NET string hash
    /// differs from process to process, so these fixed numbers pin one that does not.
    /// </summary>
    [Theory]
    [InlineData("", 371_857_150)]
    [InlineData("abc", 1_099_313_834)]
    public void ACachedAddressHasTheSameHashInEveryRun(string url, int hash) =>
        Assert.Equal(hash, AssetsUtility.HashOf(url));

    [Fact]
    public void ANewerVersionReplacesTheCachedOneButADownloadThatBreaksOffDoesNot()
    {
        using var host = new BareFramework(mayGoOnline: true).Start();
        using var server = new LoopbackServer();
        var url = server.Address + "/ads/banner.gif";
        // The last part of the address without its extension, followed by the hash, so equal file
        // names from different addresses stay apart.
        var name = $"Temp/banner_{Math.Abs(AssetsUtility.HashOf(url))}";
        Assert.Equal($"True one {name}.meta {name}.png", Fetch(1, "one", "image/png"));
        // Version 1 is already cached, so the new body is not fetched and "one" comes back.
        Assert.Equal($"True one {name}.meta {name}.png", Fetch(1, "not asked for", "image/png"));
        Assert.Equal($"True two {name}.meta {name}.png", Fetch(2, "two", "image/png"));
        // Five bytes are announced and three sent, so the transfer breaks off. The cached "two"
        // must survive until version 3 has arrived whole.
        Assert.Equal($"False two {name}.meta {name}.png", Fetch(3, "thr", "image/png", claimedLength: 5));
        // The extension follows the content type and not the address, which says .gif. The old
        // .png has to go, or two pictures would remain for one address.
        Assert.Equal($"True three {name}.jpg {name}.meta", Fetch(3, "three", "image/jpeg"));
        Assets.DeleteTemporaryResource(url);
        // With its last entry gone, the folder is removed as well.
        Assert.False(Directory.Exists(Cache.FullPathOf("Temp")));

        string Fetch(uint version, string body, string type, int? claimedLength = null)
        {
            server.Answer = LoopbackServer.Http(200, body, $"Content-Type: {type}", claimedLength);
            IAssetFileDownloadRequest? ended = null;
            // Both callbacks set the same variable, so the wait below ends on success and on
            // failure.
            Assets.DownloadTemporaryResource(url, version, null, record => ended = record, record => ended = record);
            LoopbackServer.WaitUntil(host, () => ended is not null);
            // After a failure there is no new file to read, so the path of the version still
            // cached is used.
            var path = ended!.IsSuccessful ? ended.DestinationPath : Assets.GetCachedTemporaryResourcePath(url);
            return $"{ended.IsSuccessful} {File.ReadAllText(path!)} {StoredFiles()}";
        }
    }

    /// <summary>
    /// Backslashes, a last part of "..", and encoded separators with a drive letter and a wildcard.
    /// Each has to become a plain name directly in Temp.
    /// </summary>
    [Theory]
    [InlineData("https://store.example/..\\..\\save.png")]
    [InlineData("https://store.example/a/..")]
    [InlineData("https://store.example/C:%5C..%2F..%2Fsave?a=*")]
    public void NoAddressLeavesTheCache(string url)
    {
        using var host = new BareFramework().Start();
        var request = Assets.LoadTemporaryTexture(url, 1);
        host.RunUntil(() => request.IsDone);
        Assert.Matches(@"^Temp/[^/\\:*?]+\.meta Temp/[^/\\:*?]+\.png$", StoredFiles());
        // Looks one level higher, where a file that climbed out of the persistent folder would
        // appear.
        Assert.Equal([Application.PersistentDataPath], Directory.GetFileSystemEntries(host.World.DataFolder));
    }

    [Fact]
    public void NoConfiguredNameLeavesTheCacheOrStopsTheStart()
    {
        using var host = new BareFramework(Configured("../../save", 1)).Start();
        // A bad name in the configuration must not stop the start; it is refused with an exception
        // when the resource is used.
        Assert.True(Tervani.Core.IsInitialized);
        Assert.Throws<ArgumentException>(() => Assets.DeleteCachedResource("../../save"));
        Assert.Throws<ArgumentException>(() => Assets.LoadTexture("../../save"));
    }

    [Fact]
    public void AConfiguredPictureIsFetchedOnceAndCachedUntilTheConfigurationMovesOn()
    {
        using var data = new TemporaryFolder();
        using (var host = new BareFramework(Configured("poster", 1), data).Start())
        {
            var (first, second) = (Assets.LoadTexture("poster"), Assets.LoadTexture("poster"));
            // The second request for the same resource ends at once with status 402, while the
            // first goes on and delivers the picture.
            Assert.Equal((true, 402), (second.IsDone, second.StatusCode));
            host.ExpectError("Another request is already downloading");
            host.RunUntil(() => first.IsDone);
            Assert.Equal((3, false), (first.LoadedTexture!.Width, Assets.IsDownloadingResource("poster")));
        }
        // A new host begins with a request count of 0. The picture is there without a frame being
        // run, so it came from the cache.
        using (new BareFramework(Configured("poster", 1), data).Start())
            Assert.Equal((3, 0), (Assets.LoadTexture("poster").LoadedTexture!.Width, Server.Requests));
        // The cached version 1 no longer meets the required version 2.
        using (new BareFramework(Configured("poster", 2), data).Start())
            Assert.False(Assets.IsResourceUpToDate("poster"));
        // "poster" is no longer configured, so its cached files are removed at start, together
        // with the folder.
        using (new BareFramework(Configured("other", 1), data).Start())
            Assert.False(Directory.Exists(Cache.FullPathOf("AssetBundles")));
    }

    [Fact]
    public void ACachedFileGoesAWeekAfterItWasLastAskedFor()
    {
        using var data = new TemporaryFolder();
        using (var host = new BareFramework(data: data).Start())
        {
            Assets.DownloadTemporaryResource(Banner, 1);
            Assets.DownloadTemporaryResource(Banner, 1);
            host.Run(1);
        }
        // Days count from the first run, and asking renews the file. Day 6 is within a week, day
        // 12 is 6 days after the last question, and day 20 is 8 days after it, so the file is
        // gone.
        foreach (var (day, isThere) in new[] { (6, true), (12, true), (20, false) })
            using (new BareFramework(data: data, daysLater: day).Start())
                Assert.Equal(isThere, Assets.IsTemporaryResourceUpToDate(Banner, 1));
    }

    [Fact]
    public void StoppingTheServicesEndsADownloadIntoTheCacheOnce()
    {
        using var host = new BareFramework(Configured("poster", 1)).Start();
        var endings = new List<int>();
        Assets.LoadTexture("poster", finished: request => endings.Add(request.StatusCode));
        // Gets the download under way, so that the stop meets it in the middle.
        host.Step(2);
        Tervani.Core.Deinitialize();
        // The callback has run by the time Deinitialize returns. The extra second shows that no
        // second ending follows and that no partial file is left.
        Assert.Equal([499], endings);
        host.Run(1);
        Assert.Equal((1, ""), (endings.Count, StoredFiles()));
    }

    /// <summary>
    /// Nonsense arrives with status 200 but is no readable picture, so a good status alone does not
    /// make a success. A host that stays silent ends with 1.
    /// </summary>
    [Theory]
    [InlineData(Behaviour.Nonsense, 200)]
    [InlineData(Behaviour.Fail, 500)]
    [InlineData(Behaviour.Silent, 1)]
    public void APictureThatCannotBeCachedOrReadEndsWithItsStatus(Behaviour behaviour, int status)
    {
        using var host = new BareFramework().Start();
        ConductTable.Current.Set("store", behaviour);
        var request = Assets.LoadTemporaryTexture(Banner, 1);
        // Sixty-one seconds leave room for the silent host to be given up.
        host.RunUntil(() => request.IsDone, seconds: 61);
        host.ExpectError("Asset request finished with an error");
        Assert.Equal((false, status), (request.IsSuccessful, request.StatusCode));
    }

    [Fact]
    public void ABundleComesFromTheDefaultVariantAndThenFromMemoryRatherThanTheCache()
    {
        using var host = new BareFramework("""
            "CoreAssets": { "resources": [ { "identifier": "menus", "variants": [ { "identifier": "hd",
              "resourceName": "menus", "serverRelativePath": "/menus.zip",
              "customServerConfig": { "url": "https://store.example/" } } ] } ] }
            """).Start();
        // The resource has a variant but no default one, so without a known variant name there is
        // nothing to choose. Adding "hd" settles the choice.
        Assert.Throws<ArgumentException>(() => Assets.LoadBundle("menus"));
        Assets.AddDefaultVariant("hd");
        var request = Assets.LoadBundle("menus");
        host.RunUntil(() => request.IsDone);
        Assert.Equal("Fish", new StreamReader(request.Bundle!.Open("lunch")!).ReadToEnd());
        // The same instance is returned at once, without a frame in between; reading the cached
        // file again would make a new one.
        Assert.Same(request.Bundle, Assets.LoadBundle("menus").Bundle);
        Assert.Equal("AssetBundles/menus/hd AssetBundles/menus/hd.meta", StoredFiles());
    }

    /// <summary>
    /// Here neither the server address ends in a slash nor the path begins with one; the bundle
    /// test has both, so either way of joining them is met.
    /// </summary>
    static string Configured(string identifier, int version) => $$"""
        "CoreAssets": { "serverConfig": { "url": "https://store.example" }, "resources": [ {
          "identifier": "{{identifier}}",
          "defaultVariant": { "requiredVersion": {{version}}, "serverRelativePath": "art/poster.png" } } ] }
        """;

    /// <summary>
    /// The order of GetFiles is not guaranteed, so the names are sorted by character code, which
    /// puts .jpg before .meta before .png. Entries that begin with a dot are skipped.
    /// </summary>
    static string StoredFiles() => string.Join(' ', Directory
        .GetFiles(Application.PersistentDataPath, "*", SearchOption.AllDirectories)
        .Select(file => Path.GetRelativePath(Application.PersistentDataPath, file))
        .Where(file => !file.StartsWith('.')).Order(StringComparer.Ordinal));

    /// <summary>
    /// Answers for the simulated store address: a zip for paths that end in .zip, and otherwise a
    /// picture 3 wide and 2 high, the width the tests look for.
    /// </summary>
    sealed class Store() : PublisherHost("store", "store.example")
    {
        public int Requests { get; private set; }

        protected override HttpResponseMessage Respond(HttpRequestMessage request, string body)
        {
            Requests++;
            var isBundle = OperationOf(request).EndsWith(".zip");
            var content = new ByteArrayContent(isBundle ? Bundle() : Texture.Painted(3, 2, _ => Vector4.One).ToPng());
            content.Headers.ContentType = new(isBundle ? "application/zip" : "image/png");
            return new HttpResponseMessage { Content = content };
        }

        static byte[] Bundle()
        {
            var bytes = new MemoryStream();
            // The entry is closed before the archive, and the archive writes its directory when it
            // is closed. The bytes are therefore complete only after this block; ToArray still
            // works on the closed stream.
            using (var archive = new ZipArchive(bytes, ZipArchiveMode.Create) { Comment = "menus" })
            using (var entry = archive.CreateEntry("lunch").Open())
                entry.Write(Encoding.UTF8.GetBytes("Fish"));
            return bytes.ToArray();
        }
    }
}
