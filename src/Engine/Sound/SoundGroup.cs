namespace Engine.Sound;

/// <summary>Which of the mixer's levels a source obeys.</summary>
public enum SoundGroup
{
    Effects,
    Music,
}
