using Sunmerra.Cabin;

namespace Sunmerra.Care;

/// <summary>The basket's place. While it is armed it shows, and takes the basket as soon as that comes near.</summary>
public sealed class ForgottenItemBasketRelease : ReleaseAreaGrid
{
    public override void Initialize()
    {
        base.Initialize();
        AutoRelease = true;
        ClearOccupancyForReuse();
        EnsureAllowedHoldableType(nameof(ForgottenItemBasketHoldable));
    }

    public override void Deactivate()
    {
        base.Deactivate();
        AutoRelease = false;
        SetShapeEnabled(false);
    }

    // There is only the one, so it has nobody to take turns with.
    public override bool TrySkipTurn() => false;

    public override string GetInteractionText() => Cabin.InteractionText.Get(EInteractionText.PutDown);
}
