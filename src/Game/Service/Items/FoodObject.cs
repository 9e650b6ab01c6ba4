using Sunmerra.Core;
using Sunmerra.Passengers;

namespace Sunmerra.Service;

/// <summary>A meal on its tray.</summary>
public sealed class FoodObject : ServedItem, IPortioned
{
    /// <summary>The cover, which comes off when it is served.</summary>
    [Authored] SceneObject? boxCover;

    /// <summary>The part that the passenger takes into the hand.</summary>
    [Authored] SceneObject? grabbedPortion;

    public override OrderType Order => OrderType.Meal;

    public void SetActiveBoxCover(bool shown) => boxCover?.SetActive(shown);

    public void HideGrabbedPortion() => grabbedPortion?.SetActive(false);

    public override void ResetForPool()
    {
        base.ResetForPool();
        SetActiveBoxCover(true);
        grabbedPortion?.SetActive(true);
    }

    public override void Release()
    {
        SetActiveBoxCover(false);
        base.Release();
    }

    protected override void OnServed(NpcPassenger passenger) =>
        EventManager.Trigger(new EatPlateServed(passenger, Object));

    /// <summary>Keeps it level wherever the player looks, or the food would slide off.</summary>
    protected override void Step()
    {
        if (IsHeld && Object.Parent is { } hands)
            Object.Rotation = Rotations.Yaw(hands.Forward.Yaw()) * Rotations.Euler(HeldRotation);
    }
}
