namespace Sunmerra.Cabin;

/// <summary>Where the player stands for the safety briefing.</summary>
public sealed class HostessBriefingWalkPointObject : WalkMarker
{
    /// <summary>Metres within which the player is there.</summary>
    [Authored(Min = 0.1)] float arriveDistance = 1;

    protected override bool IsNearEnough(float distance) => distance <= arriveDistance;
}
