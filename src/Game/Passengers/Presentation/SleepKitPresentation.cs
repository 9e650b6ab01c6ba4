using Engine.Figures;

namespace Sunmerra.Passengers;

/// <summary>Taking a sleep kit from the player, putting the band on and dozing off.</summary>
public sealed class SleepKitPresentation : Presentation
{
    bool isGrabPending;

    /// <summary>The kit has left the player's hand. Raised once for each kit.</summary>
    public event Action? Grabbed;

    /// <summary>Whether the kit is on its way into the hand, or in it.</summary>
    public bool HasHeldSleepKit => isGrabPending || Props.IsShown(Prop.SleepBandInHand);

    /// <summary>Says that a kit is being held out.</summary>
    public void ArmPendingSleepKit()
    {
        CleanUp();
        isGrabPending = true;
    }

    /// <summary>Reaches for it. A hidden passenger wears the band at once.</summary>
    public void BeginTakeSleepKitPresentation()
    {
        var state = Owner.Anim.PlayTakeSleepKit(Owner.IsLeftSideOfAisle);
        if (IsActive)
        {
            Play(PutOn(state));
            return;
        }

        WearSleepBand();
        Owner.Anim.PlaySleep();
    }

    /// <summary>Called by the clip as the hand closes on the kit.</summary>
    public void GrabSleepKit()
    {
        if (!isGrabPending) return;
        isGrabPending = false;
        Props.Show(Prop.SleepBandInHand, mirrored: !Owner.IsLeftSideOfAisle);
        Grabbed?.Invoke();
    }

    /// <summary>Called by the clip as the band goes over the eyes.</summary>
    public void WearSleepBand()
    {
        GrabSleepKit();
        Props.Hide(Prop.SleepBandInHand);
        Props.Show(Prop.SleepBand);
    }

    /// <summary>Called by the clip of waking up.</summary>
    public void RemoveSleepBand() => CleanUp();

    /// <inheritdoc/>
    protected override void CleanUp()
    {
        isGrabPending = false;
        Props.Hide(Prop.SleepBandInHand, Prop.SleepBand);
    }

    IEnumerator<Wait> PutOn(StateId state)
    {
        yield return Wait.For(Owner.Anim.OneCycleOf(state));
        WearSleepBand();
        Owner.Anim.PlayKitToSleep();
    }
}
