/*
 * Exercises WebRequest and FileDownloadRequest, either against a LoopbackServer on a host that may
 * go online or against Desk, which answers inside the process. A test starts a host, sends, and
 * then drives the host until the outcome is there, because reports arrive only after sending. The
 * Send helper routes events to the main thread and returns a list that fills as the host runs. The
 * last test leaves that routing out and hears its events on another thread.
 */
using System.Collections.Concurrent;
using System.IO.Compression;
using System.Text;
using System.Text.RegularExpressions;
using Platform.Device;
using Platform.Publisher;
using Tervani;

namespace Tests.Services;

public class WebRequestTests
{
    [Fact]
    public void EveryShippedAddressIsAnsweredInsideTheProcess()
    {
        using var host = new TestHost();
        var content = World.Current.Options.Content;
        // The pattern captures the host name alone, as the group stops at a colon or slash, and
        // the set folds repeated names into one.
        var hosts = content.FilesIn("services").Concat(content.FilesIn("hosts"))
            .Where(file => Path.GetExtension(file) is ".json" or ".html" or ".txt")
            .SelectMany(file => Regex.Matches(File.ReadAllText(content.Locate(file)!), @"https?://([\w.-]+)"))
            .Select(address => address.Groups[1].Value).ToHashSet();

        // One known name is required first, since Assert.All passes on an empty set and would hide
        // a search that found nothing.
        Assert.Contains("config.tervani.example", hosts);
        Assert.All(hosts, name => Assert.EndsWith(".example", name));
    }

    [Fact]
    public void AWebRequestReachesARealServerWithItsBodyAndReportsAnErrorWithItsText()
    {
        using var host = new BareFramework(mayGoOnline: true).Start();
        using var server = new LoopbackServer { Answer = LoopbackServer.Http(404, "no such flight", "X-Gate: 12") };
        // The JSON text ["é"] has five characters but six bytes, because é takes two in UTF-8.
        // That is the Content-Length of 6 expected below.
        var request = new WebRequest(server.Address + "/book", JsonPayload.CreatePostFromObject(new[] { "é" }));
        request.SetRequestHeader("User-Agent", "Cabin/1");
        var heard = Send(request);
        LoopbackServer.WaitUntil(host, () => request.HasResponse);

        // A 404 counts as a failure although the server answered, and its code, text and headers
        // stay readable. The header is asked for in lower case to show that case does not matter.
        Assert.Equal(["failed", "executed", "callback"], heard);
        Assert.Equal((404, "no such flight", "12"),
            (request.Response!.code, request.Response.Text, request.GetResponseHeader("x-gate")));
        // The last expected piece starts with the blank line that ends the headers, so the body
        // has to follow directly.
        Assert.All(["POST /book ", "User-Agent: Cabin/1", "application/json", "Content-Length: 6", "\r\n\r\n[\"é\"]"],
            expected => Assert.Contains(expected, server.Received));
    }

    [Fact]
    public void AWebRequestUnpacksACompressedAnswer()
    {
        using var host = new BareFramework(mayGoOnline: true).Start();
        var packed = new MemoryStream();
        // The packer must be disposed before ToArray, since the end of the gzip data is written
        // only then. A MemoryStream can still be copied out after it is closed.
        using (var packer = new GZipStream(packed, CompressionMode.Compress)) packer.Write("Sunny"u8);
        using var server = new LoopbackServer();
        // Latin-1 turns each byte into the character of the same value, so the packed bytes
        // survive being held in a string.
        server.Answer = LoopbackServer.Http(200, Encoding.Latin1.GetString(packed.ToArray()), "Content-Encoding: gzip");
        var request = new WebRequest(server.Address) { AutomaticDecompression = true };
        request.Send();
        LoopbackServer.WaitUntil(host, () => request.HasResponse);
        Assert.Equal("Sunny", request.Response!.Text);
    }

    /// <summary>
    /// Each expected text is success, code and body. A redirect is followed to its target without
    /// the original query, while one that circles or leads to a file address ends with code 0. So
    /// do a silent host, a throwing one and an unknown one.
    /// </summary>
    [Theory]
    [InlineData("https://desk.example/echo", Behaviour.Answer, "True 200 GET /echo?a=b%20c&d=%C3%A9")]
    [InlineData("https://desk.example/moved", Behaviour.Answer, "True 200 GET /echo")]
    [InlineData("https://desk.example/circle", Behaviour.Answer, "False 0 ")]
    [InlineData("https://desk.example/escape", Behaviour.Answer, "False 0 ")]
    [InlineData("https://desk.example/unknown", Behaviour.Answer, "False 404 ")]
    [InlineData("https://desk.example/echo", Behaviour.Fail, "False 500 ")]
    [InlineData("https://desk.example/echo", Behaviour.Silent, "False 0 ")]
    [InlineData("https://desk.example/echo", Behaviour.Throw, "False 0 ")]
    [InlineData("https://nobody.example/echo", Behaviour.Answer, "False 0 ")]
    public void AWebRequestToAHostInTheProcessEndsOnceAndLater(string address, Behaviour behaviour, string expected)
    {
        using var host = new BareFramework().Start();
        ConductTable.Current.Set("desk", behaviour);
        var query = UrlEncodedPayload.CreateFromDictionary([new("a", "b c"), new("d", "é")]);
        var request = new WebRequest(address, query);
        var heard = Send(request);
        // Nothing may be reported from within Send itself, not even for a host that does not
        // exist.
        Assert.Empty(heard);
        host.Run(30);
        // Three entries are one outcome, executed and callback. A request that reported twice
        // would leave more.
        Assert.Equal(3, heard.Count);
        Assert.Equal(expected, $"{request.Response!.success} {request.Response.code} {request.Response.Text}");
        if (request.Response.success) Assert.Equal("Mon, 01 Jun 2026 12:00:00 GMT", request.GetResponseHeader("date"));
    }

