namespace Sunmerra.Passengers;

/// <summary>
/// Sits on the player's eyes. The aisle is too narrow for two, so she leans aside while somebody squeezes past, instead
/// of looking through them.
/// </summary>
public sealed class MakingWay : Component
{
    /// <summary>Metres between two heads as they pass.</summary>
    [Authored(Min = 0)] float clearance = 0.42f;

    /// <summary>Metres a second.</summary>
    [Authored(Min = 0)] float speed = 2.5f;

    Vector3 lean;

    protected override void LateStep()
    {
        var head = Object.Parent!;
        var wanted = WantedAt(head.Position);
        if (wanted == lean) return;
        lean = Maths.MoveTowards(lean, wanted, speed * Clock.Delta);
        Object.Position = head.Position + lean;
    }

    Vector3 WantedAt(Vector3 head)
    {
        var most = Vector3.Zero;
        var boarded = NpcSpawner.Boarded;
        for (var i = 0; i < boarded.Count; i++)
        {
            if (boarded[i] is not { IsActive: true, IsSitting: false, Object: var guest }) continue;
            var offset = (head - guest.Position).Flat();
            var away = offset.FlatDirection() * MathF.Max(0, clearance - offset.Length());
            if (away.LengthSquared() > most.LengthSquared()) most = away;
        }
        return most;
    }
}
