/*
 * Raises the greeting's light in a scope and checks that after 1.1 seconds the sun has turned on
 * flight 20 but not on 19 or 9, and that disposing the scope restores the very same mood.
 */
using Engine.Picture;
using Sunmerra.Cabin;

namespace Tests.Cabin;

public class GreetingLightTests
{
    [Theory]
    [InlineData(20, true)]
    [InlineData(19, false)]
    [InlineData(9, false)]
    public void OnlyOnPlainDaysTheSunComesFromTheBridgeAndOnlyForTheGreeting(int flight, bool turns)
    {
        using var game = GameHost.InFlight(flight);
        var usual = Lighting.Current!.Mood!;
        var greeting = new Scope();

        GreetingLight.Raise(greeting);
        game.Run(1.1f);
        Assert.Equal(turns, Lighting.Current.Ambience.SunDirection.Z < -0.7f);

        greeting.Dispose();
        game.Run(1.1f);
        Assert.Same(usual, Lighting.Current.Mood);
    }
}
