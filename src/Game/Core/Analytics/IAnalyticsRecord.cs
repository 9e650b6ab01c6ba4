namespace Sunmerra.Core;

/// <summary>What reports need of the player's progress: where the player is, and what has been reported.</summary>
public interface IAnalyticsRecord
{
    /// <summary>Whoever keeps the progress; nobody before the code scene.</summary>
    static IAnalyticsRecord? Current => World.First<IAnalyticsRecord>();

    /// <summary>The number of the flight that is flown now, or next.</summary>
    int SceneLevel { get; }

    ESceneType GetCurrentSceneType();

    /// <summary>True the first time in the player's life that it is given this hash.</summary>
    bool TryMarkQuestKey(int hash);

    /// <inheritdoc cref="TryMarkQuestKey"/>
    bool TryMarkTutorialStepKey(int hash);
}
