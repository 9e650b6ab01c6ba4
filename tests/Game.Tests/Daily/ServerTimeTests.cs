/*
 * Checks how the game learns the date: a HEAD request to a real loopback server, the manager that
 * weighs two time hosts against each other, and the arithmetic of the daily reset. The manager
 * tests start a game with Days.Start, move or silence the time hosts, and read the time through
 * Ask. An answer is kept once it has come, so ComeBack has to stand between two calls of Ask
 * wherever a fresh one is wanted.
 */
using Platform.Device;
using Platform.Publisher;
using Sunmerra.Progress;
using Tests.Services;

namespace Tests.Daily;

public sealed class ServerTimeTests
{
    [Theory]
    [InlineData(200, "Date: Tue, 15 Nov 1994 08:12:31 GMT", "1994-11-15T08:12:31.0000000Z")]
    [InlineData(503, "Date: Tue, 15 Nov 1994 08:12:31 GMT", "Server time request failed: ")]
    [InlineData(200, "Server: test", "Missing Date header from server response.")]
    [InlineData(200, "Date: teatime", "Failed parsing Date header: teatime")]
    public void ARealServerIsAskedByHeadAndOnlyASoundDateCounts(int status, string header, string outcome)
    {
        using var server = new LoopbackServer { Answer = LoopbackServer.Http(status, "", header) };
        using var host = new TestHost(options => options with { MayGoOnline = true });

        var query = new HeadServerTimeProvider(server.Address, timeoutSeconds: 60).GetServerUtcNowAsync();
        LoopbackServer.WaitUntil(host, () => query.IsCompleted);

        Assert.StartsWith("HEAD / ", server.Received);
        // A failed query answers null, and then the last logged message is compared instead. The
        // "O" format writes seven decimals and a Z, so the date must also come back as UTC.
        Assert.Contains(outcome, host.AwaitAnswer(query)?.ToString("O") ?? host.Logged[^1].Message);
    }

    [Fact]
    public void TheEarliestAnswerWinsAndTimeNeverRunsBackEvenAfterARestart()
    {
        using var saves = new TemporaryFolder();
        DateTime? latest;
        using (var game = Days.Start(saves: saves))
        {
            Days.SetServers(2 * Days.Day);
            Web.Host<FirstTimeHost>().Lead = 400 * Days.Day;
            // Still the first of June: the answer from the start is kept, although the servers
            // have moved since.
            Assert.Equal(1, Ask(game)!.Value.Day);

            ComeBack();
            latest = Ask(game);
            // Of two days ahead and 400 days ahead the earlier counts, so the first of June
            // becomes the third.
            Assert.Equal(new DateTime(2026, 6, 3), latest!.Value.Date);
        }

        using var restarted = Days.Start(saves: saves);
        Assert.Equal(latest, Ask(restarted));
    }

    [Fact]
    public void OnceAnsweredItNeedsNoNetworkUntilThePlayerHasBeenAway()
    {
        using var game = Days.Start();
        Days.SetNetwork(Behaviour.Silent);
        Assert.NotNull(Ask(game));

        ComeBack();
        Assert.Null(Ask(game));
    }

    /// <summary>
    /// Half a second before midnight counts as 0 seconds, since fractions are cut off, while
    /// midnight itself has a whole day of 86,400 before it. The last case is 21:30 in UTC, which
    /// leaves two and a half hours, or 9,000 seconds.
    /// </summary>
    [Theory]
    [InlineData("1970-01-01T23:59:59.5Z", 0, 0, "Reset in: 00H 00M")]
    [InlineData("1970-01-02T00:00:00Z", 1, 86_400, "Reset in: 24H 00M")]
    [InlineData("2026-06-01T23:30:00+02:00", 20_605, 9_000, "Reset in: 02H 30M")]
    public void DaysTurnAtMidnightInUtc(string time, int day, int secondsLeft, string text)
    {
        var utc = DateTimeOffset.Parse(time).UtcDateTime;

        Assert.Equal(day, DailyResetClock.GetDayNumberUtc(utc));
        Assert.Equal(secondsLeft, DailyResetClock.GetSecondsUntilNextReset(utc));
        Assert.Equal(text, DailyResetClock.FormatResetIn(DailyResetClock.GetNextResetUtc(utc) - utc));
    }

    static DateTime? Ask(GameHost game) => game.AwaitAnswer(ServerTimeManager.Instance.GetUtcNowAsync());

    /// <summary>
    /// Losing the focus and regaining it is enough to make the kept answer stale; the game need not
    /// be paused.
    /// </summary>
    static void ComeBack()
    {
        World.Current.SetWindowState(hasFocus: false, isPaused: false);
        World.Current.SetWindowState(hasFocus: true, isPaused: false);
    }
}
