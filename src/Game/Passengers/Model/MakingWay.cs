namespace Sunmerra.Passengers;

/// <summary>
/// Sits on the player's eyes. The aisle is too narrow for two, so she leans aside while somebody squeezes past, instead
/// of looking through them.
/// </summary>
public sealed class MakingWay : Component
{
    /// <summary>Metres between two heads as they pass.</summary>
    [Authored(Min = 0)] float clearance = 0.4f;

    /// <summary>Metres a second.</summary>
    [Authored(Min = 0)] float speed = 3.5f;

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
            var away = OutOfTheWay(guest, (head - guest.Position).Flat());
            if (away.LengthSquared() > most.LengthSquared()) most = away;
        }
        return most;
    }

    /// <summary>Across a guest's way: leaning straight back, she would be walked through in the end.</summary>
    Vector3 OutOfTheWay(SceneObject guest, Vector3 offset)
    {
        if (offset.Length() >= clearance) return Vector3.Zero;
        var (along, across) = (Vector3.Dot(offset, guest.Forward), Vector3.Dot(offset, guest.Right));
        float side = Vector3.Dot(offset + lean, guest.Right) < 0 ? -1 : 1;
        return guest.Right * (side * MathF.Sqrt(MathF.Max(0, clearance * clearance - along * along)) - across);
    }
}
