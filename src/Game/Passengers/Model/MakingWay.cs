using Engine.Figures;

namespace Sunmerra.Passengers;

/// <summary>
/// Sits on the player's eyes. The aisle is too narrow for two, so she leans aside while somebody squeezes past, instead
/// of looking through them. Children pass below her eyes.
/// </summary>
public sealed class MakingWay : Component
{
    /// <summary>Metres off the middle at which a guest is met, so that one who comes head-on slips past.</summary>
    const float OffCentre = 0.02f;

    /// <summary>Metres between two heads as they pass.</summary>
    [Authored(Min = 0)] float clearance = 0.4f;

    /// <summary>Metres a second at which she straightens up.</summary>
    [Authored(Min = 0)] float speed = 2.5f;

    Vector3 lean;

    protected override void LateStep()
    {
        var head = Object.Parent!.Position;
        var wanted = ClearOfGuests(head, Maths.MoveTowards(lean, Vector3.Zero, speed * Clock.Delta));
        if (wanted == Vector3.Zero && lean == Vector3.Zero) return;
        lean = wanted;
        Object.Position = head + lean;
    }

    /// <summary>The eyes are pushed from where they are, and so slide round a guest and never through.</summary>
    Vector3 ClearOfGuests(Vector3 head, Vector3 leaning)
    {
        foreach (var guest in NpcSpawner.Boarded)
        {
            if (guest is not { IsActive: true, IsSitting: false, IsChild: false }) continue;
            var theirs = guest.Object.Require<Figure>().PlaceOf(Bone.Head);
            var offset = (head + leaning - theirs - guest.Object.Right * OffCentre).Flat();
            leaning += offset.FlatDirection() * MathF.Max(0, clearance - offset.Length());
        }
        return leaning;
    }
}
