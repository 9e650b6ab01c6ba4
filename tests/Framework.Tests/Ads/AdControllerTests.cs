/*
 * Drives the rewarded controller with a single fake provider, whose states the tests set by hand.
 * A show goes from Prepare through Ready, Showing and Finished, or to a failure, and the
 * controller has to turn these states into events and exactly one result for each request. Time
 * passes only when the host is stepped, so a test can tell what happens inside a call from what
 * needs a later frame.
 */
using Tervani.Ads;

namespace Tests.Ads;

public sealed class AdControllerTests : IDisposable
{
    readonly AdRig rig = new AdRig(hasMediation: false).Start(typeof(PaidRewards));

    PaidRewards Paid => rig.Provider<PaidRewards>();

    public void Dispose() => rig.Dispose();

    [Fact]
    public void AReadyAdIsShownInsideTheCallAndItsEventsComeInOrder()
    {
        MakeReady();
        List<string> heard = [];
        rig.Service.FullscreenAdShown += isShown => heard.Add($"fullscreen {isShown}");
        rig.Rewarded.WillShow += () => heard.Add("will show");
        rig.Rewarded.Showing += () => heard.Add("showing");
        rig.Rewarded.Finished += _ => heard.Add("finished");

        rig.Rewarded.Show(result => heard.Add($"{result.Placement} by {result.ProviderType?.Name}"), "gems");
        Assert.Equal(["gems"], Paid.Shown);
        Paid.PlayThrough();

        Assert.Equal(
            ["fullscreen True", "will show", "showing", "fullscreen False", "finished", "gems by PaidRewards"], heard);
    }

    [Fact]
    public void AProviderThatNeverAnswersFailsTheShowWithinThreeSecondsAndTheNextWorks()
    {
        // The fake has no Answer yet, so it stays in Preparing and only the time-out can end this
        // show.
        var results = rig.Show();
        rig.Host.Run(2.9f);
        Assert.Empty(results);
        rig.Host.Run(0.2f);
        Assert.False(results[0].WasSuccess);
        Assert.Equal("Show prepare timed out after 1500ms", results[0].ErrorDescription);

        Paid.Answer = AdState.Ready;
        var next = rig.Show();
        rig.Host.RunUntil(() => Paid.Shown.Count == 1, seconds: 0.1f);
        Paid.PlayThrough();
        Assert.True(Assert.Single(next).WasSuccess);
        // The second show's result must not reach the first request too.
        Assert.Single(results);
    }

    [Fact]
    public void RetriesWaitTwiceAsLongEachTimeUntilAnAdComes()
    {
        // Become fails the present attempt, and Answer fails each later one at once.
        Paid.Answer = AdState.PrepareFailed;
        Paid.Become(AdState.PrepareFailed);
        // The nine waits add up to 383 seconds, about 7660 steps of this length.
        rig.Host.NextFrameSeconds = () => 0.05f;
        while (Paid.Asked.Count < 10) rig.Host.Step();
        var waits = Paid.Asked.Zip(Paid.Asked.Skip(1), (earlier, later) => MathF.Round(later - earlier));
        Assert.Equal([1, 2, 4, 8, 16, 32, 64, 128, 128], waits);

        // One success has to bring the wait back to a second. Prepare is request 11, and 22 steps
        // of 0.05 make 1.1 seconds, enough for request 12 but far too short for a wait of 128.
        Paid.Answer = AdState.Ready;
        rig.Rewarded.Prepare();
        Paid.Answer = AdState.PrepareFailed;
        Paid.Become(AdState.PrepareFailed);
        rig.Host.Step(22);
        Assert.Equal(12, Paid.Asked.Count);
    }

    [Fact]
    public void APreparationThatWasOvertakenChangesNothingWhenItEnds()
    {
        var failures = 0;
        rig.Rewarded.PrepareFailed += () => failures++;
        var results = rig.Show();
        rig.Host.RunUntil(() => Paid.Asked.Count == 2);

        // The first preparation has been cancelled, but has yet to notice.
        Paid.Become(AdState.Ready);
        rig.Host.Run(0.1f);
        Assert.Equal((0, Paid, 1), (failures, rig.Rewarded.CurrentProvider, Paid.Shown.Count));

        var showings = 0;
        rig.Rewarded.Showing += () => showings++;
        Paid.PlayThrough();
        Assert.Equal((1, 1), (showings, results.Count));
        // No handler may stay attached to the provider after the show, or the next one would be
        // heard twice.
        Assert.Null(Paid.StateChanged);
    }

    [Fact]
    public void AListenerThatThrowsNeitherLosesAResultNorHandsItToTheNextShow()
    {
        MakeReady();
        rig.Rewarded.Finished += _ => throw new FormatException("a broken listener");
        var first = rig.Show();
        Paid.PlayThrough();

        MakeReady();
        var second = rig.Show();
        // This show fails on purpose: a leftover success from the first would stand out.
        Paid.Become(AdState.ShowFailed);

        Assert.True(Assert.Single(first).WasSuccess);
        Assert.Equal("Show Failed Provider was: PaidRewards", Assert.Single(second).ErrorDescription);
        rig.Host.ExpectError("a broken listener");
    }

    [Fact]
    public void DuringAShowASecondRequestSharesItsResultAndANewAdIsAnnouncedOnlyAfterwards()
    {
        MakeReady();
        var (first, second, readies) = (rig.Show(), rig.Show(), 0);
        rig.Rewarded.Ready += () => readies++;
        Paid.Become(AdState.Showing);
        // Ready during a show is held back, and two of them become one announcement in the step
        // after it ends.
        Paid.Become(AdState.Ready);
        Paid.Become(AdState.Ready);
        Paid.Become(AdState.Finished);
        Assert.Equal((0, 1), (readies, Paid.Shown.Count));
        Assert.Same(first.Single(), second.Single());

        rig.Host.Step();
        Assert.Equal(1, readies);
        var asked = Paid.Asked.Count;
        rig.Host.Run(1.1f);
        Assert.Equal(asked + 1, Paid.Asked.Count);
    }

    /// <summary>
    /// The silent fake is asked first and then answers by hand; the two steps let the controller
    /// take the answer up.
    /// </summary>
    void MakeReady()
    {
        rig.Rewarded.Prepare();
        Paid.Become(AdState.Ready);
        rig.Host.Step(2);
    }
}
