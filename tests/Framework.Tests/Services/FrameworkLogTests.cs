/*
 * Checks which log lines pass the configured filters and where they end up. The tests set filters
 * through the embedded configuration or a patch, write through the static log and read the host's
 * record of it. The last one covers the setting that decides whether a programming error is thrown
 * or only logged.
 */
using Tervani;
using Log = Tervani.Log;

namespace Tests.Services;

public class FrameworkLogTests
{
    [Theory]
    [InlineData("")]
    [InlineData(""" "logger": { "releaseBuildFilterSettings": { "typeFilter": 6 } } """)]
    public void APatchedLogMaskHoldsFromTheNextLineAlsoAfterARestart(string embedded)
    {
        using var host = new BareFramework(embedded).Start();
        Tervani.Core.Deinitialize();
        Tervani.Core.Initialize();
        host.Logged.Clear();
        // There is no argument for {9}, so putting this line into words would fail. It must be
        // filtered out before it is formatted.
        Log.InfoFormat("never put into words: {9}");
        Log.WarningFormat("{0} {1}", "warned", true);
        ConfigTools.ApplyPatch($"{{{BareFramework.Talkative}}}", permanent: false);
        // Passes because the patch widens the mask to 7 at once, without another restart.
        Log.Info(() => "informed");
        Assert.Equal(["warned True", "informed"], host.Lines);
    }

    [Fact]
    public void TheMostSpecificLogRuleDecidesByPriority()
    {
        // The rule for "Tests" has a type filter of 0 and the one for this class asks for priority
        // 5. Since "high" gets through, the longer name alone decides, and 5 itself is enough.
        using var host = new BareFramework("""
            "logger": { "releaseBuildFilterSettings": { "typeFilter": 7, "autogenerateCategories": true },
              "customCategories": [
                { "category": "Tests", "logTypeFilter": 0 },
                { "category": "Tests.Services.FrameworkLogTests", "minimumPriority": 5 } ] }
            """);
        Log.Info("low", priority: 4);
        Log.Info("high", priority: 5);
        Assert.Equal(["high"], host.Lines);
    }

    [Fact]
    public void AWorkersLogLineReachesItsOwnWorld()
    {
        using var host = new BareFramework().Start();
        host.Await(ThreadUtility.RunMethodInThread(() => throw new InvalidOperationException("Dropped")));
        // The line is looked for only after a step on the main thread.
        host.Step();
        host.ExpectError("Exception while executing thread:\nSystem.InvalidOperationException: Dropped");
    }

    [Fact]
    public void AProgrammingErrorIsThrownOrLoggedAsTheConfigurationSaysNow()
    {
        using var host = new BareFramework(""" "diagnostics": { "throwExceptions": false } """).Start();
        new Tervani.Semaphore().Release();
        host.ExpectError("Exception has not been thrown! Semaphore exception");
        // The text "TRUE" is read as a true value, and the next error already follows it.
        ConfigTools.ApplyPatch("""{"diagnostics":{"throwExceptions":"TRUE"}}""", permanent: false);
        Assert.Throws<InvalidOperationException>(new Tervani.Semaphore().Release);
    }
}
