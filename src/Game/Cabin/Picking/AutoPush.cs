namespace Sunmerra.Cabin;

/// <summary>Lets a player who walks up to a cart take hold of it, but not of the one just let go of.</summary>
[Authored]
public sealed class AutoPush
{
    BaseObject? blocked;

    /// <summary>Whether a cart nearby becomes the target without being aimed at.</summary>
    public bool ProximityEnabled { get; init; } = true;

    /// <summary>Metres around the player that count as nearby.</summary>
    public float ProximityRadius { get; init; } = 1.5f;

    /// <summary>
    /// A cart wins over what is aimed at if its squared distance is smaller by the square of this; 0 turns that off.
    /// </summary>
    public float OverrideMargin { get; init; } = 0.6f;

    /// <summary>Metres that the player must go from a released cart before it is taken by itself again.</summary>
    public float ReacquireDistance { get; init; } = 2.75f;

    public void Block(BaseObject? cart) => blocked = cart;

    public bool IsBlocked(BaseObject cart) => cart == blocked;

    public void LiftBlockIfFar(Vector3 player)
    {
        float far = MathF.Max(ProximityRadius, ReacquireDistance);
        if (!blocked.IsAlive() || Ground.Distance(blocked.Object.Position, player) >= far) blocked = null;
    }

    /// <summary>The target of a player with free hands: what is aimed at, or a cart that is clearly nearer.</summary>
    public BaseObject? Prefer(BaseObject? aimedAt, Vector3 player, Vector3 eyes, TargetPicker picker)
    {
        if (!ProximityEnabled || aimedAt is IPushable) return aimedAt;
        (var cart, float squared) = picker.NearestPushable(player, eyes, ProximityRadius, blocked);
        if (cart is null || aimedAt is null) return cart ?? aimedAt;

        float aimedSquared = (aimedAt.Object.Position - player).Flat().LengthSquared();
        return OverrideMargin > 0 && squared + OverrideMargin * OverrideMargin < aimedSquared ? cart : aimedAt;
    }
}
