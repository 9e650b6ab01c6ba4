/*
 * Stands the body still and watches the view ahead for up to two seconds while a continue hint
 * shows, then presses Enter only if the hint is still there.
 */
using Engine.Interface;
using Tests.Flights;

namespace Tests.Hud;

/// <summary>Reads a lesson that waits for a key.</summary>
sealed class ReadingLessons : Skill
{
    public override int Urgency => -1;

    public override bool Applies => Screens.TopModal is null && Screen.IsShown("ContinueHint");

    public override void Act()
    {
        var title = Screen.Read("TutorialView");
        Body.Stand();
        Player.Watch(Body.Ahead(Body.Eyes.Position + Body.Eyes.Forward), seconds: 2);
        if (!Applies) return;
        Desk.Picture($"lesson {title}");
        Desk.Tap(Key.Enter);
        Game.Run(0.5f);
    }
}
