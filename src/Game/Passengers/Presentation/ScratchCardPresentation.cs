using Engine.Figures;
using Engine.Sound;
using Sunmerra.Core;

namespace Sunmerra.Passengers;

/// <summary>Taking a scratch card, scratching it with a coin and taking the result well or badly.</summary>
public sealed class ScratchCardPresentation : Presentation
{
    const float ScratchCardGrabFallbackSeconds = 1.2f;

    bool isLeft;
    SoundSource? scratching;

    /// <summary>Whether a card is being held out and has not been taken yet.</summary>
    public bool IsGrabPending { get; private set; }

    /// <summary>True until the passenger is back in an idle.</summary>
    public bool IsScratchCardActive { get; private set; }

    /// <summary>Says that a card is being held out.</summary>
    public void ArmPendingScratchCard()
    {
        IsGrabPending = true;
        Props.Hide(Prop.ScratchCard, Prop.ScratchCoin);
    }

    /// <summary>Plays it all through. For a hidden passenger it is over at once.</summary>
    public void BeginScratchCardPresentation(ScratchCardResult result)
    {
        (IsScratchCardActive, isLeft) = (true, Owner.IsLeftSideOfAisle);
        if (!IsActive)
        {
            Cancel();
            return;
        }

        GrabAtTheLatest(ScratchCardGrabFallbackSeconds, GrabScratchCard);
        Play(Scratch(Owner.Anim.PlayScratchCard(isLeft), result));
    }

    /// <summary>Called by the clip as the hand closes on the card.</summary>
    public void GrabScratchCard()
    {
        if (!IsGrabPending) return;
        IsGrabPending = false;
        Props.Show(Prop.ScratchCard, mirrored: !isLeft);
        Props.Show(Prop.ScratchCoin, mirrored: !isLeft);
    }

    /// <summary>Ends it where it is, with empty hands.</summary>
    public void HideHeldScratchCard() => Cancel();

    protected override void CleanUp()
    {
        Hush();
        Props.Hide(Prop.ScratchCard, Prop.ScratchCoin);
        if (IsScratchCardActive) Owner.IsInTask = false;
        (IsGrabPending, IsScratchCardActive) = (false, false);
    }

    protected override void OnDisable() => Hush();

    IEnumerator<Wait> Scratch(StateId state, ScratchCardResult result)
    {
        Hush();
        scratching = ESoundType.ScratchCardScratching.Play();
        yield return Wait.For(Owner.Anim.OneCycleOf(state));
        Hush();
        Props.Hide(Prop.ScratchCoin); // The hand opens now, and would let it float.

        var reaction = Owner.Anim.PlayScratchCardReaction(result, isLeft);
        NpcSoundManager.Instance.TryPlayInteractionSound(result switch
        {
            ScratchCardResult.Prize => ENpcSoundType.ScratchCardGood,
            ScratchCardResult.MoneyBack => ENpcSoundType.ScratchCardNeutral,
            _ => ENpcSoundType.ScratchCardBad,
        }, Owner);
        yield return Wait.For(Owner.Anim.CrossFadeToRandomIdleFromState(reaction));
        Cancel();
    }

    void Hush()
    {
        scratching?.StopSound();
        scratching = null;
    }
}
