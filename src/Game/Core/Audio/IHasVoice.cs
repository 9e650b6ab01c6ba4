namespace Sunmerra.Core;

/// <summary>All that the sound of the game needs to know of a passenger.</summary>
public interface IHasVoice
{
    ENpcVoiceGender VoiceGender { get; }

    /// <summary>The passenger's own voice; without one the shared clips of the gender speak.</summary>
    NpcVoiceProfileSO? VoiceProfile { get; }

    /// <summary>Told for how many seconds a line of theirs is heard.</summary>
    void MoveLips(float seconds) { }
}
