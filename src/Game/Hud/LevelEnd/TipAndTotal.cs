using Engine.Interface;
using Engine.Picture;
using Sunmerra.Books;
using Sunmerra.Core;
using Sunmerra.Emergencies;

namespace Sunmerra.Hud;

/// <summary>The tip's row and the total under it. They count in three stages: multiplier, subtotal, bonus.</summary>
public sealed class TipAndTotal : LevelEndPart
{
    /// <summary>The bar whose marker repeats the multiplier.</summary>
    [Authored] ScoreBar scoreBar = null!;

    /// <summary>What shakes when the tip is announced.</summary>
    [Authored] SceneObject shakeRoot = null!;

    /// <summary>Seconds of that shake.</summary>
    [Authored(Min = 0)] float shakeDuration = 0.12f;

    /// <summary>Its strength, in units.</summary>
    [Authored(Min = 0)] float shakeStrength = 24;

    /// <summary>Its swings a second.</summary>
    [Authored(Min = 1)] float shakeVibrato = 20;

    /// <summary>The colour that the total takes on as the bonus is added.</summary>
    [Authored] Color finalValueTargetColor = Color.White;

    [Child] Group tip = null!;
    [Child] Label tipMultiplier = null!;
    [Child] Label tipBonus = null!;
    [Child] SceneObject tipReason = null!;
    [Child] Label finalTotal = null!;

    Color baseColor;
    float shownBonus;
    Tween? multiplierCount;
    Tween? totalCount;
    Tween? bonusCount;

    /// <summary>Seconds in which the multiplier counts up.</summary>
    [Authored(Min = 0)] public float MultiplierDuration { get; init; } = 0.3f;

    /// <summary>Seconds in which the total counts to the sum of the rows.</summary>
    [Authored(Min = 0)] public float SubtotalDuration { get; init; } = 0.45f;

    /// <summary>Seconds in which the bonus is added.</summary>
    [Authored(Min = 0)] public float BonusDuration { get; init; } = 0.4f;

    LevelEndSettlement Settlement => Screen.Settlement!;

    /// <summary>Announces the tip with a jolt.</summary>
    public void CountMultiplier()
    {
        tip.Alpha = 1;
        if (!Screen.IsHurried) Jolt();
        CountMultiplier(from: 1, MultiplierDuration).Eased(Ease.OutBack);
    }

    /// <summary>Counts the total to the sum of the rows.</summary>
    public void CountSubtotal() => totalCount = Count(0, Settlement.Subtotal, SubtotalDuration, ShowTotal);

    /// <summary>Counts the bonus up, and the total with it.</summary>
    public void CountBonus() => CountBonus(BonusDuration);

    /// <summary>Counts on to a tip that was raised; stages that are still to come will find it by themselves.</summary>
    public void Recount(float formerMultiplier, float seconds)
    {
        if (multiplierCount is not null)
            CountMultiplier(formerMultiplier, seconds);
        if (bonusCount is not null)
            CountBonus(seconds);
    }

    protected override void OnStart() => baseColor = finalTotal.Color;

    Tween CountMultiplier(float from, float seconds)
    {
        multiplierCount?.Kill();
        tipReason.SetActive(Settlement.Snapshot.TipBonus <= 0);
        return multiplierCount = Count(from, Settlement.Snapshot.TipMultiplier, seconds, multiplier =>
        {
            tipMultiplier.Text = $"{Math.Max(1, multiplier):0.#} Tip Bonus";
            scoreBar.ShowMultiplier(multiplier);
        });
    }

    void CountBonus(float seconds)
    {
        totalCount?.Kill();
        bonusCount?.Kill();
        var (subtotal, bonus) = (Settlement.Subtotal, Math.Max(0, Settlement.Snapshot.TipBonus));
        bonusCount = Count(shownBonus, bonus, seconds, counted =>
        {
            shownBonus = counted;
            tipBonus.Text = Money.Bonus(counted);
            finalTotal.Color = Color.Lerp(baseColor, finalValueTargetColor, Maths.InverseLerp(0, bonus, counted));
            ShowTotal(subtotal + counted);
        });
    }

    void ShowTotal(float total) => finalTotal.Text = $"{Maths.RoundToInt(Math.Max(0, total))}";

    void Jolt()
    {
        const float CameraSeconds = 0.08f;
        shakeRoot.TweenShake(new Vector3(shakeStrength, shakeStrength, 0), shakeDuration, shakeVibrato);
        if (Camera.Main?.Object.GetInParents<TurbulenceShake>() is not { } camera) return;
        camera.StartShake();
        camera.After(CameraSeconds, camera.StopShake).Unscaled();
    }
}
