using Engine.Interface;
using Sunmerra.Core;

namespace Sunmerra.Books;

/// <summary>Knows what results are worth and shows them. It keeps no score: <see cref="FlightScore"/> does.</summary>
[Order(-90)]
public sealed class SatisfactionManager : PersistentSingleton<SatisfactionManager>
{
    /// <summary>Points, penalties, icons and names.</summary>
    [Authored] public SatisfactionSettings Settings { get; init; } = null!;

    /// <summary>
    /// The least that the satisfaction bar is measured against while a flight is young, so that it drifts forward
    /// instead of falling back as tasks open. By the end of the flight it has given way to the true maximum.
    /// </summary>
    [Authored(Min = 0)] public int MinimumFlightSatisfactionPotential { get; init; } = 120;

    /// <inheritdoc cref="IPointsDisplay.ShowSatisfaction"/>
    public void UpdateSatisfaction(int amount, string? missed = null, float delay = 0) =>
        IPointsDisplay.Current?.ShowSatisfaction(amount, missed, delay);

    /// <summary>Lets the points of a type float up on the screen.</summary>
    public void UpdateSatisfaction(SatisfactionType type) => UpdateSatisfaction(GetSatisfactionValue(type));

    /// <inheritdoc cref="SatisfactionSettings.GetSatisfactionValue"/>
    public int GetSatisfactionValue(SatisfactionType type) => Settings.GetSatisfactionValue(type);

    /// <inheritdoc cref="SatisfactionSettings.GetMissMultiplier"/>
    public float GetMissMultiplier(SatisfactionType type) => Settings.GetMissMultiplier(type);

    /// <inheritdoc cref="SatisfactionSettings.GetMissPenaltyMagnitude"/>
    public int GetMissPenaltyMagnitude(SatisfactionType type) => Settings.GetMissPenaltyMagnitude(type);

    // Nothing here calls what follows.

    /// <inheritdoc cref="SatisfactionSettings.GetSatisfactionIcon"/>
    public Sprite? GetSatisfactionIcon(SatisfactionType type) => Settings.GetSatisfactionIcon(type);
}
