using Engine.Figures;
using Engine.Interface;
using Sunmerra.Core;

namespace Sunmerra.Cabin;

/// <summary>The belt of a seat. Passengers fasten it themselves, unless a task leaves that to the player.</summary>
public sealed class SeatBeltBehavior : Fixture
{
    const float Open = 100;

    /// <summary>The two loose ends. Fastened, the belt is drawn as a part of whoever wears it.</summary>
    [Authored] SceneObject beltMesh = null!;

    /// <summary>The same ends over the thighs of somebody who has left them open.</summary>
    [Authored] SceneObject looseMesh = null!;

    /// <summary>Remembered, because a passenger gives the seat up before the belt has fallen open.</summary>
    Figure? wearer;

    /// <summary>0 when fastened, 100 when open.</summary>
    public float Weight { get; private set; } = Open;

    /// <summary>Whether its ends lie over the thighs of somebody who has left them open.</summary>
    public bool IsNeglected => looseMesh.IsActive;

    protected override ESoundType DefaultPrimarySound => ESoundType.SeatbeltOn;

    Figure? Sitter => Object.GetInParents<SeatController>()?.Sitter;

    /// <summary>Opens the belt at once and offers it to the player.</summary>
    public void Activate()
    {
        Tween.KillAll(this);
        Marker.Whose = Sitter; // At the lap it would seem to mean a neighbour.
        Offer();
        Show(Open);
    }

    /// <summary>Closes it, as its passenger does.</summary>
    public void AutoFasten() => TweenBlendShape(0);

    /// <summary>Opens it, as its passenger does.</summary>
    public void AutoUnfasten() => TweenBlendShape(Open);

    public override Sprite? GetInteractionHoldIconOverride() =>
        IconLibrarySo.Get(GameIconId.SeatBelt, IconVariant.White);

    public override void Interact()
    {
        if (!IsInteractionAvailable) return;
        AutoFasten();
        base.Interact();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        IsInteractionAvailable = false;
    }

    void TweenBlendShape(float targetWeight)
    {
        Tween.KillAll(this);
        Tween.Value(this, Weight, targetWeight, 0.2f, Show).Eased(Ease.OutCubic);
    }

    void Show(float weight)
    {
        Weight = weight;
        bool isFastened = weight < Open / 2;
        if (isFastened) wearer = Sitter;
        wearer.IfAlive()?.WearsBelt = isFastened;
        if (!isFastened) wearer = null;
        bool isNeglected = !isFastened && IsInteractionAvailable;
        if (isNeglected && Sitter is { } sitter)
            (looseMesh.Position, looseMesh.LocalScale) = (sitter.Lap, new Vector3(sitter.Size));
        looseMesh.SetActive(isNeglected);
        beltMesh.SetActive(!isFastened && !isNeglected);
    }
}
