using Sunmerra.Core;
using Sunmerra.Flow;

namespace Tests.Flights;

/// <summary>The test player's way from one flight's summary to the next flight.</summary>
static class BetweenFlights
{
    /// <summary>Takes the pay and waits for the room.</summary>
    public static void Collect(this TestPlayer player)
    {
        player.Body.Stand();
        player.WaitUntil(() => player.Screen.CanPress("CollectButton"), seconds: 20);
        player.Game.Run(1);
        player.Desk.Picture("summary");
        player.Press("CollectButton");
        player.Game.WaitFor(ESceneType.CharacterRoom);
    }

    /// <summary>Goes to the tablet and watches the money count up.</summary>
    public static void PickUpTablet(this TestPlayer player)
    {
        player.WaitUntil(() => Scenes.Active.Name == "MainMenu" && !LoadingScreenUI.Instance.IsShown);
        player.WaitUntil(() => player.ChooseTarget() is not null && !InputLocks.IsLocked(Controls.Hands));
        player.Game.Run(0.5f);
        player.PictureOnce("room");
        player.Attend(player.ChooseTarget()!);
        player.WaitUntil(() => player.Screen.CanPress("PlayButton"));
        player.Game.Run(5);
        player.Desk.Picture("tablet");
    }

    /// <summary>Buys a route if asked to, chooses one and starts.</summary>
    public static void ChooseRoute(this TestPlayer player, bool buys)
    {
        player.PickUpTablet();
        player.Press("PlayButton");
        if (buys)
        {
            player.Press("BuyButton");
            player.PictureOnce("buying a route");
        }
        player.WaitUntil(() => player.Pressable("SelectButton").Any());
        player.Press(player.Pressable("SelectButton").Last());
        player.Game.Run(2);
        player.Desk.Picture("route");
        player.Press("StartFlightButton");
        player.PictureOnce("leaving");
    }
}
