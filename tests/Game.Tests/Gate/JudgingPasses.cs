using Tests.Flights;

namespace Tests.Gate;

/// <summary>Compares the two cities on a pass with the board above it.</summary>
sealed class JudgingPasses : Skill
{
    public override bool Applies => Screen.CanPress("TicketRoot/Approve");

    public override void Act()
    {
        Body.Stand();
        Game.Run(0.5f);
        Player.PictureOnce("a pass");
        var isRight = Screen.Read("PassFrom/Value") == Screen.Read("Stage/Board/From")
            && Screen.Read("PassTo/Value") == Screen.Read("Stage/Board/To");
        Player.Press(isRight ? "Approve" : "Deny");
    }
}
