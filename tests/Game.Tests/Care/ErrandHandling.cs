using Sunmerra.Cabin;
using Sunmerra.Care;
using Sunmerra.Passengers;
using Tests.Service;

namespace Tests.Care;

/// <summary>Hands a waiting guest what is already in the hands, and stays to see the thanks.</summary>
sealed class ErrandHandling : OrderHandling
{
    public override bool Covers(BaseObject thing) => (thing as NPCInteractable)?.GetServingArea() is ErrandRelease;

    public override bool CallsForAttention(BaseObject thing) => thing.IsMarked && thing.IsInteractable();

    public override BaseObject FirstStop(BaseObject thing) => thing;

    public override void Use(BaseObject thing)
    {
        Player.ObeyThePrompt(moment: Flights.TestPlayer.Task);
        Player.Watch(AimPoint(thing), seconds: 3);
    }
}
