using Tests.Flights;

namespace Tests.Hub;

sealed class TakingPromotions : Skill
{
    public override bool Applies => Scenes.Active.Name == "MainMenu" && Screen.CanPress("PromotionPanel/OkButton");

    public override void Act()
    {
        Player.PictureOnce("promotion");
        Player.Press(Player.Pressable("OkButton").First());
    }
}
