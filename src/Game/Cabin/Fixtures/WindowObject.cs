using Engine.Interface;
using Sunmerra.Core;

namespace Sunmerra.Cabin;

/// <summary>A window shade that a task pulls down and the player pushes up again.</summary>
public sealed class WindowObject : Fixture
{
    /// <summary>Metres between the open and the closed shade.</summary>
    [Authored] float openOffset = 0.425f;

    Vector3 openPlace;

    /// <summary>Whether the shade is up.</summary>
    public bool IsOpen { get; private set; } = true;

    protected override bool GlowsWhileWaiting => true;

    protected override ESoundType DefaultPrimarySound => ESoundType.WindowOpen;

    /// <summary>Drops the shade and offers it to the player.</summary>
    public void Activate()
    {
        Tween.KillAll(Object);
        Object.LocalPosition = openPlace - Vector3.UnitY * openOffset;
        IsOpen = false;
        Offer();
    }

    public override Sprite? GetInteractionHoldIconOverride() => IconLibrarySo.Get(GameIconId.Window, IconVariant.White);

    public override void Interact()
    {
        if (!IsInteractionAvailable) return;
        Object.TweenLocalMove(openPlace, 0.25f).Eased(Ease.OutCirc);
        IsOpen = true;
        base.Interact();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        IsInteractionAvailable = false;
        InteractionText = EInteractionText.Open;
        openPlace = Object.LocalPosition;
    }
}
