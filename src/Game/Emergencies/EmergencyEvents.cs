using Sunmerra.Passengers;

namespace Sunmerra.Emergencies;

/// <summary>The player has not put a fire out.</summary>
/// <param name="FireArea">Which one; without one, any.</param>
/// <param name="DeferVisualExtinguish">Whether it dies down by itself, and no ceiling extinguisher sprays.</param>
/// <param name="RemainingCountdownSeconds">How long that takes.</param>
public readonly record struct FireTaskFailed(
    FireArea? FireArea, bool DeferVisualExtinguish = false, float RemainingCountdownSeconds = 0);

/// <summary>A fire is out.</summary>
public readonly record struct FireExtinguished(bool Success);

/// <summary>First aid after turbulence is over.</summary>
public readonly record struct TurbulenceFirstAidDone(bool Success);

/// <summary>First aid after turbulence came too late.</summary>
public readonly record struct TurbulenceTaskFailed(NpcPassenger? Passenger);
