using Sunmerra.Cabin;
using Sunmerra.Emergencies;
using Sunmerra.Passengers;
using Tests.Cabin;
using Tests.Flights;
using Tests.Service;

namespace Tests.Emergencies;

/// <summary>Turns to somebody who is hurt or sick once they are marked, and stays to see them recover.</summary>
sealed class PatientHandling : OrderHandling
{
    public override bool Covers(BaseObject thing) =>
        thing is NPCInteractable guest && guest.GetServingArea() is PatientRelease;

    public override bool CallsForAttention(BaseObject thing) => thing.IsInteractable() && thing.IsMarked;

    public override BaseObject? FirstStop(BaseObject thing) => thing;

    public override void Use(BaseObject thing)
    {
        Player.ObeyThePrompt(moment: TestPlayer.Task);
        Player.LingerOnce($"{TestPlayer.Task} relieved", AimPoint(thing), seconds: 1.6f);
    }
}

/// <summary>Sprays from a step away.</summary>
sealed class FireHandling : PlaceHandling
{
    public override float ViewAlongTheAisle => 0.5f;

    public override bool Covers(BaseObject thing) => thing is FirePointRelease;
}
