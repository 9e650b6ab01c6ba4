namespace Engine.Interface;

/// <summary>A number that is set by dragging a knob along a track, or with the left and right keys.</summary>
public sealed class Slider : Control
{
    const int KeyPresses = 20;

    /// <summary>How thick the track is, in units.</summary>
    [Authored(Min = 1)] float trackHeight = 16;

    /// <summary>How wide the knob is, in units.</summary>
    [Authored(Min = 1)] float knobSize = 42;

    /// <summary>The number at the left end.</summary>
    [Authored] public float Min { get; set; }

    /// <summary>The number at the right end.</summary>
    [Authored] public float Max { get; set; } = 1;

    /// <summary>The steps that it moves in; 0 for none.</summary>
    [Authored(Min = 0)] float notch;

    /// <summary>The number it stands at.</summary>
    [Authored] float value;

    /// <summary>The number has changed.</summary>
    public event Action<float>? Changed;

    public float Value
    {
        get => value;
        set
        {
            float before = this.value;
            SetWithoutNotice(value);
            if (this.value != before)
                Changed?.Invoke(this.value);
        }
    }

    protected override string BaseStyle => "slider";

    /// <summary>The knob.</summary>
    private protected override Rect FocusArea =>
        Rect.Around(Travel.Min + Travel.Size * (Max > Min ? (value - Min) / (Max - Min) : 0), new Vector2(knobSize));

    /// <summary>The stretch that the knob's middle travels.</summary>
    Rect Travel => Rect.Around(Area.Center, new(Area.Size.X - knobSize, 0));

    /// <summary>Sets it without raising <see cref="Changed"/>.</summary>
    public void SetWithoutNotice(float number) =>
        value = Math.Clamp(notch > 0 ? Min + MathF.Round((number - Min) / notch) * notch : number, Min, Max);

    protected internal override void OnPress(Press press)
    {
        base.OnPress(press);
        OnDrag(press);
    }

    protected internal override void OnDrag(Press press)
    {
        if (IsUsable)
            Value = float.Lerp(Min, Max, (ToLocal(press.Position).X - Travel.Min.X) / Travel.Size.X);
    }

    protected internal override bool OnKeys()
    {
        int direction = Input.WasPressedOrRepeated(Key.Right) ? 1 : Input.WasPressedOrRepeated(Key.Left) ? -1 : 0;
        if (direction != 0)
            Value += direction * Math.Max(notch, (Max - Min) / KeyPresses);
        return direction != 0;
    }

    protected override void PaintBox(Painter painter, Rect box)
    {
        Rect track = Rect.Around(box.Center, new(box.Size.X, trackHeight));
        var knob = FocusArea;
        painter.Box(track, Style.Fill, trackHeight);
        painter.Box(Rect.Between(track.Min, track.Max with { X = knob.Center.X }), Style.Accent, trackHeight);
        painter.Box(knob.Moved(0, Style.Lip.Width), Style.Lip.Color, knobSize);
        painter.Box(knob, Color.White, knobSize);
        painter.Box(knob, Style.Border.Color, knobSize, Style.Border.Width);
    }
}
