namespace Sunmerra;

/// <summary>What a host needs to know to run this game.</summary>
public static class GameSetup
{
    public const string Title = "Sunmerra";

    /// <summary>The scene that every run begins with.</summary>
    public const string FirstScene = "Init";

    /// <summary>The scene in which flights are played.</summary>
    public const string FlightScene = "Cabin";

    public static System.Reflection.Assembly Assembly => typeof(GameSetup).Assembly;
}
