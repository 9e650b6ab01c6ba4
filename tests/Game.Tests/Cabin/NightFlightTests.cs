/*
 * Checks the cabin's mood and reading lamps at the gate, after take-off and on arrival, moving the
 * flight on by triggering events and using flight 2 as the counterpart to the night flight 9.
 */
using Engine.Picture;
using Sunmerra.Core;

namespace Tests.Cabin;

public class NightFlightTests
{
    [Theory]
    [InlineData(9, true)]
    [InlineData(2, false)]
    public void OnlyANightFlightIsDimmedAndOnlyFromTakeOffToArrival(int flight, bool isAtNight)
    {
        using var game = GameHost.InFlight(flight);
        var lighting = Lighting.Current!;
        var atTheGate = lighting.Mood;
        game.Run(0.1f);
        Assert.Equal(isAtNight, LitLamps() > 0);

        // The night flight's lamps were already lit at the gate, so what this step newly checks is
        // the mood.
        EventManager.Trigger(Consts.EventNames.TakeoffStarted);
        Assert.Equal((isAtNight, isAtNight), (lighting.Mood!.Name == "CabinNight", LitLamps() > 0));

        EventManager.Trigger(new SectionStart("Arrival", null, null, Section.EndFlight));
        Assert.Equal((atTheGate, 0), (lighting.Mood, LitLamps()));
    }

    static int LitLamps() =>
        World.All<MeshRenderer>().Count(beam => beam.IsActive && beam.Object.Name.StartsWith("reading_light"));
}
