namespace Sunmerra.Core;

/// <summary>The little that sound and widgets need of the player's progress.</summary>
public interface IPlayerRecord
{
    /// <summary>Whoever keeps the progress; nobody before the code scene.</summary>
    static IPlayerRecord? Current => World.First<IPlayerRecord>();

    /// <summary>The gender of the chosen character.</summary>
    EPlayerGender Gender { get; }

    /// <summary>Has the progress written.</summary>
    void SavePlayerData();
}
