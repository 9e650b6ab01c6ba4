using Engine.Interface;
using Sunmerra.Core;
using Sunmerra.Progress;

namespace Sunmerra.Daily;

/// <summary>The picture of the lucky wheel: its slices, the lamps on its rim, and a pointer that clicks.</summary>
public sealed class WheelFace : Element
{
    const int Lamps = 24;
    const float LampSize = 14, LampInset = 17;
    const float FlickDegrees = -22, FlickSeconds = 0.16f, ShortestClickGap = 0.06f;

    static readonly Color Lit = Color.Parse("FFC02E", null), Unlit = Color.Parse("FFF3D6", null);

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

    int SliceUnderPointer => Maths.RoundToInt(Angle / Config.SliceDegrees);

    protected override void OnStart()
    {
        for (var index = 0; index < Config.Slices.Count; index++)
            Config.SlicePrefab.Spawn<DailyWheelSlicePrefab>(slices).Apply(Config, index);
    }

    protected override void PaintContent(Painter painter)
    {
        var beat = (int)(Clock.UnscaledTime * (IsExcited ? 9 : 1));
        for (var lamp = 0; lamp < Lamps; lamp++)
        {
            var (sine, cosine) = MathF.SinCos(MathF.Tau * lamp / Lamps);
            var place = Area.Center + new Vector2(sine, cosine) * (Area.Size.X / 2 - LampInset);
            painter.Box(Rect.Around(place, new(LampSize)), (lamp + beat) % 2 == 0 ? Lit : Unlit, LampSize / 2);
        }
    }

    void Click()
    {
        if (!IsExcited || Clock.UnscaledTime - lastClickAt < ShortestClickGap)
            return;
        lastClickAt = Clock.UnscaledTime;
        ESoundType.Click.Play();
        flick?.Kill();
        flick = Tween.Value(this, FlickDegrees, 0, FlickSeconds, degrees => pointer.LocalEuler = new(0, 0, degrees))
            .Eased(Ease.OutQuad);
    }
}
