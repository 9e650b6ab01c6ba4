using Engine.Picture;
using Sunmerra.Cabin;

namespace Sunmerra.Passengers;

/// <summary>
/// Lets a passenger who has ordered something hold out a hand for it, beaming, once the player brings that very thing.
/// </summary>
public sealed class ReachingOut : Component
{
    /// <summary>Degrees from straight ahead beyond which somebody seated cannot turn to the player.</summary>
    const float BehindTheSeat = 95;

    /// <summary>Degrees beyond which the player stands beside the row, and a little less once they do.</summary>
    const float BesideTheRow = 52, StillBeside = 45;

    /// <summary>Metres from the aisle's middle that only the seats next to it are within.</summary>
    const float NextToAisle = 0.8f;

    /// <summary>Metres within which it is enough that the player is turned this way.</summary>
    [Authored(Min = 0)] float distance = 2.5f;

    /// <summary>Degrees between the player's line of sight and whoever feels meant.</summary>
    [Authored(Min = 0, Max = 180)] float angle = 25;

    /// <summary>Seconds for which the hand stays out after the player has turned away.</summary>
    [Authored(Min = 0)] float patience = 0.4f;

    [Child(".")] NpcPassenger passenger = null!;

    float until;
    bool isBeside;

    /// <summary>Whether the hand is out.</summary>
    public bool IsOut { get; private set; }

    /// <summary>Whoever is served, falls asleep or is hurt does something else at once.</summary>
    bool IsAsking => passenger.HeadAim.IsOrderActive && passenger.Anim.IsBoundFor(PassengerStates.Order);

    /// <inheritdoc/>
    protected override void OnDisable() => Lower();

    /// <inheritdoc/>
    protected override void Step()
    {
        if (!IsAsking || Interactor.InstanceIfExists is not { IsHolding: true } hands || !Brings(hands)
            || Camera.Main is not { Object: var eyes })
        {
            Lower();
            return;
        }

        var way = (eyes.Position - Object.Position).Flat();
        float aside = Maths.Angle(Object.Forward, way);
        bool isMeant = hands.Current == passenger.Interactable
            || (way.Length() < distance && Maths.Angle(eyes.Forward.Flat(), -way) < angle);
        if (isMeant && aside < BehindTheSeat) until = Clock.Time + patience;
        if (Clock.Time < until) HoldOut(aside);
        else Lower();
    }

    bool Brings(Interactor hands) => passenger.Interactable.GetServingArea() is { } area && hands.CanReleaseInto(area);

    void HoldOut(float aside)
    {
        bool wasBeside = isBeside;
        isBeside = aside > (wasBeside ? StillBeside : BesideTheRow);
        if (IsOut && isBeside == wasBeside) return;
        IsOut = true;
        bool isNextToAisle = MathF.Abs(passenger.ServingAisleX - Object.Position.X) < NextToAisle;
        passenger.Anim.PlayReach(isNextToAisle, isBeside);
    }

    void Lower()
    {
        if (!IsOut) return;
        (IsOut, until) = (false, 0);
        passenger.Anim.StopReaching();
    }
}
