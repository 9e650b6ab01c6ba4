namespace Sunmerra.Progress;

/// <summary>The three looks of a skill in a list, which does not tell one kind of lock from another.</summary>
public enum SkillItemState
{
    Owned = 0,
    Available = 1,
    Locked = 2,
}
