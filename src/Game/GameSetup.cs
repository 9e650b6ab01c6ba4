namespace Sunmerra;

/// <summary>What a host needs to know to run this game.</summary>
public static class GameSetup
{
    public const string Title = "Sunmerra";

    /// <summary>The scene that every run begins with.</summary>
    public const string FirstScene = "Init";

    public static System.Reflection.Assembly Assembly => typeof(GameSetup).Assembly;
}
