/*
 * Checks when seated neighbours chat and when they must not, reading PassengerChat together with
 * the HeadAim and Figure of the same passenger. A chatting passenger's HeadAim.Company is what
 * they look at, and the helpers at the end use it to find the partner and to measure whether the
 * head has turned.
 */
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
        flight.Game.RunUntil(() =>
        {
            // Both heads must be turned before the chat is interrupted. Until such a pair exists
            // the result is an empty array and the wait goes on.
            pair = [.. chats.Where(chat => chat.IsChatting).Select(chat => new[] { chat, PartnerOf(chat) })
                .FirstOrDefault(pair => pair.All(HasTurned)) ?? []];
            return pair.Length > 0;
        }, seconds: 60);

        var guest = pair[0].Object.Require<NpcPassenger>();
        // Presenting an order to one of them has to end the chat for both within two steps.
        guest.HeadAim.BeginOrderPresentation();
        flight.Game.Step(2);
        Assert.All(pair, chat => Assert.False(chat.IsChatting));
        Assert.Null(guest.HeadAim.Company);
        var figures = pair.Select(chat => chat.Object.Require<Figure>()).ToList();
        Assert.All(figures, figure => Assert.Null(figure.PassingExpression));
        // SpeaksUntil must not lie in the future, or the mouth would go on after the chat.
        Assert.All(figures, figure => Assert.InRange(figure.SpeaksUntil, 0, Clock.Time));
    }

    [Fact]
    public void WhoeverIsSittingDownDoesNotChatWithThoseAhead()
    {
        using var flight = Flight.Seated(30);
        // Pairs everybody with everybody and takes two whose seats lie 0.8 metres apart, one
        // straight ahead of the other. Nobody is paired with themselves, as that distance of 0 is
        // 0.8 off.
        var (behind, ahead) = flight.Passengers
            .SelectMany(_ => flight.Passengers, (behind, ahead) => (behind, ahead))
            .First(pair => Vector3.Distance(SeatOf(pair.ahead) - SeatOf(pair.behind), new(0, 0, 0.8f)) < 0.1f);
        // Someone sitting down is further forward than their seat. This leaves 0.55 metres to the
        // seat ahead, which must not be taken for sitting side by side.
        behind.Object.Position += new Vector3(0, 0, 0.25f);
        foreach (var guest in flight.Passengers.Except([behind, ahead]))
            guest.SetInTask(true); // So nobody else has time for them.

        flight.Game.Step(2);
        // Checks before each of 1800 steps, since a chat might start and end between rarer looks.
        for (var frame = 0; frame < 1800; frame++, flight.Game.Step())
            Assert.False(ahead.Object.Require<PassengerChat>().IsChatting);

        static Vector3 SeatOf(NpcPassenger guest) => guest.SeatPoint!.Position;
    }

    /// <summary>Whether the head is turned to the partner's face, or to the book that one of them has.</summary>
    static bool HasTurned(PassengerChat chat)
    {
        var head = chat.Object.Require<Figure>().Socket(Bone.Head);
        return Maths.Angle(head.Forward, CompanyOf(chat).Position - head.Position) < 40;
    }

    /// <summary>
    /// Company is an object somewhere below a passenger, so the search goes up through its parents
    /// to the chat it belongs to.
    /// </summary>
    static PassengerChat PartnerOf(PassengerChat chat) => CompanyOf(chat).GetInParents<PassengerChat>()!;

    /// <summary>
    /// Company is null outside a chat, so this and the two helpers above may only be used while the
    /// passenger is chatting.
    /// </summary>
    static SceneObject CompanyOf(PassengerChat chat) => chat.Object.Require<NpcPassenger>().HeadAim.Company!;
}
