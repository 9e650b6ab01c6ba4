using Engine.Interface;
using Sunmerra.Core;

namespace Sunmerra.Passengers;

/// <summary>Lets an amount that a passenger has paid rise from this object, among a few sparks.</summary>
public sealed class DutyFreeCashPaymentVfxPlayer : Component
{
    /// <summary>The effect: particles, and a label in a group.</summary>
    [Authored] Template vfxPrefab = null!;

    /// <summary>Metres by which the amount rises.</summary>
    [Authored] float rise = 0.22f;

    /// <summary>Seconds that one effect lasts.</summary>
    [Authored(Min = 0.05f)] float lifetimeSeconds = 1.5f;

    /// <summary>Shows an amount of dollars, unless it is none.</summary>
    public void Play(float amount)
    {
        if (amount <= 0) return;
        var effect = vfxPrefab.Spawn(Object);
        var group = effect.GetInChildren<Group>()!;
        effect.GetInChildren<Label>()!.Text = $"+${Money.Exact(amount)}";
        new Sequence(effect)
            .Append(group.Object.TweenLocalMove(Vector3.UnitY * rise, lifetimeSeconds).Eased(Ease.Linear))
            .Join(group.TweenAlpha(0, lifetimeSeconds).Eased(Ease.InCubic))
            .OnComplete(effect.Destroy);
    }
}
