using Engine.Figures;

namespace Sunmerra.Passengers;

/// <summary>Taking a sleep kit from the player, putting the band on and dozing off.</summary>
public sealed class SleepKitPresentation : Presentation
{
    /// <summary>Whether a kit is being held out and has not been taken yet.</summary>
    public bool IsGrabPending { get; private set; }

    /// <summary>Whether a kit is on its way to the hand, or in it.</summary>
    public bool HasHeldSleepKit => IsGrabPending || Props.IsShown(Prop.SleepBandInHand);

    /// <summary>Whether the passenger has a kit, from reaching for it until waking up.</summary>
    public bool HasSleepKit => HasHeldSleepKit || Props.IsShown(Prop.SleepBand);

    /// <summary>Says that a kit is being held out.</summary>
    public void ArmPendingSleepKit()
    {
        HideSleepBand();
        IsGrabPending = true;
    }

    /// <summary>Reaches for it. A hidden passenger is asleep at once.</summary>
    public void BeginTakeSleepKitPresentation()
    {
        if (IsActive) Play(PutOn(Owner.Anim.PlayTakeSleepKit(Owner.IsLeftSideOfAisle)));
        else Owner.Sleep.FallAsleep(playSleep: true);
    }

    /// <summary>Called by the clip as the hand closes on the kit.</summary>
    public void GrabSleepKit()
    {
        if (!IsGrabPending) return;
        IsGrabPending = false;
        Props.Show(Prop.SleepBandInHand, mirrored: !Owner.IsLeftSideOfAisle);
    }

    /// <summary>Puts the band over the eyes. The clip calls it at that moment.</summary>
    public void WearSleepBand()
    {
        HideHeldSleepKit();
        EnsureSleepBandOnHead();
    }

    /// <summary>Lets somebody who was never seen to take a kit sleep with a band all the same.</summary>
    public void EnsureSleepBandOnHead()
    {
        Props.Hide(Prop.SleepBandInHand);
        Props.Show(Prop.SleepBand);
    }

    /// <summary>Empties the hand, and waits for no kit any more.</summary>
    public void HideHeldSleepKit()
    {
        IsGrabPending = false;
        Props.Hide(Prop.SleepBandInHand);
    }

    /// <summary>Does away with the band, held or worn.</summary>
    public void HideSleepBand()
    {
        HideHeldSleepKit();
        Props.Hide(Prop.SleepBand);
    }

    /// <summary>Called by the clip of waking up.</summary>
    public void RemoveSleepBand() => HideSleepBand();

    protected override void CleanUp() => HideSleepBand();

    IEnumerator<Wait> PutOn(StateId state)
    {
        yield return Wait.For(Owner.Anim.OneCycleOf(state));
        Owner.Anim.PlayKitToSleep();
        Owner.Sleep.FallAsleep(playSleep: false);
    }
}
