namespace Sunmerra.Cabin;

/// <summary>The box in which the supplies come aboard.</summary>
public interface IDeliveryBox
{
    /// <summary>Takes it away.</summary>
    void DestroySequence();
}
