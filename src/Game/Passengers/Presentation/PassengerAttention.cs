using Engine.Figures;
using Sunmerra.Cabin;

namespace Sunmerra.Passengers;

/// <summary>
/// Lets passengers look up when the player is near: again and again and in turns, between two bites or pages too. One
/// look in four is a broad smile.
/// </summary>
public sealed class PassengerAttention : Component
{
    const string Friendly = "friendly", Expectant = "hopeful", Smiling = "delighted", Pleased = "content";

    /// <summary>How far the head of whoever sits beside the player stays turned between two looks.</summary>
    const float HalfWay = 0.55f;

    /// <summary>Habits that would keep the head from turning: with a hand at the face, or at the window.</summary>
    static readonly StateId[] Absent = ["Think", "Yawn", "LookOut"];

    static readonly StateId Upright = PassengerStates.IdleTransition(0);

    /// <summary>Metres, along the floor, within which the player is noticed.</summary>
    [Authored(Min = 0)] float distance = 2;

    /// <summary>Metres within which it would be odd not to look up.</summary>
    [Authored(Min = 0)] float beside = 1.4f;

    /// <summary>How many of the player's comings, and of the later looks, are smiled at.</summary>
    [Authored(Min = 0, Max = 1)] float share = 0.25f;

    /// <summary>Metres within which nobody else is smiling at the player already.</summary>
    [Authored(Min = 0)] float apart = 1.2f;

    /// <summary>The shortest and the longest look, in seconds.</summary>
    [Authored] Vector2 seconds = new(3.5f, 7);

    /// <summary>The same for the time between two looks.</summary>
    [Authored] Vector2 pause = new(0.7f, 1.9f);

    NpcPassenger passenger = null!;
    Figure figure = null!;
    bool isNear;
    float smilesUntil, looksUntil, nextLook;

    /// <summary>Whether nothing troubles the passenger, who may be eating, or asking for something.</summary>
    public bool IsCalm => IsFree && !passenger.IsSleeping
        && !passenger.HasBehavior(NpcBehavior.Turbulence) && !passenger.HasBehavior(NpcBehavior.Nervous)
        && figure.PassingExpression is null or Friendly or Expectant or Smiling or Pleased;

    /// <summary>The passenger's own chance, kept apart from the one that the rules draw on.</summary>
    internal Random Whim { get; } = new(Chance.Range(0, int.MaxValue));

    /// <summary>Whoever is going to make a call later on is free until then.</summary>
    bool IsFree => passenger.PoseOwner == PassengerPoseOwner.None
        || passenger is { PoseOwner: PassengerPoseOwner.Phone, Phone.IsOnPhoneTask: false };

    bool HasTrouble => !IsFree || passenger.HasBehavior(NpcBehavior.Turbulence);

    /// <summary>Whoever watches an emergency, or is cross with the player, keeps that face.</summary>
    bool IsAtEase => IsCalm && !passenger.IsInTask && figure.PassingExpression is null or Friendly or Expectant;

    /// <summary>Looks up at once, with a friendly face, at what the player does.</summary>
    public void LookOn()
    {
        if (passenger.HeadAim.IsAiming) return;
        var length = Look();
        if (IsAtEase) figure.Show(Friendly, length);
    }

    /// <inheritdoc/>
    protected override void OnCreate()
    {
        (passenger, figure) = (Object.Require<NpcPassenger>(), Object.Require<Figure>());
        string[] manners = [.. Object.Require<Animator>().Table.Clips.Manners.Keys];
        figure.Manner = manners[Whim.Next(manners.Length)];
    }

    /// <inheritdoc/>
    protected override void Step()
    {
        if (Clock.Time < looksUntil && HasTrouble) StopSmiling();
        if (ObjectManager.InstanceIfExists?.FirstPersonController is not { } player) return;
        bool wasNear = isNear;
        var metres = Ground.Distance(player.Object.Position, Object.Position);
        isNear = metres < distance;
        passenger.HeadAim.Heed = metres < beside && IsFree ? HalfWay : 0;
        if (!isNear) return;
        if (IsFree) WakeUp();
        if (!wasNear)
        {
            nextLook = Clock.Time + Between(new(0, pause.X));
            if (Whim.NextSingle() < share && !passenger.Serve.IsConsuming && IsFree && !HasSmilingNeighbour())
                Smile(Look() / 2);
        }

        if (Clock.Time >= nextLook) LookUp(isBeside: metres < beside);
    }

    void Smile(float length)
    {
        smilesUntil = Clock.Time + length;
        if (IsAtEase) figure.Show(Smiling, length);
    }

    /// <summary>Nobody is sick or afraid with the smile of a moment ago.</summary>
    void StopSmiling()
    {
        smilesUntil = looksUntil = 0;
        if (figure.PassingExpression is Friendly or Expectant or Smiling) figure.Show(Friendly, 0);
    }

    void LookUp(bool isBeside)
    {
        // Somebody must be minding their own business, or it would be a stare.
        var isBusy = !IsFree || passenger.HeadAim is { IsAiming: true } or { Company: not null };
        if (isBusy || (!isBeside && AllOthersLook()))
        {
            nextLook = Clock.Time + pause.X;
            return;
        }

        var length = Look();
        if (!IsAtEase) return;
        var mood = Whim.NextSingle();
        if (mood < share && !HasSmilingNeighbour()) Smile(length);
        else figure.Show(mood < 2 * share ? Expectant : Friendly, length);
    }

    float Look()
    {
        var length = Between(seconds);
        looksUntil = Clock.Time + length;
        nextLook = looksUntil + Between(pause);
        passenger.HeadAim.Glance(length);
        WakeUp();
        return length;
    }

    void WakeUp()
    {
        foreach (var habit in Absent)
            if (passenger.Anim.IsBoundFor(habit)) passenger.Anim.Play(Upright);
    }

    float Between(Vector2 range) => float.Lerp(range.X, range.Y, Whim.NextSingle());

    bool AllOthersLook()
    {
        var others = 0;
        foreach (var other in NpcSpawner.Boarded)
        {
            if (other == passenger || other.Object.Get<PassengerAttention>() is not { isNear: true } attention) continue;
            if (Clock.Time >= attention.looksUntil) return false;
            others++;
        }

        return others > 1;
    }

    bool HasSmilingNeighbour()
    {
        foreach (var other in NpcSpawner.Boarded)
        {
            if (other.Object.Get<PassengerAttention>() is { } attention && Clock.Time < attention.smilesUntil
                && Ground.Distance(other.Object.Position, Object.Position) < apart) return true;
        }

        return false;
    }
}
