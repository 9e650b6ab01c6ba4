using Engine.Interface;

namespace Sunmerra.Progress;

/// <summary>The lucky wheel: what is on it, and how it turns. Angles are degrees, clockwise.</summary>
public sealed class DailyWheelRewardConfig : Asset
{
    /// <summary>Clockwise from the one that is under the pointer while the wheel is not turned.</summary>
    [Authored] public List<Slice> Slices { get; init; } = [];

    /// <summary>One wedge on screen.</summary>
    [Authored] public Template SlicePrefab { get; init; } = null!;

    /// <summary>A round picture from which the wedges are cut that have none of their own.</summary>
    [Authored] public Sprite? SliceSprite { get; init; }

    /// <summary>Seconds until it stands still.</summary>
    [Authored(Min = 0.1f)] public float SpinDuration { get; init; } = 4;

    /// <summary>Whole turns in that time.</summary>
    [Authored(Min = 1)] public int SpinFullTurns { get; init; } = 5;

    /// <summary>Where each spin begins.</summary>
    [Authored] public float WheelStartOffsetDegrees { get; init; }

    /// <summary>How far from a slice's middle it may stop, as a share of the way to the slice's edge.</summary>
    [Authored(Min = 0, Max = 0.95f)] public float SpinSettleJitter { get; init; } = 0.7f;

    public float SliceDegrees => 360f / Slices.Count;

    /// <summary>The furthest from a slice's middle that a spin ends.</summary>
    public float MaxJitter => SliceDegrees / 2 * SpinSettleJitter;

    /// <summary>The slice for a chance from 0 to 1, by weight; the first when none has any.</summary>
    public Slice SliceAt(float chance)
    {
        var threshold = chance * Slices.Sum(slice => Math.Max(0, slice.Weight));
        var (sum, last) = (0f, Slices[0]);
        foreach (var slice in Slices.Where(slice => slice.Weight > 0))
        {
            (sum, last) = (sum + slice.Weight, slice);
            if (threshold < sum)
                break;
        }
        return last;
    }

    /// <summary>Where in its slice a spin ends, for a lean from -1 to 1. The root favours the exciting edges.</summary>
    public float Jitter(float lean) => MaxJitter * MathF.Sign(lean) * MathF.Sqrt(MathF.Abs(lean));

    /// <summary>The angle at which a spin with that lean ends with a slice under the pointer.</summary>
    public float StopAngle(int sliceIndex, float lean) =>
        WheelStartOffsetDegrees + SpinFullTurns * 360 - SliceDegrees * sliceIndex - Jitter(lean);

    public override void Check(Problems problems) =>
        problems.Require(Slices.Count > 0, nameof(Slices), "must not be empty");

    /// <summary>One wedge and its prize.</summary>
    [Authored]
    public sealed class Slice
    {
        /// <summary>What kind of prize it is. The amount comes from the reward.</summary>
        public string TypeLabel { get; init; } = "";

        public RewardSO Reward { get; init; } = null!;

        /// <summary>Its chance, beside those of the others.</summary>
        public float Weight { get; init; } = 1;

        public Sprite? Icon { get; init; }

        /// <summary>The picture of its wedge; with none here or on the wheel, the wedge has a plain colour.</summary>
        public Sprite? SliceSprite { get; init; }

        public Color SliceColor { get; init; } = Color.Black;

        public Color TextColor { get; init; } = Color.White;

        internal string AmountText => RewardLabelFormatter.AmountLabel(Reward);

        internal string PopupText => $"{AmountText} {TypeLabel}".Trim();
    }
}
