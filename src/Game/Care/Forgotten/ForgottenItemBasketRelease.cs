using Engine.Picture;
using Sunmerra.Cabin;

namespace Sunmerra.Care;

/// <summary>The basket's place. While it is armed it shows, and takes the basket as soon as that comes near.</summary>
public sealed class ForgottenItemBasketRelease : ReleaseAreaGrid
{
    /// <summary>The pad's own look, without the basket that will stand on it.</summary>
    List<MeshRenderer> look = [];

    /// <summary>Shows the pad and lets it be aimed at, or neither.</summary>
    public void SetPadArmed(bool isArmed)
    {
        look.ForEach(part => part.Enabled = isArmed);
        SetShapeEnabled(isArmed);
        if (!isArmed) DisableIndicator();
    }

    public override void Initialize()
    {
        base.Initialize();
        AutoRelease = true;
        ClearOccupancyForReuse();
        EnsureAllowedHoldableType(nameof(ForgottenItemBasketHoldable));
        SetPadArmed(true);
    }

    public override void Deactivate()
    {
        base.Deactivate();
        AutoRelease = false;
        SetPadArmed(false);
    }

    // There is only the one, so it has nobody to take turns with.
    public override bool TrySkipTurn() => false;

    public override string GetInteractionText() => Cabin.InteractionText.Get(EInteractionText.PutDown);

    protected override void OnCreate()
    {
        base.OnCreate();
        look = Object.AllInChildren<MeshRenderer>(includeInactive: true);
        SetPadArmed(false);
    }
}
