/*
 * Checks when a passenger remarks on the player passing by. One man is left able to speak, the
 * player is moved to and from his row, and a busy voice channel counts as a remark. The calls
 * build on each other, since the pause runs on from the last remark.
 */
using Sunmerra.Core;
using Sunmerra.Passengers;

namespace Tests.Passengers;

public class PassingRemarkTests
{
    [Fact]
    public void ARemarkComesOnlyAsThePlayerArrivesAtMostEveryHalfMinuteAndNeverDuringAnOrder()
    {
        using var flight = Flight.Seated(8);

        // Somebody in the first rows may have had their say already, on sitting down near the player.
        flight.Game.Run(seconds: 30);
        // Takes chance out of the test.
        NpcSoundManager.Instance.ProximityChance = 1;
        var speaker = flight.Passengers.First(passenger => passenger.VoiceGender == ENpcVoiceGender.Male);
        var other = flight.Passengers.First(passenger => passenger != speaker);
        foreach (var passenger in flight.Passengers)
            passenger.Object.Require<NpcProximitySoundTrigger>().Enabled = passenger == speaker;

        var row = speaker.Object.Position.Z;
        bool SpeaksWithPlayerAt(float z, float seconds = 1)
        {
            flight.PutPlayerAt(0, z);
            return flight.Game.TryRunUntil(() => NpcSoundManager.Instance.IsChannelBusy, seconds);
        }

        bool SpeaksOnComingBack()
        {
            // Picks the end of the cabin that is at least 4 m away from the speaker, whichever row
            // he sits in.
            flight.PutPlayerAt(0, row > -4 ? -8 : 0.5f);
            flight.Game.Run(6);
            return SpeaksWithPlayerAt(row);
        }

        Assert.True(SpeaksOnComingBack());
        Assert.False(SpeaksOnComingBack());
        // Forty seconds outlast the pause, but the player never left, so there is no arrival.
        Assert.False(SpeaksWithPlayerAt(row, seconds: 40));

        // The pause is over by now, so only another guest's order can keep him silent.
        other.HeadAim.BeginOrderPresentation();
        Assert.False(SpeaksOnComingBack());
        other.HeadAim.EndOrderPresentation();
        Assert.True(SpeaksOnComingBack());
    }
}
