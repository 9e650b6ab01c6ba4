using Engine.Figures;
using Sunmerra.Cabin;

namespace Sunmerra.Passengers;

/// <summary>Lets a passenger with nothing else to do look up and smile when the player comes near.</summary>
public sealed class PassengerAttention : Component
{
    /// <summary>Metres, along the floor, within which the player is noticed.</summary>
    [Authored(Min = 0)] float distance = 2;

    /// <summary>How many of the player's comings are noticed.</summary>
    [Authored(Min = 0, Max = 1)] float share = 0.25f;

    /// <summary>Metres within which nobody else is smiling at the player already.</summary>
    [Authored(Min = 0)] float apart = 1.2f;

    /// <summary>The shortest and the longest look, in seconds.</summary>
    [Authored] Vector2 seconds = new(1.2f, 2.6f);

    bool wasNear;
    float attentiveUntil;

    /// <inheritdoc/>
    protected override void Step()
    {
        if (ObjectManager.InstanceIfExists?.FirstPersonController is not { } player) return;
        var isNear = Ground.Distance(player.Object.Position, Object.Position) < distance;
        if (isNear && !wasNear) Notice();
        wasNear = isNear;
    }

    void Notice()
    {
        var passenger = Object.Require<NpcPassenger>();
        if (passenger.Serve.IsConsuming || passenger.PoseOwner != PassengerPoseOwner.None || Chance.Value > share
            || HasAttentiveNeighbour())
            return;
        var length = Chance.Range(seconds.X, seconds.Y);
        attentiveUntil = Clock.Time + length;
        passenger.HeadAim.Glance(length);
        var figure = Object.Require<Figure>();
        // Whoever watches an emergency, or is cross with the player, keeps that face.
        if (IsAtEase(passenger) && figure.PassingExpression is null) figure.Show("delighted", length);
    }

    bool HasAttentiveNeighbour()
    {
        foreach (var other in NpcSpawner.Boarded)
        {
            if (other.Object.Get<PassengerAttention>() is { } attention && Clock.Time < attention.attentiveUntil
                && Ground.Distance(other.Object.Position, Object.Position) < apart) return true;
        }

        return false;
    }

    static bool IsAtEase(NpcPassenger passenger) => passenger is { IsInTask: false, IsSleeping: false }
        && !passenger.HasBehavior(NpcBehavior.Turbulence) && !passenger.HasBehavior(NpcBehavior.Nervous);
}
