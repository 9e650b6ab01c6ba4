using Engine.Interface;

namespace Sunmerra.Tester;

/// <summary>How full the aircraft is, as a ring and a bar.</summary>
public sealed class AirplaneOccupancyRate : Component
{
    [Child] Label occupancyRateText = null!, percentText = null!;
    [Child] Bar occupancyRateSlider = null!;
    [Child] Image fillImage = null!;

    /// <summary>Fills from nothing, in a second.</summary>
    public void SetOccupancyRate(int currentPassengers, int maxPassengers)
    {
        ResetValues();
        occupancyRateText.Text = $"{currentPassengers}/{maxPassengers}";
        Tween.Value(this, 0f, (float)currentPassengers / maxPassengers, 1, Show).Eased(Ease.OutQuad);
    }

    /// <summary>Shows an empty aircraft.</summary>
    public void ResetValues()
    {
        occupancyRateText.Text = "0/0";
        Show(0);
    }

    void Show(float share) =>
        (fillImage.Amount, occupancyRateSlider.Value, percentText.Text) = (share, share, $"{(int)(share * 100)}%");
}
