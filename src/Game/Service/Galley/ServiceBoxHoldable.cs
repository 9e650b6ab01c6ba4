using Sunmerra.Cabin;

namespace Sunmerra.Service;

/// <summary>The form in which a whole box is carried. It is off until something enables it.</summary>
public abstract class ServiceBoxHoldable(float settledYaw) : HoldableObject
{
    /// <summary>How often it is put down before the box hands out items again.</summary>
    [Authored(Min = 1)] int holdCount = 2;

    /// <summary>The lid, which comes off then.</summary>
    [Authored] SceneObject? boxCover;

    public override void Release()
    {
        base.Release();
        Object.LocalScale = Vector3.One;
        if (--holdCount > 0) return;

        Object.LocalEuler = new(0, settledYaw, 0);
        boxCover?.SetActive(false);
        Object.Require<ServiceBox>().Enabled = true;
        Enabled = false;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        Enabled = false;
    }
}

/// <summary>The box of meals, carried. It takes both hands.</summary>
public sealed class FoodBoxHoldableObject() : ServiceBoxHoldable(settledYaw: 1)
{
    public override void Hold()
    {
        if (!Interactor.Instance.IsHolding) base.Hold();
    }
}

/// <summary>The box of napkins, carried.</summary>
public sealed class NapkinBoxHoldable() : ServiceBoxHoldable(settledYaw: 0);

/// <summary>The box of water, carried.</summary>
public sealed class WaterBoxHoldable() : ServiceBoxHoldable(settledYaw: -90);
