/*
 * Drives the settings screen inside a hosted game and checks that what the player changes reaches
 * the mixer, the event listeners, the quality control and the save record. Most tests go through
 * OpenSettings, which opens the screen and returns a driver for pressing, dragging and reading.
 * The restart and loading tests build their own hosts, because they depend on what is stored or on
 * how a scene starts.
 */
using Engine.Interface;
using Engine.Picture;
using Engine.Sound;
using Sunmerra.Core;
using Sunmerra.Flow;
using Sunmerra.Hud;
using Sunmerra.Progress;

namespace Tests.Hud;

public sealed class SettingsTests
{
    [Fact]
    public void MutedMusicIsSilentFromTheFirstSampleAfterARestart()
    {
        using var saves = new TemporaryFolder();
        // The first host must be disposed before the second starts, since the shared save folder
        // is all that carries the mute across.
        using (var game = new GameHost("MainMenu", dataFolder: saves.Path))
        {
            Assert.True(Ear.Peak(new Ear(game).Listen(4)) > 0.05f);
            var screen = OpenSettings(game);
            var slider = screen.Find<Slider>("MusicVolume/Slider");
            screen.Drag(slider.ScreenCenter, slider.ScreenRect.Min);
            Assert.Equal("0", screen.Read("MusicVolume/Percent"));
        }

        using var again = new GameHost("MainMenu", dataFolder: saves.Path);
        Assert.Equal(0, Ear.Peak(new Ear(again).Listen(4)));
        Assert.Equal("MainMenuMusic", Assert.Single(Mixer.Playing).Clip.Name);
    }

    [Fact]
    public void ChangesReachTheGameAndResetUndoesThem()
    {
        using var game = GameHost.InHub(record => (record.SfxVolume, record.MoveSpeed) = (0.125f, 0.9f));
        var (sensitivity, hasJoystick) = (0f, false);
        EventManager.Subscribe<RotationSpeedXEvent>(it => sensitivity = it.Value);
        EventManager.Subscribe<JoystickEnabledEvent>(it => hasJoystick = it.Enabled);
        var screen = OpenSettings(game);
        // 0.125 is 12.5 percent and the label must read 12, so the half is not rounded up.
        Assert.Equal("12", screen.Read("SfxVolume/Percent"));

        var slider = screen.Find<Slider>("HorizontalSensitivity/Slider");
        screen.Drag(slider.ScreenCenter, slider.ScreenRect.Max);
        screen.Press("JoystickSwitch");
        screen.Find<DropDown>("PictureQuality").Index = 2;
        Assert.Equal((1, true, Quality.Low), (sensitivity, hasJoystick, QualityControl.Instance.Current));
        Assert.Equal((1, 1), (SaveGameBridge.Data!.SensitivityX, SaveGameBridge.Data.JoystickEnabled));

        screen.Press("Reset");
        // Chosen is null after a reset, which differs from a stored choice that happens to equal
        // the default.
        Assert.Equal((0.5f, false, null), (sensitivity, hasJoystick, QualityControl.Instance.Chosen));
        Assert.Equal(0.4f, SaveGameBridge.Data.MoveSpeed);
        // Half volume in decibels is 20 × log10(0.5) = -6.0206, so the reset took effects from
        // 0.125 to 0.5.
        Assert.Equal(-6.0206f, Mixer.GetLevel(SoundGroup.Effects), 0.001f);

        game.Tap(Key.Escape);
        Assert.False(screen.CanPress("Reset"));
    }

    [Fact]
    public void EscapeOnTheLoadingScreenOpensNothingBehindIt()
    {
        using var game = new GameHost("Cabin", record => (record.SceneLevel, record.PlaythroughCount) = (2, 1));
        // Without this wait the key could arrive before there is a settings manager to react, and
        // the test would prove nothing.
        game.RunUntil(() => SettingsManager.InstanceIfExists is not null);

        while (LoadingScreenUI.Instance.IsShown) game.Tap(Key.Escape);

        Assert.False(new ScreenDriver(game).IsShown("Reset"));
    }

    [Fact]
    public void TheGameAsksBeforeItCloses()
    {
        using var game = GameHost.InHub();
        var screen = OpenSettings(game);
        game.Choose("QuitButton");
        Legibility.AssertHolds(screen);
        // Escape has to dismiss the question without counting as consent; only LeaveButton sets
        // WantsToQuit.
        game.Tap(Key.Escape);
        game.Run(0.5f);
        Assert.Equal((false, false), (screen.IsShown("QuitPopup"), game.World.WantsToQuit));

        game.Choose("QuitButton");
        screen.Press("LeaveButton");
        Assert.True(game.World.WantsToQuit);
    }

    static ScreenDriver OpenSettings(GameHost game)
    {
        SettingsManager.Instance.Open();
        game.Run(0.5f);
        return new ScreenDriver(game);
    }
}
