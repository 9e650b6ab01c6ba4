using Engine.Picture;

namespace Sunmerra.Flow;

/// <summary>One flight as it is authored: where it runs, how it looks, who flies and what there is to do.</summary>
public sealed class LevelSO : Asset
{
    /// <summary>What designers call it.</summary>
    [Authored] public string LevelName { get; init; } = "";

    /// <summary>The scene it runs in; several levels may share one.</summary>
    [Authored] public string SceneName { get; init; } = "";

    /// <summary>Copied onto the seats; without it they stay as they are built.</summary>
    [Authored] public Material? SeatMaterial { get; init; }

    /// <summary>Copied onto the outer panels; without it they stay as they are built.</summary>
    [Authored] public Material? AircraftExteriorMaterial { get; init; }

    /// <summary>Copied onto the cabin's walls; without it they stay as they are built.</summary>
    [Authored] public Material? AircraftWallMaterial { get; init; }

    /// <summary>Copied onto the carpets; without it they stay as they are built.</summary>
    [Authored] public Material? FloorMaterial { get; init; }

    /// <summary>The sky of the whole flight; without one it is left to chance.</summary>
    [Authored] public Sky? Sky { get; init; }

    /// <summary>The work of the flight.</summary>
    [Authored] public TaskFlowSO TaskFlow { get; init; } = null!;

    /// <summary>How many passengers order and do what.</summary>
    [Authored] public LevelPassengerConfigSO PassengerConfig { get; init; } = null!;

    /// <summary>Passengers who board; 0 is as many as there are seats and people.</summary>
    [Authored(Min = 0)] public int PassengerCount { get; init; }

    /// <summary>The fewest passengers in each column of seats; 0 leaves it to chance.</summary>
    [Authored(Min = 0)] public int MinPassengersPerColumn { get; init; }

    /// <summary>Milliseconds between two passengers standing up to leave; 0 keeps to the usual.</summary>
    [Authored(Min = 0)] public int ReleaseIntervalMs { get; init; }

    /// <summary>The points of a full satisfaction bar; 0 works them out from the tasks.</summary>
    [Authored(Min = 0)] public int MaxSatisfactionPotential { get; init; }

    /// <summary>Whether the program, started while this level is due, goes straight into it past the hub.</summary>
    [Authored] public bool StartInLevelDirectly { get; init; }

    public override void Check(Problems problems) =>
        problems.Require(Scenes.Exists(SceneName), nameof(SceneName), $"there is no scene called '{SceneName}'");
}
