using Engine.Interface;

namespace Sunmerra.Progress;

/// <summary>One thing that the player can learn.</summary>
public class SkillSo : Asset
{
    /// <summary>The cost of a skill that is granted by itself once its level is reached.</summary>
    public const int Free = -1;

    /// <summary>
    /// What the player reads. The saved id is made of it, so renaming takes the skill from its owners.
    /// </summary>
    [Authored] public string SkillName { get; init; } = "";

    /// <summary>The price in coins; -1 grants it for nothing.</summary>
    [Authored(Min = Free)] public int Cost { get; init; }

    /// <summary>The level, as the player sees it, from which it can be learnt.</summary>
    [Authored(Min = 1)] public int RequiredCharacterLevel { get; init; } = 1;

    /// <summary>What it is good for.</summary>
    [Authored] public virtual string Description { get; init; } = "";

    /// <summary>Its sign; screens show the state around it.</summary>
    [Authored] public Sprite AvailableIcon { get; init; } = null!;

    /// <summary>Another sign for as long as it is locked, if it is to have one.</summary>
    [Authored] public Sprite? LockedIcon { get; init; }

    /// <summary>Another for once it is learnt.</summary>
    [Authored] public Sprite? OwnedIcon { get; init; }

    /// <summary>The key under which the save remembers it.</summary>
    public string SkillID => field ??= IdOf(SkillName);

    /// <summary>The sign of a state; the usual one where it has none of its own.</summary>
    public Sprite GetIconForState(SkillItemState state) => state switch
    {
        SkillItemState.Owned => OwnedIcon,
        SkillItemState.Locked => LockedIcon,
        _ => null,
    } ?? AvailableIcon;

    /// <summary>"Duty Free" becomes "duty_free".</summary>
    internal static string IdOf(string name) => name.ToLowerInvariant().Replace(' ', '_');
}
