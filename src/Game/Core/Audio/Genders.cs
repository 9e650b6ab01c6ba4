namespace Sunmerra.Core;

/// <summary>The gender of the player's character.</summary>
public enum EPlayerGender
{
    Female = 0,
    Male = 1,
}

/// <summary>
/// The gender of a passenger's voice. Numbered unlike <see cref="EPlayerGender"/>: never cast between them.
/// </summary>
public enum ENpcVoiceGender
{
    Male = 0,
    Female = 1,
}
