namespace Sunmerra.Cabin;

/// <summary>A part of a supply's template that behaves differently on a copy which an ad or gems have bought.</summary>
public interface IAdGrantPart
{
    /// <summary>Called before the copy is held: stock switches itself off, an item notes its origin.</summary>
    void OnGranted();
}
