namespace Platform.Vendors;

/// <summary>How the privacy questions are answered while no answer of the player's is stored.</summary>
public enum PresetAnswer { Ask, Accept, Refuse }

/// <summary>Answers for runs that nobody attends, or that begin in the middle. It is never stored.</summary>
public sealed class ConsentPreset
{
    PresetAnswer answer;

    public static PresetAnswer Answer
    {
        get => World.Local<ConsentPreset>().answer;
        set => World.Local<ConsentPreset>().answer = value;
    }
}
