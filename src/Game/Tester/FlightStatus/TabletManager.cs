using Engine.Interface;

namespace Sunmerra.Tester;

/// <summary>A flight-status page with sample figures. Only the tester's overlay leads to it.</summary>
public sealed class TabletManager : Component
{
    const float FadeSeconds = 0.2f;

    [Child] AirplaneOccupancyRate airplaneOccupancyRate = null!;
    [Child] AirplaneSpeedSlider airplaneSpeedSlider = null!;
    [Child] TabletPersonalWave tabletPersonalWave = null!;
    [Child] Button flyButton = null!, closeButton = null!;
    [Child(".")] Group tabletCanvasGroup = null!;

    /// <summary>Fades the page in, and then fills it.</summary>
    public void ActivateTablet()
    {
        tabletCanvasGroup.SetActive(true, FadeSeconds);
        After(FadeSeconds, () =>
        {
            airplaneOccupancyRate.SetOccupancyRate(currentPassengers: 22, maxPassengers: 44);
            tabletPersonalWave.SetPersonalWave("Sunmerra", level: 1, money: 1000, xp: 53);
        });
    }

    /// <summary>Opens the throttle, once.</summary>
    public void OnFlyButtonClicked()
    {
        flyButton.Interactable = false;
        airplaneSpeedSlider.SetSpeedUI(0.73f);
    }

    protected override void OnCreate()
    {
        flyButton.Clicked.Add(OnFlyButtonClicked);
        closeButton.Clicked.Add(() => tabletCanvasGroup.SetActive(false, FadeSeconds));
    }
}
