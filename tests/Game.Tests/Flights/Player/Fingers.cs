using Engine.Interface;
using Platform.Pages;

namespace Tests.Flights;

/// <summary>How the test player presses what may or may not be there, as one does who looks around in menus.</summary>
static class Fingers
{
    const int MostNotches = 40;

    extension(TestPlayer player)
    {
        /// <summary>Deals with lessons, tours and ads until nothing interrupts any more.</summary>
        public void Settle() => player.WaitUntil(() => player.Repertoire.SkillFor(Occasion.Interruption) is null);

        /// <summary>Presses something if that becomes possible in a moment.</summary>
        public bool TryPress(string path, float seconds = 1)
        {
            if (!player.Game.TryRunUntil(() => player.Screen.CanPress(path), seconds)) return false;
            player.Press(player.Screen.FindAll<Element>(path).First(player.Screen.CanPress));
            return true;
        }

        /// <summary>Scrolls to something and presses it, unless it stays out of reach.</summary>
        public bool TryPress(Element element)
        {
            for (var notches = 0; element.IsAlive() && element.IsActive && notches < MostNotches; notches++)
            {
                if (player.Screen.CanPress(element))
                {
                    player.Press(element);
                    return true;
                }
                if (element.Object.GetInParents<ScrollView>() is not { } list) break;
                var (before, way) = (list.Offset, element.ScreenCenter - list.ScreenCenter);
                var outside = Vector2.Abs(way) - list.ScreenRect.Size / 2;
                player.Desk.Scroll(list, -Math.Sign(outside.X > outside.Y ? way.X : way.Y));
                if (Maths.IsAbout(list.Offset, before)) break;
            }
            return false;
        }

        /// <summary>The buttons at a path that the open screens have, also those that are scrolled away.</summary>
        public List<Button> Buttons(string path) => [.. player.Screen.FindAll<Button>(path)];

        /// <summary>Sits through the video that was just asked for, or leaves it early. False if none came.</summary>
        public bool SeeVideo(bool leavesEarly = false)
        {
            if (!player.Game.TryRunUntil(() => AdPage.IsOpen, seconds: 3)) return false;
            player.Game.Run(0.5f);
            if (leavesEarly) player.Desk.Tap(Key.Escape);
            player.Game.RunUntil(() => !AdPage.IsOpen);
            player.Game.Run(1);
            return true;
        }

        /// <summary>Presses a button that plays a video as soon as one is ready, and sees it.</summary>
        public bool TryWatch(string button, bool leavesEarly = false)
        {
            if (!player.Game.TryRunUntil(() => player.Screen.CanPress(button), seconds: 1)) return false;
            player.Game.AwaitVideo();
            return player.TryPress(button) && player.SeeVideo(leavesEarly);
        }
    }
}
