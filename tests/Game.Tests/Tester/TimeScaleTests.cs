using Sunmerra.Core;
using Tests.Flights;

namespace Tests.Tester;

public class TimeScaleTests
{
    /// <summary>The ends of both sliders, and the fastest button. At 0 the game stands still, as it should.</summary>
    [Theory]
    [InlineData(0.1f)]
    [InlineData(2)]
    [InlineData(4)]
    [InlineData(5)]
    public void AtAnyTimeScaleASlowMachineCanFinishAFlight(float scale)
    {
        using var game = GameHost.InFlight(2);
        DebugConsoleOptions.Current.TimeScale = scale;
        game.NextFrameSeconds = () => 0.13f;
        new TestPlayer(game).Fly();
    }
}
