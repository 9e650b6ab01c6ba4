namespace Sunmerra.Flow;

/// <summary>The place in which a flow is played: the things that its tasks point at, and the player.</summary>
public interface ITaskStage
{
    /// <summary>The stage of the loaded scenes, if they have one.</summary>
    static ITaskStage? Current => World.First<ITaskStage>();

    /// <summary>The live things of exactly this class, as a list that the caller may keep.</summary>
    IReadOnlyList<ITaskTarget> TargetsOf(Type type);

    /// <summary>Turns the player's view to so many metres above the nearest thing of a class.</summary>
    void TurnPlayerTo(Type type, float seconds, float height);

    /// <summary>Ends such a turn where it is.</summary>
    void StopTurningPlayer();
}

/// <summary>A thing that tasks switch on and off by its class.</summary>
public interface ITaskTarget
{
    /// <summary>Whether it lets this turn of its class go by.</summary>
    bool TrySkipTurn();

    /// <summary>A task wants it: it is armed and marked.</summary>
    void LightUp();

    /// <summary>No task wants its class any longer.</summary>
    void GoDark();
}
