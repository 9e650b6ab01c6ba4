namespace Sunmerra.Cabin;

/// <summary>A supply that has a place of its own in the galley.</summary>
public interface IServiceBox
{
    /// <summary>Whether it is a single item that has a place to go to and is not there yet.</summary>
    bool IsLooseItem => false;

    /// <summary>Makes the next press put it in its place.</summary>
    void ArmPlacement();

    void DisarmPlacement();

    /// <summary>Puts it in its place, at once or in a short arc, unless it is there.</summary>
    void PlaceToNextRelease(bool instant);
}