    /// <summary>
    /// Status 0 means success, 404 becomes 400 and 503 becomes 500. An answer of three bytes that
    /// claims 1000 gives 1, and a timeout gives 2. The old file is replaced only in the first case.
    /// </summary>
    [Theory]
    [InlineData(200, null, 0, "new")]
    [InlineData(404, null, 400, "old")]
    [InlineData(503, null, 500, "old")]
    [InlineData(200, 1000, 1, "old")]
    [InlineData(null, null, 2, "old")]
    public void ADownloadReportsOnceAndReplacesTheFileOnlyWhenWhole(int? answer, int? claimed, int status, string left)
    {
        using var host = new BareFramework(mayGoOnline: true).Start();
        using var server = new LoopbackServer();
        if (answer is { } code) server.Answer = LoopbackServer.Http(code, "new", claimedLength: claimed);
        // Without an answer the server's Answer stays unset, so only this timeout can end the
        // download.
        var timeout = answer is null ? 200 : 0;
        FileDownloadRequest.DispatchEventsToMainThreadByDefault = true;
        var download = new FileDownloadRequest(server.Address + "/menu.txt", TargetDirectory.Cache, timeout);
        // The destination is known before the start, so the old file can be put in place first.
        SafeFile.Write(download.DestinationPath, "old");
        var events = 0;
        download.Executed += () => events++;
        download.OverwriteIfExists = true;
        download.StartDownload();
        LoopbackServer.WaitUntil(host, () => download.Completed);
        // Cancelling after completion must neither change the status nor raise Executed again; the
        // run that follows gives a late event time to show.
        download.CancelDownload();
        host.Run(1);
        Assert.Equal((status, left, 1), (download.StatusCode, File.ReadAllText(download.DestinationPath), events));
    }

    [Fact]
    public void ADownloadOntoAFileFailsAtOnceUnlessItMayOverwrite()
    {
        using var host = new BareFramework().Start();
        var download = new FileDownloadRequest("https://desk.example/echo", TargetDirectory.Cache);
        SafeFile.Write(download.DestinationPath, "old");
        download.StartDownload();
        // Checked without running the host, so the refusal with 102 has to happen inside
        // StartDownload.
        Assert.Equal((true, 102), (download.Completed, download.StatusCode));
    }

    [Fact]
    public void UnlessToldOtherwiseARequestReportsOnAWorkerInTheUsualOrder()
    {
        using var host = new BareFramework().Start();
        // The callbacks run off the main thread, so they need a queue that is safe to fill from
        // there.
        var (request, heard) = (new WebRequest("https://desk.example/echo"), new ConcurrentQueue<string>());
        request.Succeeded += Note("succeeded");
        request.Executed += Note("executed");
        request.Send(Note("callback"));
        host.RunUntil(() => heard.Count == 3);
        Assert.Equal(["succeeded False", "executed False", "callback False"], heard);

        // The thread is looked up when the event fires, not when the handler is attached.
        Action Note(string name) => () => heard.Enqueue($"{name} {ThreadUtility.IsMainThread}");
    }

    /// <summary>
    /// Subscribes before sending so that no event is missed. The list is returned still empty and
    /// fills on the main thread, which is why a plain List is enough.
    /// </summary>
    static List<string> Send(WebRequest request)
    {
        var heard = new List<string>();
        request.DispatchEventsInMainThread = true;
        request.Succeeded += () => heard.Add("succeeded");
        request.Failed += () => heard.Add("failed");
        request.Executed += () => heard.Add("executed");
        request.Send(() => heard.Add("callback"));
        return heard;
    }

    sealed class Desk() : PublisherHost("desk", "desk.example")
    {
        /// <summary>
        /// Echoes the method, the still encoded path and query, and the body, so a test can see
        /// what arrived. Returning null leads to the 404 of the unknown address.
        /// </summary>
        protected override HttpResponseMessage? Respond(HttpRequestMessage request, string body) =>
            OperationOf(request) switch
            {
                "echo" => Text($"{request.Method} {request.RequestUri!.PathAndQuery}{body}"),
                "moved" => Redirect("echo"),
                "circle" => Redirect("circle"),
                "escape" => Redirect("file:///etc/passwd"),
                _ => null,
            };
    }
}
