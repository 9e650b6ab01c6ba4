namespace Tervani.Tester;

/// <summary>
/// A panel of the tester overlay. Every class that implements it is found by type and made once, with its
/// constructor without arguments.
/// </summary>
public interface ITesterGUIFoldout
{
    /// <summary>Its title, by which the panels are sorted.</summary>
    string Name { get; }

    /// <summary>Builds its elements: anew in every opening of the overlay, since closing destroys them.</summary>
    void FillContent(IElementFactory factory);
}
