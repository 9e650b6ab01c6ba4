using Engine.Figures;
using Sunmerra.Passengers;

namespace Tests.Passengers;

public class AttentionTests
{
    [Fact]
    public void WhoeverHasJustSmiledAtTheCrewIsNotAfraidWithThatFace()
    {
        using var flight = Flight.Seated(1);
        var guest = flight.Passengers[0];
        var figure = guest.Object.Require<Figure>();
        flight.PutPlayerAt(0, guest.Object.Position.Z + 0.8f);
        flight.Game.RunUntil(() => figure.PassingExpression is not null, seconds: 30);

        guest.RuntimeProfile = guest.RuntimeProfile.With(NpcBehavior.Nervous);
        guest.Emergency.StartPanic();
        flight.Game.Run(0.1f);

        Assert.Null(figure.PassingExpression);
    }
}
