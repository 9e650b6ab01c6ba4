using System.Globalization;
using Engine.Interface;
using Engine.Picture;
using Sunmerra.Core;

namespace Sunmerra.Passengers;

/// <summary>Lets an amount that a passenger has paid rise from this object, among a few sparks.</summary>
public sealed class DutyFreeCashPaymentVfxPlayer : Component
{
    /// <summary>The effect: particles, and a label in a group.</summary>
    [Authored] Template vfxPrefab = null!;

    /// <summary>Where it is shown, if not at this object.</summary>
    [Authored] SceneObject? spawnAnchor;

    /// <summary>How many effects are made ahead.</summary>
    [Authored(Min = 0)] int prewarmCount = 1;

    /// <summary>Its place and its degrees, from the anchor.</summary>
    [Authored] Vector3 localPositionOffset, localEulerOffset;

    /// <summary>Its size.</summary>
    [Authored] Vector3 localScale = Vector3.One;

    /// <summary>How the dollars are written.</summary>
    [Authored] string amountTextFormat = "+${0:0.##}";

    /// <summary>Metres above the effect at which the amount begins and ends.</summary>
    [Authored] float amountTextStartLocalY, amountTextEndLocalY = 2;

    /// <summary>Seconds that one effect lasts.</summary>
    [Authored(Min = 0.05f)] float fallbackLifetimeSeconds = 1.5f;

    /// <summary>Shows an amount of dollars, unless it is none; at another anchor if one is given.</summary>
    public void Play(float amount, SceneObject? anchor = null)
    {
        if (amount <= 0) return;
        var (pools, at) = (PoolManager.Instance, anchor ?? spawnAnchor ?? Object);
        var sparks = pools.Get<Particles>(vfxPrefab);
        var effect = sparks.Object;
        effect.SetPose(at.ToWorld(localPositionOffset), at.Rotation * Rotations.Euler(localEulerOffset));
        effect.LocalScale = localScale;
        sparks.Clear();
        sparks.Play();

        var text = effect.GetInChildren<Group>()!;
        effect.GetInChildren<Label>()!.Text = string.Format(CultureInfo.InvariantCulture, amountTextFormat, amount);
        (text.Alpha, text.Object.LocalPosition) = (1, Vector3.UnitY * amountTextStartLocalY);
        new Sequence(effect)
            .Append(text.Object.TweenLocalMove(Vector3.UnitY * amountTextEndLocalY, fallbackLifetimeSeconds)
                .Eased(Ease.Linear))
            .Join(text.TweenAlpha(0, fallbackLifetimeSeconds).Eased(Ease.InCubic))
            .OnComplete(() => pools.Release(sparks));
    }

    protected override void OnStart() => PoolManager.Instance.Prewarm<Particles>(vfxPrefab, prewarmCount);
}
