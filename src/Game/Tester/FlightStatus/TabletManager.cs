using Engine.Interface;
using Sunmerra.Core;
using Tervani.Tester;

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

/// <summary>A dial for the aircraft's speed, from 0 at the left to 1000 at the right.</summary>
public sealed class AirplaneSpeedSlider : Component
{
    const float Seconds = 10;

    [Child] Image arc = null!;
    [Child] Label progress = null!;
    [Child] SceneObject needle = null!;

    float shown;

    /// <summary>Swings slowly to a share of the dial.</summary>
    public void SetSpeedUI(float value) => Tween.Value(this, shown, value, Seconds, share =>
    {
        shown = share;
        arc.Amount = share / 2;
        needle.LocalEuler = new(0, 0, 180 * share - 90);
        progress.Text = $"{(int)(share * 1000)}";
    }).Eased(Ease.OutQuad);
}

/// <summary>Employer, level and money, with the experience as a rising tide.</summary>
public sealed class TabletPersonalWave : Component
{
    /// <summary>They all show the experience.</summary>
    [Authored] List<WaveCircle> wavecircles = [];

    [Child] Label companyNameText = null!, levelText = null!, moneyText = null!;

    /// <summary>Fills the card; the experience is in percent.</summary>
    public void SetPersonalWave(string companyName, int level, int money, float xp)
    {
        (companyNameText.Text, levelText.Text, moneyText.Text) = (companyName, $"Level {level}", $"${money}");
        wavecircles.ForEach(circle => circle.StartWave(xp));
    }
}

/// <summary>The way to the flight-status page, which no screen of the game opens.</summary>
public sealed class FlightStatusFoldout : ITesterGUIFoldout
{
    public string Name => "Flight Status Tablet";

    public void FillContent(IElementFactory factory) => factory.AddButton("Activate Tablet", () =>
        (World.First<TabletManager>() ?? Content.Template("FlightStatus").Spawn<TabletManager>()).ActivateTablet());
}
