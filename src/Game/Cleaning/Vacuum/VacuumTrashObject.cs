using Sunmerra.Cabin;
using Sunmerra.Core;

namespace Sunmerra.Cleaning;

public enum VacuumObjectTypes
{
    Cup,
    Paper,
    LemonCan,
    OrangeCan,
    Nuts,
}

/// <summary>A loose piece on the floor, which flies into a vacuum cleaner that comes near.</summary>
public sealed class VacuumTrashObject : Component, ITriggerable
{
    const float AbsorbDuration = 0.5f, AbsorbSpinDuration = 0.3f;

    /// <summary>What the drum shows for it.</summary>
    [Authored] VacuumObjectTypes vacuumObjectType;

    bool isConsumed;

    public void OnTriggeredEnter(object? sender)
    {
        if (isConsumed || sender is not VacuumEffects absorber) return;
        isConsumed = true;
        ESoundType.CollectTrash.Play();

        // It travels with the machine, which would otherwise be a metre further on when the piece arrives.
        Object.SetParent(absorber.VacuumTarget, keepWorldPose: true);
        Object.TweenScale(0, AbsorbDuration).Eased(Ease.InQuad);
        Object.TweenRotation(Quaternion.Identity, AbsorbSpinDuration).Eased(Ease.InQuad);
        Object.TweenLocalMove(Vector3.Zero, AbsorbDuration).Eased(Ease.InQuad).OnComplete(() =>
        {
            absorber.ActivateTrashObject(vacuumObjectType);
            Object.Destroy();
        });
    }

    public void OnTriggeredExit() { }

    public void OnTriggered() { }
}
