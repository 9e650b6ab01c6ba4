/*
 * Checks FramePace against a simulated clock, with no real waiting. Shown plays 300 frames, adding
 * the waits FramePace asks for to a running time, and returns the gaps between pictures, which the
 * tests compare with the expected length. The given rates divide the screen rate by a whole
 * number: 100 becomes 50, 165 becomes 55, and 8.57 is 60 / 7.
 */
using Engine.Hosting;

namespace Tests.Hosting;

public class FramePaceTests
{
    [Theory]
    [InlineData(60, 60, 60)]
    [InlineData(75, 60, 75)]
    [InlineData(90, 60, 90)]
    [InlineData(100, 60, 50)]
    [InlineData(144, 60, 72)]
    [InlineData(165, 60, 55)]
    [InlineData(240, 60, 60)]
    [InlineData(60, 10, 8.57)]
    [InlineData(144, 600, 144)]
    public void EveryPictureStaysEquallyLong(int screenRate, int wanted, double shown)
    {
        var pace = new FramePace(screenRate, wanted);
        Assert.All(Shown(pace, screenRate), seconds => Assert.Equal(1 / shown, seconds, 0.0002));
    }

    [Fact]
    public void WhereNoRefreshIsWaitedForTheClockSetsThePace()
    {
        Assert.All(Shown(new FramePace(0, 60), null), seconds => Assert.Equal(1 / 60.0, seconds, 0.0002));
        Assert.All(Shown(new FramePace(144, 60), null), seconds => Assert.Equal(1 / 72.0, seconds, 0.0002));
    }

    /// <summary>
    /// Plays with 2 to 5 ms of work a frame, before a screen or none, and tells how long each picture stayed.
    /// </summary>
    static List<double> Shown(FramePace pace, int? screenRate)
    {
        var (now, began, shown) = (0.0, 0.0, new List<double>());
        for (var frame = 0; frame < 300; frame++)
        {
            now += pace.LeftAfterShowing(TimeSpan.FromSeconds(now - began)).TotalSeconds;
            began = now;
            now += 0.002 + frame % 4 * 0.001;
            now += pace.LeftBeforeShowing(TimeSpan.FromSeconds(now - began)).TotalSeconds;
            // Showing ends at the next refresh strictly after now; a time exactly on a refresh
            // moves one further.
            if (screenRate is { } rate) now = Math.Floor(now * rate + 1) / rate;
            shown.Add(screenRate is null ? began : now);
        }
        // The first three gaps are dropped, so only the settled pace is judged.
        return [.. shown.Zip(shown.Skip(1), (one, next) => next - one).Skip(3)];
    }
}
