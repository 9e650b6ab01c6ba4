using Engine.Interface;
using Sunmerra.Progress;

namespace Sunmerra.Daily;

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
