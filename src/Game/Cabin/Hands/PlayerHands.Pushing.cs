namespace Sunmerra.Cabin;

// A hand on the bar of what is wheeled, while it has nothing else to do.
public sealed partial class PlayerHands
{
    /// <summary>
    /// Metres to the right of the eyes beyond which the left arm would cross the picture, and beyond which it lets go.
    /// </summary>
    const float RightSide = 0.12f, FarRightSide = 0.2f;

    /// <summary>
    /// Metres beside a cart's line from which its bar is out of reach, behind the wall of the galley.
    /// </summary>
    const float OutOfLine = 0.35f;

    /// <summary>Seconds for which the hand stays off the bar after serving, for the next thing may follow.</summary>
    const float ServingPause = 1.5f;

    /// <summary>Metres a second from which a trolley is wheeled on and not served from.</summary>
    const float Rolling = 0.2f;

    float servesUntil;

    /// <summary>What is pushed along the aisle, or wheeled to it.</summary>
    static PushableObject? Wheeled => Interactor.InstanceIfExists is not { } hands ? null
        : hands.Pushing ?? (hands.GetHeldObject() is { IsCart: true } held ? held.Object.Get<PushableObject>() : null);

    /// <summary>Whether she gives out things from what stands before her: a fist on its bar would be in the way.</summary>
    bool IsServing => Clock.Time < servesUntil && HandsAtEdge.Instance.WalkingSpeed < Rolling;

    void KeepHandOnBar()
    {
        if (Interactor.InstanceIfExists?.GetHeldObject() is { IsCart: false }) servesUntil = Clock.Time + ServingPause;
        if (IsServing || Wheeled is not { Bar: { } bar } cart || !IsInReach(cart)) return;
        bool isLeft = AsideOf(cart) < RightSide;
        if ((isLeft ? lefts : rights).TrueForAll(static hand => hand.IsAtRest)) LayOnBar(cart, bar, isLeft);
    }

    void LayOnBar(PushableObject cart, HandPlace bar, bool isLeft)
    {
        var place = isLeft ? bar.InOtherHand() : bar;
        HandFor(null, isLeft ? lefts : rights).Begin(place.Hold, null, static () => true, () =>
            cart.IsAlive() && cart == Wheeled && !IsServing && IsInReach(cart)
                && (isLeft ? AsideOf(cart) < FarRightSide : AsideOf(cart) > RightSide)
                ? place.On(cart.Object, cart.Object.Rotation)
                : null);
    }

    bool IsInReach(PushableObject cart) => !cart.IsBeingPushed
        || MathF.Abs(Vector3.Transform(
            Object.Position - cart.Object.Position, Quaternion.Inverse(cart.PushFacing)).X) < OutOfLine;

    float AsideOf(PushableObject cart) => Object.ToLocal(cart.Object.Position).X;
}
