using Engine.Figures;

namespace Sunmerra.PlayerBody;

/// <summary>A part of the player's model that a timeline can move.</summary>
public enum PlayerModelSocketId
{
    CharacterAnimator = 0,
    MaskRoot = 1,
    MaskInner = 2,
    AirBelt = 3,
    LifeVest = 4,
}

/// <summary>Names the parts of a character's model that others need. It lies on the model's root.</summary>
public sealed class PlayerModelSockets : Component
{
    /// <summary>The oxygen mask of the safety briefing, with its tube.</summary>
    [Authored] SceneObject? maskRoot;

    /// <summary>The mask's cup.</summary>
    [Authored] SceneObject? maskInner;

    /// <summary>The demonstration belt.</summary>
    [Authored] SceneObject? airBeltRoot;

    /// <summary>The life vest.</summary>
    [Authored] SceneObject? lifeVestRoot;

    /// <summary>Moves the body.</summary>
    [Authored] public Animator CharacterAnimator { get; private set; } = null!;

    /// <summary>Wears every outfit in turn; its skeleton, and all that hangs on it, stays.</summary>
    [Authored] public Figure OutfitRenderer { get; private set; } = null!;

    /// <summary>What the profile photo frames.</summary>
    [Authored] public SceneObject CameraHeadBone { get; private set; } = null!;

    /// <summary>What a track for that socket moves.</summary>
    public SceneObject? ResolveAnimator(PlayerModelSocketId socket) => socket switch
    {
        PlayerModelSocketId.CharacterAnimator => CharacterAnimator.Object,
        PlayerModelSocketId.MaskInner => maskInner,
        _ => ResolvePropRoot(socket),
    };

    /// <summary>What must be switched on for that socket to be seen; nothing for the body.</summary>
    public SceneObject? ResolvePropRoot(PlayerModelSocketId socket) => socket switch
    {
        PlayerModelSocketId.MaskRoot or PlayerModelSocketId.MaskInner => maskRoot,
        PlayerModelSocketId.AirBelt => airBeltRoot,
        PlayerModelSocketId.LifeVest => lifeVestRoot,
        _ => null,
    };
}
