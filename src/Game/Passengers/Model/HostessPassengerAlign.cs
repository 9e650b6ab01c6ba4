using Sunmerra.Cabin;

namespace Sunmerra.Passengers;

/// <summary>Moves the player along the aisle until level with a passenger's seat, facing it.</summary>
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
        var body = player.Object;
        var targetZ = z ?? SeatZ(passenger);
        var toSeat = new Vector3(passenger.Object.Position.X - body.Position.X, 0, SeatZ(passenger) - targetZ);
        var facing = Rotations.Yaw(z is null ? FaceYaw(passenger) : toSeat.Yaw());
        var (startZ, start) = (0f, Quaternion.Identity);
        sequence.Call(() => (startZ, start) = (body.Position.Z, body.Rotation))
            .Append(Tween.Value(player, 0f, 1f, MathF.Max(duration, ShortestDuration), share =>
            {
                body.Position = body.Position with { Z = float.Lerp(startZ, targetZ, share) };
                body.Rotation = Quaternion.Slerp(start, facing, share);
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
