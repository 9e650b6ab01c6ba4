using Engine.Figures;
using Sunmerra.Core;

namespace Sunmerra.Passengers;

/// <summary>
/// Lets neighbours chat, also over a drink: they turn to each other, or to the book that one of them has, and while one
/// talks the other listens and laughs. Whatever else one of them is wanted for ends it.
/// </summary>
public sealed class PassengerChat : Component
{
    const string Talking = "friendly", Listening = "content", Laughing = "delighted";

    /// <summary>The share of what is said that is laughed at.</summary>
    const float Funny = 0.45f;

    static readonly StateId Gesture = "Chat", Laugh = "Laugh";

    /// <summary>The shortest and the longest chat, in seconds.</summary>
    [Authored] Vector2 seconds = new(12, 30);

    /// <summary>The same for the time until the next.</summary>
    [Authored] Vector2 pause = new(3, 12);

    /// <summary>The same for what one of them says in one go.</summary>
    [Authored] Vector2 speech = new(1.8f, 4);

    [Child(".")] NpcPassenger passenger = null!;
    [Child(".")] Figure figure = null!;
    [Child(".")] PassengerPastime pastime = null!;
    [Child(".")] PassengerAttention attention = null!;
    [Child("head/Face")] SceneObject face = null!;

    PassengerChat? partner;
    float nextChat, endsAt, speaksUntil;

    /// <summary>Whether the passenger is chatting.</summary>
    public bool IsChatting => partner is not null;

    Random Whim => attention.Whim;

    bool IsFree => passenger is { IsSitting: true, IsInTask: false, IsOfferBubbleActive: false }
        && !passenger.HeadAim.HasReason && attention is { IsCalm: true, IsAbsent: false };

    /// <summary>
    /// Whether they can talk with their hands: these hold nothing, and both belts are closed. Moving hands would
    /// hide an open one from the crew.
    /// </summary>
    bool HasFreeHands => pastime.InHands is null && !passenger.Serve.IsConsuming
        && figure.WearsBelt && partner!.figure.WearsBelt;

    protected override void OnEnable() => nextChat = Clock.Time + Whim.Between(pause);

    protected override void OnDisable() => End();

    protected override void Step()
    {
        if (partner is not null)
        {
            if (Clock.Time >= endsAt || !IsFree) End();
            else if (speaksUntil > 0 && Clock.Time >= speaksUntil) partner.Speak();
        }
        else if (Clock.Time >= nextChat)
        {
            nextChat = Clock.Time + Whim.Between(pause);
            if (IsFree && FreeNeighbour() is { } neighbour) Begin(neighbour);
        }
    }

    void Begin(PassengerChat neighbour)
    {
        var end = Clock.Time + Whim.Between(seconds);
        TurnTo(neighbour, end);
        neighbour.TurnTo(this, end);
        Speak();
    }

    void TurnTo(PassengerChat other, float end)
    {
        (partner, endsAt, speaksUntil) = (other, end, 0);
        passenger.HeadAim.Company = other.pastime.InHands ?? other.face;
    }

    /// <summary>Takes the word.</summary>
    void Speak()
    {
        var length = Whim.Between(speech);
        speaksUntil = Clock.Time + length;
        figure.Speak(length);
        figure.Show(Talking, length);
        if (HasFreeHands) passenger.Anim.PlayUpper(Gesture);
        partner!.speaksUntil = 0;
        partner.Listen(length);
    }

    void Listen(float length)
    {
        bool isFunny = Whim.NextSingle() < Funny;
        figure.Show(isFunny ? Laughing : Listening, length);
        if (isFunny && HasFreeHands) passenger.Anim.PlayUpper(Laugh);
    }

    void End()
    {
        if (partner is null) return;
        var other = partner;
        (partner, passenger.HeadAim.Company, nextChat) = (null, null, Clock.Time + Whim.Between(pause));

        // Nobody falls asleep, or is afraid, in the middle of a word or a laugh. A cry is no part of the chat.
        if (figure.SpeaksUntil == speaksUntil) figure.Speak(0);
        if (figure.PassingExpression is Talking or Listening or Laughing) figure.Show(Talking, 0);
        other.End();
    }

    PassengerChat? FreeNeighbour()
    {
        if (passenger.SeatPoint is not { Position: var own }) return null;
        foreach (var guest in NpcSpawner.Boarded)
        {
            // Whoever is still sitting down is as close to those ahead.
            if (guest == passenger || guest.SeatPoint is not { Position: var theirs }) continue;
            if (Ground.Distance(own, theirs) > SeatRows.SeatsApart) continue;
            if (guest.Object.Get<PassengerChat>() is { IsChatting: false, IsFree: true } neighbour) return neighbour;
        }

        return null;
    }
}
