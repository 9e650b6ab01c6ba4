using Sunmerra.Cabin;

namespace Sunmerra.Passengers;

/// <summary>Moves the player into and along the aisle until level with a passenger's seat, facing it.</summary>
public static class HostessPassengerAlign
{
    /// <summary>Seconds that an alignment usually takes.</summary>
    public const float DefaultDuration = 0.25f;

    /// <summary>Degrees below the horizon at which the player usually looks at the seat.</summary>
    public const float DefaultPitch = 30;

    const float ShortestDuration = 0.01f;

    /// <summary>Metres ahead of a seat. Level with it, the neighbours' heads would hide its passenger.</summary>
    const float AtTheKnees = 0.55f;

    /// <summary>Starts an alignment; one that still runs stops where it is.</summary>
    public static Sequence Play(
        FirstPersonController player, NpcPassenger passenger, float duration = DefaultDuration, float? z = null)
    {
        Kill();
        var sequence = new Sequence(player);
        AppendMove(sequence, player, passenger, duration, z);
        return World.Local<Alignment>().Running = sequence;
    }

    /// <summary>Steps beside a passenger and looks down at them. The player can do nothing else meanwhile.</summary>
    public static void AlignBesidePassenger(NpcPassenger passenger)
    {
        if (ObjectManager.Instance.FirstPersonController is not { } player) return;
        var stepping = new Scope();
        StayBeside(player, passenger, stepping, z: SeatZ(passenger) + AtTheKnees)
            .OnComplete(stepping.Dispose)
            .OnKilled(stepping.Dispose);
    }

    /// <summary>The same, but the player stays there, looking down, until the scope ends.</summary>
    public static Sequence StayBeside(
        FirstPersonController player, NpcPassenger passenger, Scope scope, float? z = null)
    {
        var attendant = player.Object.Get<IAttendantTools>();
        float seconds = attendant?.ScanAlignDuration ?? DefaultDuration;
        var (step, alignment) = (Play(player, passenger, seconds, z), World.Local<Alignment>());
        InputLocks.Hold(scope, Controls.Body);
        player.BeginForcedCameraPitch(attendant?.ScanCameraPitch ?? DefaultPitch, seconds);
        alignment.Stays++;
        scope.Add(() =>
        {
            if (--alignment.Stays == 0) player.EndForcedCameraPitch();
        });
        return step;
    }

    /// <summary>Adds an alignment to the caller's own sequence.</summary>
    public static void AppendMove(
        Sequence sequence, FirstPersonController player, NpcPassenger passenger, float duration, float? z = null)
    {
        var (body, seat) = (player.Object, passenger.Object.Position);
        var targetZ = z ?? SeatZ(passenger);

        // From the entry or a galley, the straight way would lead through the divider and into the seats.
        bool isInAisle = MovementRestrictionZone.At(body.Position) is not null;
        var targetX = isInAisle ? body.Position.X : CabinAisle.NearestRailX(seat);
        var facing = Rotations.Yaw(
            z is null ? FaceYaw(passenger) : new Vector3(seat.X - targetX, 0, SeatZ(passenger) - targetZ).Yaw());
        var (start, startFacing) = (Vector3.Zero, Quaternion.Identity);
        sequence.Call(() => (start, startFacing) = (body.Position, body.Rotation))
            .Append(Tween.Value(player, 0f, 1f, MathF.Max(duration, ShortestDuration), share =>
            {
                float x = float.Lerp(start.X, targetX, MathF.Min(1, share * 2));
                body.Position = body.Position with { X = x, Z = float.Lerp(start.Z, targetZ, share) };
                body.Rotation = Quaternion.Slerp(startFacing, facing, share);
            }).Eased(Ease.InOutSine));
    }

    /// <summary>Stops the running alignment where it is.</summary>
    public static void Kill() => World.Local<Alignment>().Running?.Kill();

    /// <summary>Degrees at which the player looks at the passenger from the aisle.</summary>
    public static float FaceYaw(NpcPassenger passenger) => passenger.IsLeftSideOfAisle ? 270 : 90;

    /// <summary>Where along the cabin the passenger sits.</summary>
    public static float SeatZ(NpcPassenger passenger) =>
        (passenger.PaymentSeatTransform ?? passenger.Object).Position.Z;

    sealed class Alignment
    {
        public Sequence? Running { get; set; }

        /// <summary>How many callers keep the player looking down.</summary>
        public int Stays { get; set; }
    }
}
