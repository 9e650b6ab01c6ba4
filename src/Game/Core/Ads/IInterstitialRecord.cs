namespace Sunmerra.Core;

/// <summary>What interstitials need of the player's progress.</summary>
public interface IInterstitialRecord
{
    static IInterstitialRecord? Current => World.First<IInterstitialRecord>();

    /// <summary>Whether the player has earned a while without them, or flies a celebrity.</summary>
    bool IsSpared { get; }

    /// <summary>The index of the level that was loaded last.</summary>
    int LevelIndex { get; }

    /// <summary>The index of the level that is flown next, or just now.</summary>
    int DueLevelIndex { get; }

    /// <summary>Saved as it is set.</summary>
    bool WasShownOnce { get; set; }

    /// <inheritdoc cref="WasShownOnce"/>
    bool HasInitialDelayElapsed { get; set; }
}
