using System.Globalization;
using Engine.Interface;

namespace Tervani.Tester;

/// <summary>A named slider with its number after it.</summary>
public sealed class SliderField : LabelledField
{
    [Child] Slider track = null!;

    /// <summary>The number has changed. A listener may set it again.</summary>
    public event Action<float>? Changed;

    /// <summary>The element that shows the number.</summary>
    [Child] public Label Number { get; private set; } = null!;

    public float LowValue { get => track.Min; set => SetRange(value, Math.Max(value, HighValue)); }

    public float HighValue { get => track.Max; set => SetRange(Math.Min(value, LowValue), value); }

    public float Value
    {
        get => track.Value;
        set
        {
            float before = Value;
            SetWithoutNotice(value);
            if (Value != before)
                Changed?.Invoke(Value);
        }
    }

    /// <summary>Sets both ends, in either order, and brings the number between them.</summary>
    public void SetRange(float one, float other)
    {
        (track.Min, track.Max) = (Math.Min(one, other), Math.Max(one, other));
        Value = Math.Clamp(Value, track.Min, track.Max);
    }

    /// <summary>Sets it without raising <see cref="Changed"/>.</summary>
    public void SetWithoutNotice(float number)
    {
        track.SetWithoutNotice(number);
        Number.Text = Value.ToString(CultureInfo.InvariantCulture);
    }

    protected override void OnCreate() => track.Changed += number =>
    {
        SetWithoutNotice(number);
        Changed?.Invoke(number);
    };
}
