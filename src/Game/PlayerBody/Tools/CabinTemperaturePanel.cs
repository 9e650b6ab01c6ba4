using System.Globalization;
using Engine.Interface;
using Sunmerra.Passengers;

namespace Sunmerra.PlayerBody;

/// <summary>The thermostat on the player's tablet: one press of the button that helps puts the cabin right.</summary>
public sealed class CabinTemperaturePanel : Component
{
    const float RaiseSeconds = 0.35f;

    /// <summary>From where it is read to below the picture's edge.</summary>
    static readonly Vector3 Lowered = new(0, -0.3f, -0.1f);

    /// <summary>The ends of the track, in degrees.</summary>
    [Authored] int minTempC = 16, maxTempC = 30;

    /// <summary>No press goes beyond it.</summary>
    [Authored] int comfortTempC = 22;

    /// <summary>What it shows when somebody is too hot, or too cold.</summary>
    [Authored] int hotStartTempC = 26, coldStartTempC = 18;

    /// <summary>The least and the most degrees of one press.</summary>
    [Authored(Min = 1)] int minStepC = 3, maxStepC = 5;

    /// <summary>Seconds in which the display runs to its new value.</summary>
    [Authored(Min = 0.35)] float sequenceDuration = 2.25f;

    /// <summary>How the degrees are written.</summary>
    [Authored] string tempFormat = "{0}°C";

    /// <summary>The tablet with all that is on it.</summary>
    [Child] SceneObject root = null!;

    [Child("Screen")] Modal modal = null!;
    [Child] Button colderButton = null!, warmerButton = null!;
    [Child] Label currentTempText = null!;
    [Child] SceneObject hotIcon = null!, coldIcon = null!, comfortIcon = null!;
    [Child] Element temperatureHandle = null!;

    Action<bool>? onFinished;

    /// <summary>The degrees on the display.</summary>
    public int CurrentTempC { get; private set; }

    /// <summary>Raises the tablet. The callback hears when the temperature has been put right.</summary>
    public void Show(CabinTemperatureKind kind, Action<bool> onFinished)
    {
        Tween.KillAll(this);
        this.onFinished = onFinished;
        bool isHot = kind == CabinTemperatureKind.Hot;
        (colderButton.Interactable, warmerButton.Interactable) = (isHot, !isHot);
        modal.First = isHot ? colderButton : warmerButton;
        Display(Math.Clamp(isHot ? hotStartTempC : coldStartTempC, minTempC, maxTempC));
        root.SetActive(true);
        Tween.Value(this, Lowered, Vector3.Zero, RaiseSeconds, place => root.LocalPosition = place)
            .Eased(Ease.OutCubic);
    }

    /// <summary>Puts the tablet away, without a word to the callback.</summary>
    public void Hide()
    {
        Tween.KillAll(this);
        onFinished = null;
        root.SetActive(false);
    }

    /// <summary>The middle of the raised tablet.</summary>
    public Vector3 GetLookTarget() => Object.Position;

    public void OnColder() => TryBeginAdjust(direction: -1);

    public void OnWarmer() => TryBeginAdjust(direction: 1);

    protected override void OnCreate()
    {
        colderButton.Clicked.Add(OnColder);
        warmerButton.Clicked.Add(OnWarmer);
    }

    void TryBeginAdjust(int direction)
    {
        if (onFinished is null || !(colderButton.Interactable || warmerButton.Interactable)) return;
        colderButton.Interactable = warmerButton.Interactable = false;
        int from = CurrentTempC;
        int target = Math.Clamp(from + direction * Chance.Range(minStepC, maxStepC + 1), minTempC, maxTempC);
        if ((from - comfortTempC) * (target - comfortTempC) < 0) target = comfortTempC;

        Tween.Value(this, from, target, sequenceDuration, degrees =>
        {
            Display(from + (int)(degrees - from));
            MoveHandle(degrees);
        }).OnComplete(() => onFinished?.Invoke(true));
    }

    void Display(int degrees)
    {
        MoveHandle(degrees);
        if (degrees == CurrentTempC) return;
        CurrentTempC = degrees;
        currentTempText.Text = string.Format(CultureInfo.InvariantCulture, tempFormat, degrees);
        hotIcon.SetActive(degrees > comfortTempC);
        coldIcon.SetActive(degrees < comfortTempC);
        comfortIcon.SetActive(degrees == comfortTempC);
    }

    void MoveHandle(float degrees) =>
        temperatureHandle.Anchor = new((degrees - minTempC) / (maxTempC - minTempC), 0.5f);
}
