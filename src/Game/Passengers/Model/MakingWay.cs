using Engine.Figures;
using Sunmerra.Cabin;

namespace Sunmerra.Passengers;

/// <summary>
/// Sits on the player's eyes. The aisle is too narrow for two, so she leans aside while somebody squeezes past, instead
/// of looking through them. Behind a trolley she draws herself up, to see over one row into the next.
/// </summary>
public sealed class MakingWay : Component
{
    /// <summary>Metres off the middle at which a guest is met, so that one who comes head-on slips past.</summary>
    const float OffCentre = 0.02f;

    /// <summary>Metres between two heads as they pass.</summary>
    [Authored(Min = 0)] float clearance = 0.4f;

    /// <summary>Metres a second at which she straightens up.</summary>
    [Authored(Min = 0)] float speed = 2.5f;

    /// <summary>Metres by which she is taller behind a trolley, and metres a second at which she gets there.</summary>
    [Authored(Min = 0)] float drawnUp = 0.12f, drawingUp = 0.2f;

    Vector3 lean;
    float up;

    protected override void LateStep()
    {
        var head = Object.Parent!.Position;
        bool isPushing = Interactor.InstanceIfExists is { Pushing: not null };
        var (wanted, height) = (ClearOfGuests(head, Maths.MoveTowards(lean, Vector3.Zero, speed * Clock.Delta)),
            Maths.MoveTowards(up, isPushing ? drawnUp : 0, drawingUp * Clock.Delta));
        if (wanted == Vector3.Zero && lean == Vector3.Zero && height == 0 && up == 0) return;
        (lean, up) = (wanted, height);
        Object.Position = head + lean + Vector3.UnitY * up;
    }

    /// <summary>The eyes are pushed from where they are, and so slide round a guest and never through.</summary>
    Vector3 ClearOfGuests(Vector3 head, Vector3 leaning)
    {
        var boarded = NpcSpawner.Boarded;
        for (var i = 0; i < boarded.Count; i++)
        {
            if (boarded[i] is not { IsActive: true, IsSitting: false, Object: var guest }) continue;
            var theirs = guest.Require<Figure>().PlaceOf(Bone.Head);
            var offset = (head + leaning - theirs - guest.Right * OffCentre).Flat();
            leaning += offset.FlatDirection() * MathF.Max(0, clearance - offset.Length());
        }
        return leaning;
    }
}
