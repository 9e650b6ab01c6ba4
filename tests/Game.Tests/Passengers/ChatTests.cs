using Engine.Figures;
using Sunmerra.Passengers;

namespace Tests.Passengers;

public class ChatTests
{
    [Fact]
    public void NeighboursTurnToEachOtherUntilOneOfThemWantsTheCrew()
    {
        using var flight = Flight.Seated(16);
        flight.PutPlayerAt(0, 3); // From nearby, they would stay open to her.
        var chats = flight.Passengers.Select(guest => guest.Object.Require<PassengerChat>()).ToList();
        PassengerChat[] pair = [];
        flight.Game.RunUntil(() => (pair = [.. chats.Where(chat => chat.IsChatting)]).Length == 2, seconds: 60);
        flight.Game.Run(seconds: 2);
        Assert.InRange(DegreesTo(pair[0], pair[1]), 0, 65);
        Assert.InRange(DegreesTo(pair[1], pair[0]), 0, 65);

        var guest = pair[0].Object.Require<NpcPassenger>();
        guest.HeadAim.BeginOrderPresentation();
        flight.Game.Step(2);
        Assert.All(pair, chat => Assert.False(chat.IsChatting));
        Assert.Null(guest.HeadAim.Company);
    }

    static float DegreesTo(PassengerChat other, PassengerChat chat) => Maths.Angle(
        chat.Object.Require<Figure>().Socket(Bone.Head).Forward, (other.Object.Position - chat.Object.Position).Flat());
}
