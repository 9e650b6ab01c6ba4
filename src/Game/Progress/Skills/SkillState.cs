namespace Sunmerra.Progress;

/// <summary>What stands between the player and a skill, money aside.</summary>
public enum SkillState
{
    LockedByLevel = 0,
    LockedByPrerequisite = 1,
    Buyable = 2,
    Owned = 3,
}
