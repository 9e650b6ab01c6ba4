namespace Sunmerra.Passengers;

/// <summary>
/// Sits on the player's eyes. The aisle is too narrow for two, so she leans aside while somebody squeezes past, instead
/// of looking through them.
/// </summary>
public sealed class MakingWay : Component
{
    /// <summary>Metres between two heads as they pass.</summary>
    [Authored(Min = 0)] float clearance = 0.33f;

    /// <summary>Metres along the other's way: from the first she begins to lean, within the second she leans fully.</summary>
    [Authored] Vector2 approach = new(0.6f, 0.3f);

    /// <summary>Metres a second.</summary>
    [Authored(Min = 0)] float speed = 1.6f;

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
            var (along, aside) = (MathF.Abs(Vector3.Dot(offset, guest.Forward)), Vector3.Dot(offset, guest.Right));
            if (along >= approach.X || MathF.Abs(aside) >= clearance) continue;

            // Once leaning, she keeps to that side.
            float side = Vector3.Dot(offset + lean, guest.Right) < 0 ? -1 : 1;
            var away = guest.Right * (side * clearance - aside) * Maths.InverseLerp(approach.X, approach.Y, along);
            if (away.LengthSquared() > most.LengthSquared()) most = away;
        }
        return most;
    }
}
