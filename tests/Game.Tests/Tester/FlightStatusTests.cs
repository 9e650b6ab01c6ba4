/*
 * Spawns the flight status tablet, presses its button and checks the figures, needle and button
 * once the gauges have had ten seconds to run.
 */
using Engine.Interface;
using Sunmerra.Tester;

namespace Tests.Tester;

public class FlightStatusTests
{
    [Fact]
    public void TheGaugesRunToTheirFigures()
    {
        using var game = GameHost.WithManagers();
        var screen = new ScreenDriver(game);
        Content.Template("FlightStatus").Spawn<TabletManager>().ActivateTablet();
        game.Run(0.3f);
        screen.Press("FlyButton");
        game.Run(10.1f);

        // Other texts may be on the screen too; these must be among them.
        Assert.Superset(new HashSet<string> { "22/44", "50%", "730", "53%", "$1000" }, screen.Texts.ToHashSet());
        Assert.Equal(41.4f, screen.Find<Element>("Needle").Object.LocalEuler.Z, 0.1f);
        Assert.False(screen.CanPress("FlyButton"));
    }
}
