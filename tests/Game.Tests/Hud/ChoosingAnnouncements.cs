/*
 * Learns which caller is due from the name of the open modal's first control, because that same
 * name leads to both the caller's button and its card.
 */
using Engine.Interface;
using Sunmerra.Hud;
using Tests.Flights;

namespace Tests.Hud;

/// <summary>Presses the caller that is lit, then its announcement.</summary>
sealed class ChoosingAnnouncements : Skill
{
    public override bool Applies => Screen.CanPress("Callers/Preboarding");

    public override void Act()
    {
        var due = World.First<InterphoneUIManager>()!.Object.Require<Modal>().First!.Object.Name;
        Game.Run(0.4f);
        Player.Press(Screen.Find<Button>($"Callers/{due}"));
        Player.PictureOnce("interphone");
        Player.Press(Screen.Find<Button>($"{due}Card/Announce"));
    }
}
