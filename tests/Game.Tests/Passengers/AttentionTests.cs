/*
 * Checks where seated guests look, and with what face, while the player stands near them in the
 * aisle. Each test places the player, lets game time pass and samples HeadAim, the head bone or
 * the Figure's passing expression. The samples are taken over many short runs, because a glance
 * may fall between two single checks.
 */
using Engine.Figures;
using Engine.Picture;
using Sunmerra.Core;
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
        // The passing expression has to be there before the panic starts, or the final null would
        // prove nothing.
        flight.Game.RunUntil(() => figure.PassingExpression is not null, seconds: 120);

        guest.RuntimeProfile = guest.RuntimeProfile.With(NpcBehavior.Nervous);
        guest.Emergency.StartPanic();
        flight.Game.Run(0.1f);

        Assert.Null(figure.PassingExpression);
    }

    /// <summary>Neighbours who chat there would else look at a place between each other and her.</summary>
    [Fact]
    public void WhoeverSitsAtThePlayersElbowDoesNotStarePastHer()
    {
        using var flight = Flight.Seated(6);
        var guest = flight.Passengers.MinBy(guest => MathF.Abs(guest.Object.Position.X))!;
        var face = guest.Object.Require<Figure>().Socket(Bone.Head);
        var neighbour = flight.Passengers.Where(other => other != guest)
            .MinBy(other => Vector3.Distance(other.Object.Position, guest.Object.Position))!;
        flight.PutPlayerAt(0, guest.Object.Position.Z + 0.8f);
        flight.Game.Run(seconds: 2);
        var aside = new List<float>();
        // Forty runs of 0.25 seconds watch the guest for ten seconds. Company is set again before
        // each run, so the neighbour stays the one to look at whatever the game did with it in
        // between.
        for (int moment = 0; moment < 40; moment++)
        {
            guest.HeadAim.Company = neighbour.Object.Require<Figure>().Socket(Bone.Head);
            flight.Game.Run(seconds: 0.25f);
            // The camera is taken into the head's own space, so 0 degrees means that the face
            // points straight at the player and the sign tells the side.
            aside.Add(face.ToLocal(Camera.Main!.Object.Position).Flat().Yaw());
        }

        Assert.All(aside, degrees => Assert.InRange(degrees, -40, 40));
    }

    [Fact]
    public void GuestsLookUpAtThePlayerOneAtATimeAndThoseWhoWaitTakeTurns()
    {
        using var flight = Flight.Seated(24);
        // The mean Z puts the player level with the middle of the group.
        var row = flight.Passengers.Average(guest => guest.Object.Position.Z);
        flight.PutPlayerAt(0, row);
        flight.Game.Run(seconds: 4);
        // While nobody has a wish, there are moments without any look and never two looks at once.
        Assert.Equal((0, 1), FewestAndMostLooks());

        // Half of the 24 guests get a wish and call for it; the others stay without one, so both
        // kinds compete for the player.
        foreach (var guest in flight.Passengers.Take(12))
        {
            Flight.Order(guest, OrderType.Meal);
            guest.Serve.RequestOrder(OrderType.Meal);
        }

        flight.Game.Run(seconds: 5);
        var (fewest, most) = FewestAndMostLooks();
        Assert.InRange(fewest, 2, 3);
        Assert.InRange(most, 3, 6); // The next two, whoever calls, and one who has no wish.

        (int, int) FewestAndMostLooks()
        {
            var looks = new List<int>();
            for (int moment = 0; moment < 200; moment++)
            {
                flight.Game.Run(seconds: 0.1f);
                looks.Add(flight.Passengers.Count(guest => guest.HeadAim.IsAiming));
            }

            return (looks.Min(), looks.Max());
        }
    }
}
