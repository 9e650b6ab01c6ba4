/*
 * Answers the first tutorial with a short walk and a sweep of the view.
 */
using Sunmerra.Core;
using Tests.Flights;

namespace Tests.Hud;

/// <summary>Walks a step and looks about, as the first tutorial asks.</summary>
sealed class LearningToMove : Skill
{
    public override int Urgency => -2;

    public override bool Applies => Screen.IsShown("TutorialNameText");

    public override void Act()
    {
        var title = Screen.Read("TutorialNameText");
        Game.Run(0.8f);
        Player.PictureOnce(title);
        Desk.Hold(GameKeys.Forward);
        Game.Run(0.15f);
        Body.Stand();
        for (var frame = 0; frame < 30; frame++)
        {
            // Fifteen frames at -12 and fifteen at 12 cancel out, so the view ends where it began.
            Desk.Look(new(frame < 15 ? -12 : 12, 0));
            Game.Step();
        }
    }
}
