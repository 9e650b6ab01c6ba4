using Tests.Flights;

namespace Tests.Hub;

/// <summary>Leaves the boost before a flight, and the celebrities too unless told otherwise.</summary>
sealed class AnsweringOffers : Skill
{
    public bool TakesCelebrities { get; set; }

    public override bool Applies => Scenes.Active.Name == "MainMenu" && Screen.CanPress("Answers/NoThanksButton");

    public override void Act()
    {
        var areCelebrities = Screen.CanPress("CelebrityFlightPopup/AcceptButton");
        Player.PictureOnce(areCelebrities ? "celebrity offer" : "boost offer");
        Player.Press(Player.Pressable(areCelebrities && TakesCelebrities ? "AcceptButton" : "NoThanksButton").First());
    }
}
