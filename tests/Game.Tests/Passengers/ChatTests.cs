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
        flight.Game.RunUntil(() => chats.Any(chat => chat.IsChatting), seconds: 60);
        var one = chats.First(chat => chat.IsChatting);
        PassengerChat[] pair = [.. chats.Where(chat => chat.IsChatting)
            .OrderBy(chat => Ground.Distance(chat.Object.Position, one.Object.Position)).Take(2)];
        flight.Game.Run(seconds: 2);
        Assert.InRange(DegreesTo(pair[0], pair[1]), 0, 65);
        Assert.InRange(DegreesTo(pair[1], pair[0]), 0, 65);

        var guest = pair[0].Object.Require<NpcPassenger>();
        guest.HeadAim.BeginOrderPresentation();
        flight.Game.Step(2);
        Assert.All(pair, chat => Assert.False(chat.IsChatting));
        Assert.Null(guest.HeadAim.Company);
        var figures = pair.Select(chat => chat.Object.Require<Figure>()).ToList();
        Assert.All(figures, figure => Assert.Null(figure.PassingExpression));
        Assert.All(figures, figure => Assert.InRange(figure.SpeaksUntil, 0, Clock.Time));
    }

    static float DegreesTo(PassengerChat other, PassengerChat chat) => Maths.Angle(
        chat.Object.Require<Figure>().Socket(Bone.Head).Forward, (other.Object.Position - chat.Object.Position).Flat());
}
