/*
 * Checks when the cross-promotion network code repeats a request, gives up or reuses an answer.
 * Current.Answer scripts the server's reply, and Current.Asked records each request with its time
 * and path, from which Pauses derives the waits. Time is simulated by the host, so waits of many
 * minutes can be tested.
 */
using System.Net;
using Tervani.CrossPromo;
using static Tests.CrossPromo.ScriptedPublisher;

namespace Tests.CrossPromo;

public class HouseAdNetworkTests
{
    /// <summary>
    /// The gaps between successive requests, rounded down to half seconds to absorb frame length:
    /// 0.53 gives floor(1.06) / 2 = 0.5. There is one gap fewer than there are requests.
    /// </summary>
    static double[] Pauses =>
        [.. Current.Asked.Zip(Current.Asked.Skip(1), (a, b) => Math.Floor((b.Time - a.Time) * 2) / 2.0)];

    [Fact]
    public void AFailingServerIsAskedAfterEverLongerWaitsForHalfAnHour()
    {
        using var host = new TestHost { NextFrameSeconds = () => 0.1f };
        Current.Answer = _ => new(HttpStatusCode.ServiceUnavailable);
        var asking = Post();
        host.Await(asking, seconds: 15_000);

        Assert.Null(host.AwaitAnswer(asking));
        // Twelve attempts leave eleven waits, each double the last, 1,023.5 seconds together and
        // so well within the 15,000 allowed above.
        Assert.Equal([0.5, 1, 2, 4, 8, 16, 32, 64, 128, 256, 512], Pauses);
        host.ExpectError("after 12 attempts. No further attempts will be made.");
        host.ExpectError("eligible for retry");
    }

    [Fact]
    public void WithoutAConnectionItTriesSixTimesAMinuteUntilThereIsOne()
    {
        using var host = new TestHost();
        // The list already includes the request being answered, so the first eight fail and the
        // ninth gets "yes".
        Current.Answer = _ =>
            Current.Asked.Count <= 8 ? throw new HttpRequestException(HttpRequestError.ConnectionError) : Text("yes");
        Assert.Null(host.AwaitAnswer(Post(returnEarly: true)));
        Assert.True(NetworkHandler.Offline);

        var asking = Post();
        host.Await(asking, seconds: 100);
        // The leading 0 lies between the early-returning request and the first of the second call.
        // That call tries six times within 15.5 seconds and rests for 46, which fills the minute.
        // The eighth request then opens a new round, and the ninth follows after 0.5.
        Assert.Equal([0, 0.5, 1, 2, 4, 8, 46, 0.5], Pauses);
        Assert.Equal(("yes", false), (host.AwaitAnswer(asking), NetworkHandler.Offline));
    }

    [Theory]
    [InlineData(204, 0)]
    [InlineData(404, 1)]
    public void AFinalAnswerIsNotAskedForAgain(int status, int errors)
    {
        using var host = new TestHost();
        Current.Answer = _ => new((HttpStatusCode)status);

        Assert.Null(host.AwaitAnswer(Post()));
        Assert.Single(Current.Asked);
        // RemoveAll counts the errors and takes them out of the log in one go.
        Assert.Equal(errors, host.Logged.RemoveAll(line => line.Severity == Severity.Error));
    }

    /// <summary>
    /// A 500 counts as delivered and is not repeated, a 404 is neither delivered nor repeated,
    /// while a 501 or a lost connection (status 0) is tried once more after half a second.
    /// </summary>
    [Theory]
    [InlineData(200, true, 1)]
    [InlineData(404, false, 1)]
    [InlineData(500, true, 1)]
    [InlineData(501, true, 2)]
    [InlineData(0, true, 2)]
    public void ATrackingCallIsDeliveredOnceAndNeverRepeatedWithoutAPause(int firstStatus, bool isDelivered, int calls)
    {
        using var host = new TestHost();
        Current.Answer = _ => Current.Asked.Count > 1 ? Text("")
            : firstStatus == 0 ? throw new HttpRequestException(HttpRequestError.ConnectionError)
            : new((HttpStatusCode)firstStatus);

        Assert.Equal(isDelivered, host.AwaitAnswer(new NetworkHandler().SendGetAsync($"{Address}/seen", "")));
        // The answer is already in; these extra seconds would bring an unwanted repeat to light.
        host.Run(3);
        Assert.Equal(Enumerable.Repeat(0.5, calls - 1), Pauses);
    }

    [Fact]
    public void ARouteIsFilledInAndItsAnswerReadOnlyIfItSucceeded()
    {
        using var host = new TestHost();
        Current.Answer = request => request.Headers.Accept.Count > 0 ? Text("""["a"]""") : new(HttpStatusCode.NotFound);
        var route = new Route("api/Whitelists/{productId}", new() { ["{productId}"] = "12" });

        var request = new JsonApiGetRequest<List<string>>(Address, route, []);
        Assert.Equal(["a"], host.AwaitAnswer(request.SendAsync()));
        Assert.Equal(["a"], host.AwaitAnswer(request.SendAsync()));
        // Two sends led to one request, so the second was served from the answer kept by the
        // first. Checked here because the request below adds another.
        Assert.Equal("/api/Whitelists/12", Assert.Single(Current.Asked).Path);

        Assert.Null(host.AwaitAnswer(new JsonApiGetRequest<List<string>>(Address, route).SendAsync()));
        host.ExpectError("error defined by connection protocol");
    }

    [Fact]
    public void WhoeverAwaitsARequestGetsItBackOnceSomebodyHasSentIt()
    {
        using var host = new TestHost();
        Current.Answer = _ => Text("ok");
        var request = new ApiGetRequest(Address, new Route("ping", []));
        // An async function runs at once up to its first await, so it is already waiting before
        // Send is called. Awaiting alone sends nothing.
        var waiting = Awaited();
        Assert.False(waiting.IsCompleted);

        request.Send(_ => { });
        Assert.True(host.AwaitAnswer(waiting).HasSucceeded);

        async Task<ApiGetRequest> Awaited() => await request;
    }

    /// <summary>
    /// Every call uses a new NetworkHandler, so the offline state that one call leaves for the next
    /// is held by the class and not by the instance.
    /// </summary>
    static Task<string?> Post(bool returnEarly = false) =>
        new NetworkHandler().SendJsonPostAsync(Address, "/queue", new List<int> { 1 }, "", returnEarly);
}
