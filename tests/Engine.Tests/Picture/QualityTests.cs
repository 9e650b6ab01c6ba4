/*
 * Exercises the automatic choice of picture quality by feeding it invented frame times instead of
 * drawing. Play passes them straight to the control, so an hour of play costs no real hour. All
 * hosts of one test share a temporary data folder, so disposing one and starting another imitates
 * a restart that remembers earlier results.
 */
using Engine.Picture;

namespace Tests.Picture;

public sealed class QualityTests : IDisposable
{
    const float Fluent = 1 / 60f, Slow = 0.1f;

    readonly TemporaryFolder data = new();

    static QualityControl Control => QualityControl.Instance;

    public void Dispose() => data.Dispose();

    static void Play(int frames, float seconds)
    {
        for (var i = 0; i < frames; i++) Control.Measure(seconds);
    }

    TestHost Start() => new(options => options with { DataFolder = data.Path });

    [Fact]
    public void QualityStepsDownAfterASlowStretchButNotForAHitchNorAgainstAChoice()
    {
        using var host = Start();
        for (var i = 0; i < 20; i++)
        {
            // One frame of three seconds followed by a fluent second, twenty times over, must not
            // count as slowness; two unbroken seconds at 0.1 do.
            Play(1, 3);
            Play(60, Fluent);
        }
        Assert.Equal(Quality.High, Control.Current);

        Play(20, Slow);
        Assert.Equal(Quality.Medium, Control.Current);

        Control.Chosen = Quality.High;
        Play(200, Slow);
        Assert.Equal(Quality.High, Control.Current);
    }

    /// <summary>
    /// TimeOf halves the cost with each step down. At 13 ms High would fit into a sixtieth of a
    /// second, about 16.7 ms, but without enough room, so Medium with 6.5 ms wins. At 200 ms even
    /// the first step down costs 100, yet the start goes no lower than Low.
    /// </summary>
    [Theory]
    [InlineData(10, Quality.High)]
    [InlineData(13, Quality.Medium)]
    [InlineData(200, Quality.Low)]
    public void AFirstStartBeginsAtTheBestStepThatLeavesRoomForSixtyFrames(int milliseconds, Quality expected)
    {
        var sincePause = 0;
        using (Start())
        {
            foreach (var _ in Control.Begin(TimeOf))
            {
                // Two in a row would hold up the loading screen of a slow machine.
                Assert.Equal(1, sincePause);
                sincePause = 0;
            }
            Assert.Equal(expected, Control.Current);
        }

        // What was found or chosen stays.
        using (Start())
        {
            Assert.Empty(Control.Begin(TimeOf));
            Assert.Equal(expected, Control.Current);
            Control.Chosen = Quality.Lowest;
            Assert.Empty(Control.Begin(TimeOf));
            Assert.Equal(Quality.Lowest, Control.Current);
        }

        TimeSpan TimeOf(Quality step)
        {
            sincePause++;
            return TimeSpan.FromMilliseconds(milliseconds / MathF.Pow(2, Quality.High - step));
        }
    }

    [Fact]
    public void WithoutAGraphicsCardPlayBeginsLowAndIsBlurredOnlyBelowThirtyFrames()
    {
        using var host = Start();
        // This is the name of Mesa's software renderer, which caps the best possible step at Low.
        GraphicsFacts.Current.DeviceName = "llvmpipe (LLVM 15.0.6, 256 bits)";
        Assert.Equal((Quality.Low, Quality.Low), (Control.Current, Control.Possible.Best));

        Play(600, 1 / 35f);
        Assert.Equal(Quality.Low, Control.Current);
        Play(60, 1 / 25f);
        Assert.Equal(Quality.Lowest, Control.Current);
    }

    [Fact]
    public void ASlowMinuteCostsAGoodMachineAFewMinutesAndNoEvening()
    {
        using (Start())
        {
            Play(600, Slow);
            Assert.Equal(Quality.Lowest, Control.Current);
        }

        using (Start())
        {
            Assert.Equal(Quality.Lowest, Control.Current);
            Play(600, Slow);
            // Four minutes of fluent frames must suffice to climb from Lowest back to High, even
            // after slow minutes in two sessions.
            Play(4 * 60 * 60, Fluent);
            Assert.Equal(Quality.High, Control.Current);
        }
    }

    [Fact]
    public void AStepThatAMachineCannotKeepUpWithIsTriedMoreAndMoreSeldom()
    {
        using var host = Start();
        var minutesOfTries = new List<int>();
        var former = Control.Current;
        for (float played = 0; played < 3600;)
        {
            // The simulated machine is fluent up to Low and slow above it, so each rise soon falls
            // back.
            var seconds = Control.Current > Quality.Low ? Slow : Fluent;
            Play(1, seconds);
            played += seconds;
            if (Control.Current > former) minutesOfTries.Add((int)(played / 60));
            former = Control.Current;
        }
        // The gaps double: 2, 4, 8, then 16 minutes. The next try would come near minute 63, after
        // the hour ends.
        Assert.Equal([1, 3, 7, 15, 31], minutesOfTries);
    }
}
