using Engine.Interface;
using Tests.Flights;

namespace Tests.Hub;

/// <summary>Reads and closes the cards for a promotion, a new city and a grand course.</summary>
sealed class TakingCongratulations : Skill
{
    static readonly string[] Answers =
    [
        "PromotionPanel/OkButton", "WorldTourPanel/PurchaseSuccessPanel/CloseButton",
        "TrainingPanel/PurchaseSuccessPanel/CloseButton",
    ];

    public override bool Applies => Scenes.Active.Name == "MainMenu" && Answers.Any(Screen.CanPress);

    public override void Act()
    {
        var answer = Answers.First(Screen.CanPress);
        Player.PictureOnce(answer.Split('/')[0]);
        Player.Press(Screen.Find<Button>(answer));
    }
}
