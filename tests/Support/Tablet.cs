using Engine.Interface;
using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Progress;

namespace Tests;

/// <summary>What a player does with the tablet in the character's room.</summary>
static class Tablet
{
    /// <summary>In the hub after some flights, with the tablet still on the desk.</summary>
    public static GameHost InHubAfter(
        int flights, Action<SaveData>? prepare = null, params (string Name, string Text)[] files)
    {
        return GameHost.InHub(Prepare, files);

        void Prepare(SaveData record)
        {
            (record.SceneLevel, record.PlaythroughCount, record.MovementTutorialCompleted) = (flights + 1, flights, 1);
            prepare?.Invoke(record);
        }
    }

    /// <summary>Walks up to the desk, clicks the tablet and waits for its menu.</summary>
    public static ScreenDriver PickUpTablet(this GameHost game)
    {
        var (player, tablet) = (World.First<FirstPersonController>()!, World.First<TabletObject>()!);
        var screen = new ScreenDriver(game);
        game.RunUntil(() => tablet.IsInteractable() && !InputLocks.IsLocked(Controls.Feet));
        player.LookTowards(tablet.Object.Position);
        game.Hold(GameKeys.Forward, seconds: 0.4f);
        player.LookTowards(tablet.Object.Position);
        game.Run(0.2f);
        game.Click();
        game.RunUntil(() => screen.CanPress("Home/SettingsButton"), seconds: 1);
        return screen;
    }

    /// <summary>Presses something and lets the screen that it opens or closes come to rest.</summary>
    public static void Choose(this GameHost game, string path)
    {
        new ScreenDriver(game).Press(path);
        game.Run(0.4f);
        game.RunUntil(() => Screens.TopModal is not { } popup || GroupState.Of(popup.Object).Interactable, seconds: 1);
    }

    /// <summary>The same without the mouse: Tab until it has the focus, then Enter.</summary>
    public static void ChooseByKeys(this GameHost game, string path)
    {
        var wanted = new ScreenDriver(game).Find<Control>(path);
        for (var taps = 0; Screens.Focused != wanted; taps++)
        {
            Assert.True(taps < 40, $"The keyboard never reaches '{path}'.");
            game.Tap(Key.Tab);
        }
        game.Tap(Key.Enter);
        game.Run(0.6f);
    }

    /// <summary>From the open world tour into the cabin, leaving whatever is offered on the way.</summary>
    public static void FlyTo(this GameHost game, FlightDestination city)
    {
        game.Choose($"{city}/SelectButton");
        var screen = new ScreenDriver(game);
        screen.Press("StartFlightButton");
        foreach (var offer in (string[])["PreFlightBoostPopup", "CelebrityFlightPopup"])
        {
            if (!screen.IsShown(offer)) continue;
            game.RunUntil(() => screen.CanPress($"{offer}/NoThanksButton"));
            screen.Press($"{offer}/NoThanksButton");
        }
        if (game.Data.GetNextSceneType() == ESceneType.Airport)
            game.WaitFor(ESceneType.Airport).GoTo(ESceneType.GameLevel);
        else
            game.WaitFor(ESceneType.GameLevel);
    }
}
