namespace Sunmerra.Passengers;

/// <summary>Taking back something that was lost.</summary>
public sealed class LostItemPresentation : Presentation
{
    const float LostItemGrabFallbackSeconds = 1.5f;

    (Prop Looks, Action? DisposeOfBrought)? pending;

    /// <summary>Says that a thing is being held out. What the player brought goes when the hand closes on it.</summary>
    public void ArmPendingLostItem(Prop looks, Action? disposeOfBrought)
    {
        HideProps();
        pending = (looks, disposeOfBrought);
        GrabAtTheLatest(LostItemGrabFallbackSeconds, LostItemGrab);
    }

    /// <summary>Called by the clip as the hand closes on it.</summary>
    public void LostItemGrab()
    {
        if (pending is not var (looks, _)) return;
        Cancel();
        Props.Show(looks, mirrored: !Owner.IsLeftSideOfAisle);
    }

    /// <summary>Puts it away, whether the hand has closed on it or not.</summary>
    public void HideHeldLostItem() => Cancel();

    protected override void CleanUp()
    {
        pending?.DisposeOfBrought?.Invoke();
        pending = null;
        HideProps();
    }

    void HideProps() => Props.Hide(Prop.LostPhone, Prop.LostPassport, Prop.LostWallet);
}
