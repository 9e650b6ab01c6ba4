/*
 * Checks the frame host's promises about threads, order and time. Each test starts the bare
 * services and moves time by hand with Step and Run, so delays pass without real waiting. Results
 * are collected in a counter or a text that shows what ran and in which order.
 */
using Tervani;

namespace Tests.Services;

public class FrameHostTests
{
    static IFrameHostService FrameHost => Tervani.Core.FrameHost!;

    [Fact]
    public void WhatTwoWorkersPostRunsOnceOnTheMainThread()
    {
        using var host = new BareFramework().Start();
        // Each slot counts the runs of one posted call: 1 is right, 0 means lost, 2 means run
        // twice, and 100 or more means run on another thread.
        var (runs, main) = (new int[10_000], Environment.CurrentManagedThreadId);
        Thread[] workers = [new(() => Post(0)), new(() => Post(1))];
        foreach (var worker in workers) worker.Start();
        while (workers.Any(worker => worker.IsAlive)) host.Step();
        // Catches what was posted between the last step and the end of the workers.
        host.Step();
        Assert.Equal([1], runs.Distinct());

        void Post(int first)
        {
            // One worker takes the even slots and the other the odd ones, so they never share a
            // slot.
            foreach (var index in Enumerable.Range(0, runs.Length / 2).Select(half => half * 2 + first))
                ThreadUtility.ExecuteOnMainThread(
                    () => runs[index] += Environment.CurrentManagedThreadId == main ? 1 : 100);
        }
    }

    [Fact]
    public void PostedCallsFollowTheFrameEventSurviveAFailingOneAndArriveUnderAnAd()
    {
        using var host = new BareFramework().Start();
        var heard = "";
        FrameHost.FrameUpdate += () => heard += "frame ";
        ThreadUtility.AwaitingCallbacks += () => throw new InvalidOperationException("Spilled");
        ThreadUtility.AwaitingCallbacks += () => heard += "posted ";
        host.Step();
        host.ExpectError("Spilled");

        using var ad = host.World.Suspend();
        ThreadUtility.AwaitingCallbacks += () => heard += "closed";
        host.Step();
        // Two steps were made but "frame" is there once, as the frame event rests during the ad
        // while posted calls still arrive. "posted" is there once too, since a posted call is
        // dropped after it ran.
        Assert.Equal("frame posted closed", heard);
    }

    [Fact]
    public void OnlyARealTimeDelayEndsWhileGameTimeStands()
    {
        using var host = new BareFramework().Start();
        var heard = "";
        Clock.Scale = 0;
        host.Step();
        FrameHost.InvokeAfter(() => heard += "game", 2);
        FrameHost.InvokeAfterRealtime(() => heard += "real", 2);
        FrameHost.InvokeAfter(() => heard += "at once ", 0);
        // Stops just short of the two seconds; only the delay of 0 has ended, even though game
        // time stands.
        host.Run(1.9f);
        Assert.Equal("at once ", heard);
        host.Run(0.2f);
        Assert.Equal("at once real", heard);
    }

    [Fact]
    public void CancellingADelayStopsOnlyTheLatestAndAStoppedRoutineNeverReports()
    {
        using var host = new BareFramework().Start();
        var (calls, routine) = (0, Waiting());
        // Kept in a variable because the delay is cancelled by its delegate, which must be the
        // same one.
        Action count = () => calls++;
        FrameHost.InvokeAfter(count, 1);
        FrameHost.InvokeAfter(count, 1);
        FrameHost.CancelInvokeAfter(count);
        FrameHost.StartRoutine(Waiting(), _ => calls += 10);
        FrameHost.StartRoutine(routine, _ => calls += 100);
        FrameHost.StopRoutine(routine);
        host.Run(2);
        // One of the two equal delays remains and gives 1, the finished routine gives 10, and the
        // stopped one would have added 100.
        Assert.Equal(11, calls);

        static IEnumerator<Wait> Waiting() { yield return Wait.Seconds(1); }
    }

    [Fact]
    public void TheFrameworkAllocatesNothingInACalmFrame()
    {
        using var host = new BareFramework().Start();
        // Lets the first frames pass, so that what is allocated once after the start is not
        // measured.
        host.Step(5);
        Assert.Equal(0, host.AllocatedDuring(60));
    }
}
