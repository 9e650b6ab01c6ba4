using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Passengers;
using Sunmerra.Service;

namespace Sunmerra.Care;

/// <summary>Takes the napkin: the passenger dabs the nose, and is relieved.</summary>
public sealed class NosebleedRelease() : ErrandRelease(nameof(NapkinObject))
{
    const float ReliefSeconds = 0.9f;

    public override GameIconId Icon => GameIconId.Napkin;

    protected override Errand Errand => NosebleedRuntime.Current;

    protected override async Task Receive(NpcPassenger passenger, BaseObject thing)
    {
        var isLeft = passenger.IsLeftSideOfAisle;
        passenger.Serve.ShowHandNapkin(thing.Object);
        PlayerHands.Instance.TurnInto(passenger.Props.Find(Prop.Napkin)!);
        passenger.Anim.PlayNosebleedWipe(isLeft);
        var wiping = Run(passenger.Anim.OneCycleOf(PassengerStates.NosebleedWipe.For(isLeft)));
        await Wait.Until(() => !wiping.IsRunning, Lifetime);

        NpcSoundManager.Instance.TryPlayInteractionSound(ENpcSoundType.NosebleedThanks, passenger);
        passenger.Anim.PlayNosebleedRelief();
        await Wait.Seconds(ReliefSeconds, Lifetime);
        passenger.Serve.HideHandNapkin();
    }
}

/// <summary>The errand for a napkin.</summary>
public sealed class NosebleedRuntime : Errand
{
    public static NosebleedRuntime Current => World.Local<NosebleedRuntime>();

    public override NpcBehavior Behavior => NpcBehavior.Nosebleed;

    public override SatisfactionType Score => SatisfactionType.HelpNosebleed;

    public override ErrandRelease? TargetRelease =>
        AssignedPassenger.IfAlive()?.Object.GetInChildren<NosebleedRelease>(includeInactive: true);
}
