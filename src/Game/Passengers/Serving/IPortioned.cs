namespace Sunmerra.Passengers;

/// <summary>A dish from which a passenger takes a portion into the hand.</summary>
public interface IPortioned
{
    void HideGrabbedPortion();
}
