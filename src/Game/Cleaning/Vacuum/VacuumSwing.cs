using Sunmerra.Cabin;

namespace Sunmerra.Cleaning;

/// <summary>
/// Leans the vacuum cleaner's stick back into the player's hand, and lets mouse and side keys steer its head from one
/// edge of the aisle to the other. The machine as a whole stays on the aisle's rail.
/// </summary>
public sealed class VacuumSwing : Component
{
    /// <summary>How quickly it follows the hand, per second.</summary>
    const float Nimbleness = 12;

    /// <summary>What leans.</summary>
    [Authored] SceneObject stick = null!;

    /// <summary>Where its handle is held while it leans.</summary>
    [Authored] HandGrip grip = null!;

    /// <summary>Metres that the head goes to either side.</summary>
    [Authored(Min = 0)] float reach = 0.14f;

    /// <summary>Metres for a degree of the mouse, and for a second of a side key.</summary>
    [Authored(Min = 0)] float perLook = 0.012f, perSecond = 1;

    /// <summary>Where the handle is held, from the middle of the aisle: to the right, up and ahead.</summary>
    [Authored] Vector3 hand = new(0.3f, 0.8f, -0.7f);

    float wanted, aside, lean;

    PushableObject Vacuum => field ??= Object.Parent!.Require<PushableObject>();

    protected override void Step()
    {
        bool isPushed = Vacuum.IsBeingPushed;
        if (!isPushed && lean == 0) return;

        if (lean == 0) PlayerHands.Instance.WorkWith(Vacuum.Object, grip, () => lean > 0);
        wanted = isPushed ? Math.Clamp(wanted + Steering(), -reach, reach) : 0;
        lean = Maths.MoveTowards(lean, isPushed ? 1 : 0, Clock.Delta * Nimbleness / 4);
        aside = lean == 0 ? 0 : Maths.Lerp(aside, wanted, Clock.Delta * Nimbleness);

        // This object is turned round, as the machine's front is its back.
        Object.LocalPosition = -Vector3.UnitX * aside;
        var toHand = Vector3.Lerp(Vector3.UnitY, hand - Vector3.UnitX * aside, lean);
        stick.LocalRotation = Rotations.Look(toHand, -Vector3.UnitZ) * Rotations.Euler(new(90, 0, 0));
    }

    float Steering() => ObjectManager.Instance.FirstPersonController is { IsInputAvailable: true, Inputs: var inputs }
        ? inputs.Look.X * perLook + inputs.Move.X * perSecond * Clock.Delta
        : 0;
}
