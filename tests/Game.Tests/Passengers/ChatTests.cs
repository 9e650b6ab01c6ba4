using Engine.Figures;
using Sunmerra.Passengers;

namespace Tests.Passengers;

public class ChatTests
{
    [Fact]
    public void NeighboursTurnToEachOtherUntilOneOfThemWantsTheCrew()
    {
        using var flight = Flight.Seated(16);
        PassengerChat[] Chatting() =>
            [.. flight.Passengers.Select(guest => guest.Object.Require<PassengerChat>()).Where(chat => chat.IsChatting)];
        flight.Game.RunUntil(() => Chatting().Length > 0, seconds: 60);
        flight.Game.Run(seconds: 1);
        var chatting = Chatting();
        Assert.All(chatting, chat => Assert.Contains(chatting, other => DegreesTo(other, chat) < 50));

        var guest = chatting[0].Object.Require<NpcPassenger>();
        guest.HeadAim.BeginOrderPresentation();
        flight.Game.Step(2);
        Assert.Equal(chatting.Length - 2, Chatting().Length);
        Assert.Null(guest.HeadAim.Company);
    }

    static float DegreesTo(PassengerChat other, PassengerChat chat) => other == chat ? 180 : Maths.Angle(
        chat.Object.Require<Figure>().Socket(Bone.Head).Forward, (other.Object.Position - chat.Object.Position).Flat());
}
