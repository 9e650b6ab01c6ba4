using Sunmerra.Cabin;
using Sunmerra.Passengers;
using Tests.Flights;
using Tests.Passengers;

namespace Tests.DutyFree;

/// <summary>Somebody who owes money is a guest like any other.</summary>
sealed class PayerHandling : GuestHandling
{
    public override bool Covers(BaseObject thing) => thing is NPCObject;
}

/// <summary>Copies the listed price onto the terminal's keys.</summary>
sealed class TypingPrices : Skill
{
    public override Occasion Occasion => Occasion.Work;

    public override bool Applies => Screen.IsShown("Numpad");

    public override void Act()
    {
        Body.Stand();
        Player.Press("KeyCancel");
        foreach (char digit in Screen.Read("BasePriceText").Where(char.IsAsciiDigit)) Player.Press($"Key{digit}");
        Player.PictureOnce("payment typed");
        Player.Press("KeyEnter");
    }
}
