/*
 * Follows the colleague in the galley, who stands still until the player walks towards the rear
 * and must then be gone in time.
 */
using Sunmerra.Cabin;
using Sunmerra.Gate;

namespace Tests.Gate;

public class CrewHandoverTests
{
    [Fact]
    public void WhoeverFlewInHasLeftByTheRearDoorBeforeThePlayerGetsThere()
    {
        using var game = GameHost.InFlight(2);
        var colleague = World.First<CrewHandover>()!.Object;
        var galley = colleague.Position;
        game.Run(1);
        Assert.Equal(galley, colleague.Position);

        game.Hold(Key.W, seconds: 2.2f);

        Assert.True(ObjectManager.Instance.FirstPersonController!.Object.Position.Z > -10);
        // Passes if the colleague is gone already or has at least reached X = 1.
        Assert.False(colleague.IsAlive() && colleague.Position.X < 1);
        game.Run(1);
        Assert.False(colleague.IsAlive());
    }
}
