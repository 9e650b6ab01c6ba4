using Sunmerra.Cabin;
using Sunmerra.Service;
using Tests.Flights;

namespace Tests.Service;

/// <summary>The stock on the trolley rolls along with whoever pushes it.</summary>
sealed class StockHandling : Handling
{
    public override bool Covers(BaseObject thing) => thing is ICartServiceStock;

    public override bool IsAtHand(BaseObject thing) => Hands.IsPushing;

    public override void Use(BaseObject thing) => Player.ObeyThePrompt(moment: TestPlayer.Task, looksOn: true);
}
