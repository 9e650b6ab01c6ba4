namespace Sunmerra.Flow;

/// <summary>What the hand of a hint does.</summary>
public enum TutorialHandAnimationType
{
    None = 0,
    MoveJoystick = 1,
    LookDrag = 2,
    SelectTap = 3,
}
