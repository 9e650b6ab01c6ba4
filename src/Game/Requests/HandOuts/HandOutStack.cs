using Engine.Picture;
using Sunmerra.Cabin;

namespace Sunmerra.Requests;

/// <summary>What the player carries down the aisle to hand out: a fan of scratch cards, or sleep masks.</summary>
public sealed class HandOutStack : Component
{
    const float RiseSeconds = 0.3f;

    /// <summary>Seconds in which a piece is brought to the hand that reaches for it.</summary>
    const float GivingSeconds = 0.9f;

    /// <summary>From its place in view to below the picture's edge.</summary>
    static readonly Vector3 Lowered = new(0, -0.25f, 0);

    /// <summary>Each of its children is one card, the top one last.</summary>
    [Child] SceneObject scratchCardDeck = null!;

    /// <summary>And one mask.</summary>
    [Child] SleepKitVisual sleepBands = null!;

    /// <summary>Whichever is shown lies on it.</summary>
    [Child] SceneObject hand = null!;

    /// <summary>Brings the full deck into view, or puts it away.</summary>
    public void ShowScratchCardDeckVisual(bool isShown) => Show(scratchCardDeck, isShown);

    /// <summary>The same for the masks.</summary>
    public void ShowSleepBandVisual(bool isShown) => Show(sleepBands.Object, isShown);

    /// <summary>Brings the top piece to the hand that reaches for it, which has it already.</summary>
    public void Give(SceneObject taken)
    {
        if (TakeTop(scratchCardDeck.IsActiveSelf ? scratchCardDeck : sleepBands.Object) is not { } top) return;
        var seen = top.GetInChildren<Model>(true)!.Object;
        float size = seen.WorldScale.X / taken.WorldScale.X;
        PlayerHands.Instance.Bring(taken, (seen.Position, seen.Rotation), GivingSeconds, size);
    }

    static SceneObject? TakeTop(SceneObject stack)
    {
        var top = stack.Children.LastOrDefault(piece => piece.IsActiveSelf);
        top?.SetActive(false);
        return top;
    }

    void Show(SceneObject stack, bool isShown)
    {
        stack.SetActive(isShown);
        hand.SetActive(isShown);
        if (!isShown) return;
        foreach (var piece in stack.Children) piece.SetActive(true);
        Object.LocalPosition = Lowered;
        Object.TweenLocalMove(Vector3.Zero, RiseSeconds).Eased(Ease.OutCubic);
    }

    // Nothing here calls what follows.

    /// <summary>Takes the top card off the deck; false when none is left.</summary>
    public bool ConsumeOneScratchCardFromDeck() => TakeTop(scratchCardDeck) is not null;
}

/// <summary>Marks the sleep masks that the player carries.</summary>
public sealed class SleepKitVisual : Component;
