namespace Sunmerra.Core;

/// <summary>The part that a scene plays in the game.</summary>
public enum ESceneType
{
    /// <summary>No scene.</summary>
    None = 0,

    /// <summary>The logo with which the program starts.</summary>
    InitScene = 1,

    /// <summary>Managers, player and flight display; it lies under every playable scene.</summary>
    CodeScene = 3,

    /// <summary>The cabin of any flight.</summary>
    GameLevel = 4,

    /// <summary>The hub.</summary>
    CharacterRoom = 5,

    /// <summary>The landing.</summary>
    Cutscene_LA = 6,

    /// <summary>The take-off.</summary>
    Cutscene_NYC = 7,

    /// <summary>The cinematic at home.</summary>
    Cutscene_Home = 8,

    /// <summary>The cinematic at the airport.</summary>
    Cutscene_Airport = 9,

    /// <summary>The gate.</summary>
    Airport = 10,
}
