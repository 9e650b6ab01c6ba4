/*
 * Runs a passenger's complaint about the cabin temperature up to the player's answer.
 * BeginComplaint stores the kind that picks the animations, so it has to come before StartAdjust,
 * which lets the player at the thermostat and waits in Adjust for the outcome. Success, failure
 * and having no attendant all end in Resolve, which raises the event; ForceCancel ends the
 * complaint without it.
 */
using Sunmerra.Books;
using Sunmerra.Core;

namespace Sunmerra.Passengers;

/// <summary>Being too hot or too cold, until the player has seen to the thermostat.</summary>
public sealed class NpcCabinTemperatureController : Presentation
{
    IAttendantTools? attendant;
    bool isPresenting;

    /// <summary>What is wrong.</summary>
    public CabinTemperatureKind Kind { get; private set; }

    bool IsHot => Kind == CabinTemperatureKind.Hot;

    /// <summary>Fans the face, or shivers.</summary>
    public void BeginComplaint(CabinTemperatureKind kind)
    {
        Kind = kind;
        Owner.Anim.PlayCabinTemperatureEnter(IsHot);
    }

    /// <summary>Lets the player adjust it. "CabinTemperatureResolved" follows, whether she succeeds or not.</summary>
    public void StartAdjust()
    {
        if (!Owner.NeedsCabinTemperatureAdjust || isPresenting) return;
        // Left null for an inactive passenger, whose complaint then resolves at once and without
        // the error below.
        attendant = IsActive ? World.First<IAttendantTools>() : null;
        if (attendant is not null)
        {
            Play(Adjust(attendant));
            return;
        }
        if (IsActive) Log.Error("NpcCabinTemperatureController: PlayerCharacterModelController missing.");
        Resolve(isAtRest: false);
    }

    /// <summary>Ends the complaint, without the event.</summary>
    public void ForceCancel()
    {
        if (!isPresenting && !Owner.NeedsCabinTemperatureAdjust) return;
        Cancel();
        Finish(NpcBehavior.CabinTemperature, isAtRest: false);
    }

    protected override void CleanUp()
    {
        PutPanelAway();
        isPresenting = false;
    }

    IEnumerator<Wait> Adjust(IAttendantTools tools)
    {
        isPresenting = true;
        // Null means no answer yet, so the wait ends on false as well as on true.
        bool? succeeded = null;
        tools.BeginCabinTemperatureAdjust(Kind, success => succeeded = success);
        yield return Wait.Until(() => succeeded is not null);
        PutPanelAway();
        if (succeeded == true)
        {
            FlightScore.Current.Add(SatisfactionType.ResolveCabinTemperature);
            Owner.Anim.PlayCabinTemperatureExit(IsHot);
            yield return Wait.For(Leave(NpcAnimator.CabinTemperatureExitStateHash(IsHot)));
            NpcSoundManager.Instance.TryPlayInteractionSound(ENpcSoundType.TemperatureThanks, Owner);
        }
        Resolve(isAtRest: succeeded == true && !Owner.IsAwaitingFixSeat);
    }

    void PutPanelAway()
    {
        attendant?.EndCabinTemperatureAdjust();
        // Forgetting it makes a repeated call do nothing: Adjust puts the panel away, and Resolve
        // comes here again through CleanUp.
        attendant = null;
    }

    void Resolve(bool isAtRest)
    {
        // Goes before the event, so that a listener already finds isPresenting false.
        CleanUp();
        Finish(NpcBehavior.CabinTemperature, isAtRest);
        EventManager.Trigger(new CabinTemperatureResolved(Owner));
    }
}
