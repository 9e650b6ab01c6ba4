using Engine.Figures;

namespace Sunmerra.Passengers;

/// <summary>Taking a sleep kit from the player, putting the band on and dozing off.</summary>
public sealed class SleepKitPresentation : Presentation
{
    /// <summary>Whether a kit is being held out and has not been taken yet.</summary>
    public bool IsGrabPending { get; private set; }

    /// <summary>Says that a kit is being held out.</summary>
    public void ArmPendingSleepKit()
    {
        CleanUp();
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
        CleanUp();
        Props.Show(Prop.SleepBand);
    }

    /// <summary>Called by the clip of waking up.</summary>
    public void RemoveSleepBand() => CleanUp();

    /// <inheritdoc/>
    protected override void CleanUp()
    {
        IsGrabPending = false;
        Props.Hide(Prop.SleepBandInHand, Prop.SleepBand);
    }

    IEnumerator<Wait> PutOn(StateId state)
    {
        yield return Wait.For(Owner.Anim.OneCycleOf(state));
        Owner.Anim.PlayKitToSleep();
        Owner.Sleep.FallAsleep(playSleep: false);
    }
}
