/*
 * Applies while TakeOffSeat reports the player seated for the cutscene, and then just stands and
 * asks for a picture.
 */
using Sunmerra.Cabin;
using Tests.Flights;

namespace Tests.Cabin;

/// <summary>Waits on the jump seat.</summary>
sealed class SittingStill : Skill
{
    public override Occasion Occasion => Occasion.Leisure;

    public override bool Applies => TakeOffSeat.PlayerSeatedForCutscene;

    public override void Act()
    {
        Body.Stand();
        Player.PictureOnce("on the jump seat");
    }
}
