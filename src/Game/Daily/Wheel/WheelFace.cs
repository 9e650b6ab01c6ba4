/*
 * Draws the wheel and reacts to its turning. OnStart spawns a DailyWheelSlicePrefab for each slice
 * of the config, and each lays itself out at its own angle. The spin's tween then sets Angle,
 * which turns all slices together and calls Click whenever another one comes under the pointer.
 * IsExcited, set by the screen, lets the clicks through and speeds up the lamps that PaintContent
 * draws.
 */
using Engine.Interface;
using Sunmerra.Core;
using Sunmerra.Progress;

namespace Sunmerra.Daily;

/// <summary>The picture of the lucky wheel: its slices, the lamps on its rim, and a pointer that clicks.</summary>
public sealed class WheelFace : Element
{
    /// <summary>
    /// Has to be even: lit and unlit lamps alternate, and with an odd number the last and the first
    /// would match.
    /// </summary>
    const int Lamps = 24;
    const float LampSize = 14, LampInset = 15, HaloSize = 22;
    const float FlickDegrees = -22, FlickSeconds = 0.16f, ShortestClickGap = 0.06f;

    static readonly Color Glow = Color.Parse("FFC02E", null), Lit = Color.Parse("FFFBEA", null);

    [Child] SceneObject slices = null!;
    [Child] SceneObject pointer = null!;

    Tween? flick;
    float lastClickAt;

    /// <summary>How far the slices are turned, in degrees clockwise.</summary>
    public float Angle
    {
        get;
        set
        {
            // Read before the field changes, since it is worked out from Angle. A step across
            // several slices still gives one click.
            var before = SliceUnderPointer;
            field = value;
            slices.LocalEuler = new(0, 0, value);
            if (SliceUnderPointer != before)
                Click();
        }
    }

    /// <summary>Whether the lamps race.</summary>
    public bool IsExcited { get; set; }

    static DailyWheelRewardConfig Config => DailyWheelSystem.Instance.Config;

    /// <summary>
    /// Rounding puts the change halfway between two slices, where their edges meet: at 45 degrees a
    /// slice, 22 gives 0 and 23 gives 1. It is not wrapped, so 765 gives 17; use it to notice a
    /// change, not as an index into the slices.
    /// </summary>
    int SliceUnderPointer => Maths.RoundToInt(Angle / Config.SliceDegrees);

    protected override void OnStart()
    {
        for (var index = 0; index < Config.Slices.Count; index++)
            Config.SlicePrefab.Spawn<DailyWheelSlicePrefab>(slices).Apply(Config, index);
    }

    protected override void PaintContent(Painter painter)
    {
        // Steps once a second at rest and nine times when excited: after 2.5 seconds it is 2 or
        // 22. Each step swaps the lit and the unlit lamps.
        var beat = (int)(Clock.UnscaledTime * (IsExcited ? 9 : 1));
        for (var lamp = 0; lamp < Lamps; lamp++)
        {
            // Sine goes to X and cosine to Y, so lamp 0 lies on the vertical axis and lamp 6, a
            // quarter round, at (1, 0).
            var (sine, cosine) = MathF.SinCos(MathF.Tau * lamp / Lamps);
            var place = Area.Center + new Vector2(sine, cosine) * (Area.Size.X / 2 - LampInset);
            var isLit = (lamp + beat) % 2 == 0;
            if (isLit)
                painter.Box(Rect.Around(place, new(HaloSize)), Glow, HaloSize / 2, softness: LampSize);
            painter.Box(Rect.Around(place, new(LampSize)), isLit ? Lit : Glow, LampSize / 2);
        }
    }

    void Click()
    {
        // A fast wheel passes slices quicker than clicks can be told apart; the gap allows about
        // 16 a second.
        if (!IsExcited || Clock.UnscaledTime - lastClickAt < ShortestClickGap)
            return;
        lastClickAt = Clock.UnscaledTime;
        ESoundType.Click.Play();
        // Two flicks at once would both set the pointer's angle.
        flick?.Kill();
        flick = Tween.Value(this, FlickDegrees, 0, FlickSeconds, degrees => pointer.LocalEuler = new(0, 0, degrees))
            .Eased(Ease.OutQuad);
    }
}

/// <summary>One wedge of the wheel. It is laid out pointing up, and turned into its place.</summary>
public sealed class DailyWheelSlicePrefab : Component
{
    [Child] Image background = null!;
    [Child] SceneObject lastSpoke = null!;
    [Child] Image icon = null!;
    [Child] Label label = null!;
    [Child] Label amountLabelText = null!;

    public void Apply(DailyWheelRewardConfig wheel, int index)
    {
        var slice = wheel.Slices[index];
        Object.Name = $"Slice{index}";
        Object.LocalEuler = new(0, 0, wheel.SliceDegrees * index);
        // Turned back by half a slice so that the wedge straddles its own upright: at 45 degrees,
        // slice 2 stands at 90 and its background at -22.5 within it.
        background.Object.LocalEuler = new(0, 0, -wheel.SliceDegrees / 2);
        lastSpoke.LocalEuler = new(0, 0, wheel.SliceDegrees);
        (background.Amount, background.Sprite) = (1f / wheel.Slices.Count, slice.SliceSprite ?? wheel.SliceSprite);

        // Behind a picture the fill is not cut to the wedge, and would hide the others.
        background.Fill = background.Sprite is null ? slice.SliceColor : Color.Clear;
        icon.Sprite = slice.Icon;
        (label.Text, amountLabelText.Text) = (slice.TypeLabel, slice.AmountText);
        label.Color = amountLabelText.Color = slice.TextColor;
        amountLabelText.SetClass("slice-word", slice.Reward.FirstCurrency is null);
        amountLabelText.Object.SetActive(slice.AmountText.Length > 0);
    }
}
