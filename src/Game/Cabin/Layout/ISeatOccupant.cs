namespace Sunmerra.Cabin;

/// <summary>Somebody who has a seat, as the seat knows them.</summary>
public interface ISeatOccupant
{
    SceneObject Object { get; }

    /// <summary>False while on the way to it, and after leaving it.</summary>
    bool IsSitting { get; }

    /// <summary>Leans back with the back rest.</summary>
    void LieDown();

    /// <summary>Sits up again.</summary>
    void ReturnToIdle(bool serve = false);
}
