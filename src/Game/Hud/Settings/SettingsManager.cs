using Engine.Interface;
using Engine.Picture;
using Sunmerra.Core;
using Sunmerra.Flow;
using Sunmerra.Progress;
using Tervani.Consent;

namespace Sunmerra.Hud;

/// <summary>
/// The settings panel. It keeps nothing itself: every change goes into the saved record and into the running game at
/// once. It also applies the saved values when it starts, before anything can be heard.
/// </summary>
public sealed class SettingsManager : LocalSingleton<SettingsManager>
{
    const float FadeSeconds = 0.2f;

    /// <summary>Shows and hides the whole panel.</summary>
    [Authored] Group fadeCanvasGroup = null!;

    [Child] PercentSlider horizontalSensitivity = null!;
    [Child] PercentSlider verticalSensitivity = null!;
    [Child] PercentSlider musicVolume = null!;
    [Child] PercentSlider sfxVolume = null!;
    [Child] ToggleImageSwitch vibrationSwitch = null!;
    [Child] ToggleImageSwitch joystickSwitch = null!;
    [Child] Button privacyPolicyButton = null!;
    [Child] Button reset = null!;
    [Child] Button close = null!;
    [Child] Button back = null!;

    /// <summary>Its first option leaves the choice to the game; the others are the qualities, lowest first.</summary>
    [Child] DropDown pictureQuality = null!;

    /// <summary>Fades the panel in, showing what is saved. Behind the loading screen nobody would see it.</summary>
    public void Open()
    {
        if (LoadingScreenUI.Instance.IsShown)
            return;
        SyncFromSave();
        fadeCanvasGroup.SetActive(true, FadeSeconds).Unscaled();
    }

    /// <summary>Fades the panel out.</summary>
    public void CloseSettings() => fadeCanvasGroup.SetActive(false, FadeSeconds).Unscaled();

    /// <summary>Puts every setting back to what a new player has.</summary>
    public void ResetToDefaults()
    {
        var defaults = new SaveData();
        horizontalSensitivity.Value = defaults.SensitivityX;
        verticalSensitivity.Value = defaults.SensitivityY;
        musicVolume.Value = defaults.MusicVolume;
        sfxVolume.Value = defaults.SfxVolume;
        vibrationSwitch.IsOn = defaults.VibrationEnabled == 1;
        joystickSwitch.IsOn = defaults.JoystickEnabled == 1;
        pictureQuality.Index = 0;
        Store(record => (record.MoveSpeed, record.SoundsEnabled) = (defaults.MoveSpeed, defaults.SoundsEnabled));
    }

    /// <summary>Shows the privacy settings above the panel, and ends when they have closed.</summary>
    public async Task OpenPrivacySettingsAsync()
    {
        if (Tervani.Core.GetService<IConsentService>() is not { } consent)
        {
            Log.Warning("[SettingsManager] IConsentService unavailable; cannot open privacy settings.");
            return;
        }
        try
        {
            // The page takes a moment to come, in which a second click would ask for a second one.
            privacyPolicyButton.Interactable = false;
            await consent.OpenConsentManagementAsync();
        }
        catch (Exception failure) when (failure is not OperationCanceledException)
        {
            Log.Error($"[SettingsManager] Failed to open privacy settings: {failure}");
        }
        privacyPolicyButton.IfAlive()?.Interactable = true;
    }

    protected override void OnStart()
    {
        horizontalSensitivity.Changed += OnSensitivityXChanged;
        verticalSensitivity.Changed += OnSensitivityYChanged;
        musicVolume.Changed += volume => Change(record => record.MusicVolume = volume);
        sfxVolume.Changed += volume => Change(record => record.SfxVolume = volume);
        vibrationSwitch.Changed += isOn => Store(record => record.VibrationEnabled = isOn ? 1 : 0);
        joystickSwitch.Changed += isOn => Change(record => record.JoystickEnabled = isOn ? 1 : 0);
        pictureQuality.Changed += index => QualityControl.Instance.Chosen = index == 0 ? null : (Quality)(index - 1);
        privacyPolicyButton.Clicked.Add(() => OpenPrivacySettingsAsync().Forget());
        reset.Clicked.Add(ResetToDefaults);
        close.Clicked.Add(CloseSettings);
        back.Clicked.Add(CloseSettings);
        SyncFromSave();
    }

    static void Store(Action<SaveData> change)
    {
        if (SaveGameBridge.Data is not { } record)
            return;
        change(record);
        SaveGameBridge.Persist();
    }

    static void OnSensitivityXChanged(float value)
    {
        Store(record => record.SensitivityX = value);
        EventManager.Trigger(new RotationSpeedXEvent(value));
    }

    static void OnSensitivityYChanged(float value)
    {
        Store(record => record.SensitivityY = value);
        EventManager.Trigger(new RotationSpeedYEvent(value));
    }

    void Change(Action<SaveData> change)
    {
        Store(change);
        Apply();
    }

    void SyncFromSave()
    {
        var record = SaveGameBridge.Data ?? new SaveData();
        horizontalSensitivity.SetWithoutNotice(record.SensitivityX);
        verticalSensitivity.SetWithoutNotice(record.SensitivityY);
        musicVolume.SetWithoutNotice(record.MusicVolume);
        sfxVolume.SetWithoutNotice(record.SfxVolume);
        vibrationSwitch.Set(record.VibrationEnabled == 1);
        joystickSwitch.Set(record.JoystickEnabled == 1);
        pictureQuality.SetWithoutNotice(QualityControl.Instance.Chosen is { } quality ? (int)quality + 1 : 0);
        Apply();
    }

    void Apply()
    {
        SoundManager.Instance.SetMusicVolume(musicVolume.Value);
        SoundManager.Instance.SetSfxVolume(sfxVolume.Value);
        EventManager.Trigger(new JoystickEnabledEvent(joystickSwitch.IsOn));
    }
}
