using Sunmerra.Core;

namespace Sunmerra.Requests;

/// <summary>What the player carries down the aisle to hand out: a fan of scratch cards, or sleep masks.</summary>
public sealed class HandOutStack : Component
{
    const float RiseSeconds = 0.3f;

    /// <summary>From its place in view to below the picture's edge.</summary>
    static readonly Vector3 Lowered = new(0, -0.25f, 0);

    /// <summary>Each of its children is one card.</summary>
    [Child] SceneObject scratchCardDeck = null!;

    [Child] SceneObject sleepBands = null!;

    /// <summary>Brings the full stack for an order into view, until the scope ends.</summary>
    public void Show(OrderType order, Scope scope)
    {
        var stack = order == OrderType.ScratchCard ? scratchCardDeck : sleepBands;
        foreach (var piece in stack.Children) piece.SetActive(true);
        stack.SetActive(true);
        Object.LocalPosition = Lowered;
        Object.TweenLocalMove(Vector3.Zero, RiseSeconds).Eased(Ease.OutCubic);
        scope.Add(() => stack.IfAlive()?.SetActive(false));
    }

    /// <summary>Takes the top card off the deck.</summary>
    public void ConsumeOneScratchCardFromDeck() =>
        scratchCardDeck.Children.LastOrDefault(card => card.IsActiveSelf)?.SetActive(false);
}
