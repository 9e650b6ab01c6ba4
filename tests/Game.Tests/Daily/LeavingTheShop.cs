using Engine.Interface;
using Tests.Flights;

namespace Tests.Daily;

/// <summary>The shop opens by itself for a player who is short of gems.</summary>
sealed class LeavingTheShop : Skill
{
    public override int Urgency => 100;

    public override bool Applies => Screens.TopModal?.Object.GetInParents<Canvas>()?.Object.Name == "ShopScreens";

    public override void Act() => Desk.Tap(Key.Escape);
}
